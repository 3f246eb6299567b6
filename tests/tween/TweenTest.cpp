/*
 * Drives tweens frame by frame through the manager and checks which values they show, when they
 * complete and what callbacks may do to them. A recorder tween notes its factors in samples and
 * counts its beginnings, completions and cleanups. Where a test moves a card instead, it reads the
 * card's transform. Without a delay, Start already shows the first value, and the frame after it
 * usually takes no time, so many tests begin with a plain Frame before the one that counts.
 */
#include "engine/scene/Transform.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/ZORLogger.h"
#include "harness/FreshGame.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORGenericTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORTweenManager.h"

namespace ZOR {
namespace {

using Tween = std::shared_ptr<ZORTweenerBase>;
using Style = ZORTweenerBase::PlayStyle;
using Easing = ZORTweenerBase::TweenEasing;

class TweenTest : public FreshGame {
 protected:
  void SetUp() override { Add<ZORTweenManager>(); }

  ZORTweenManager& Manager() { return *ZORTweenManager::instance(); }
  void Frame(float seconds = 0.1f) {
    Manager().DoUpdate({seconds, seconds});
    engine::Leftovers::Free();
  }

  // Returns a tween that notes each value that it is given.
  std::shared_ptr<ZORGenericTweener> Recorder(ZORTweenTiming timing) {
    // Recorders share samples and the counters, and making one clears samples, so their values mix
    // if two run together. An onComplete in the given timing is replaced.
    samples.clear();
    timing.onComplete = engine::Callback<>([this] { ++completed; });
    const auto record = [this](float factor, bool isFinished) {
      samples.push_back(factor);
      finished = isFinished;
    };
    auto tween = engine::Make<ZORGenericTweener>(ZORGenericTweener::PerformTweenFunction(record), timing);
    tween->onTweenBegan += engine::Callback<>([this] { ++began; });
    tween->onTweenCleanup += ZORTweenerBase::OnTweenCleanupCallback([this] { ++cleaned; });
    return tween;
  }
  engine::Ref<engine::Transform> Card(const char* name = "card") {
    return engine::SceneObject::Create(name)->transform();
  }

  std::vector<float> samples;
  bool finished = false;
  int began = 0;
  int completed = 0;
  int cleaned = 0;
};

// The values that a tween passes to its target, frame by frame, from its start to its end.
struct Course {
  const char* what;
  ZORTweenTiming timing;
  float frame;
  std::vector<float> shown;  // the last one is the tween's final value
  int frames;                // number of frames until the tween completes
};

TEST_F(TweenTest, ShowsTheRightValuesInEachStyleAndEndsInTime) {
  // The first course shows 0 from Start and again from the first frame. Four frames of 0.25
  // seconds then reach 1, and the sixth shows 1 once more and completes. With a delay, Start shows
  // nothing. The loop wraps 0.75 + 0.75 = 1.5 to 0.5. A runtime limit doesn't freeze the value
  // where it is: the loop still ends on 1, and going to and fro ends on 0.
  const Course courses[] = {
      {"once", {.duration = 1.0f}, 0.25f, {0, 0, 0.25f, 0.5f, 0.75f, 1, 1}, 6},
      {"no duration", {.duration = 0.0f}, 0.1f, {0, 1}, 1},
      {"less than a frame's worth", {.duration = 0.00005f}, 0.1f, {0, 1, 1}, 2},
      {"delay, then the rest of the step", {.duration = 1.0f, .delay = 0.5f}, 0.25f, {0, 0.25f, 0.5f, 0.75f, 1, 1}, 8},
      {"only a delay", {.duration = 0.0f, .delay = 0.3f}, 0.125f, {1}, 4},
      {"there and back", {.duration = 0.5f, .playStyle = Style::PingPongOnce}, 0.25f, {0, 0, 0.5f, 1, 0.5f, 0, 0}, 6},
      {"there and back in no time", {.duration = 0.00005f, .playStyle = Style::PingPongOnce}, 0.1f, {0, 1, 0}, 2},
      {"to and fro until the limit",
       {.duration = 0.5f, .playStyle = Style::PingPong, .runtimeLimit = 1.2f},
       0.25f,
       {0, 0, 0.5f, 1, 0.5f, 0, 0},
       6},
      {"to and fro in no time until the limit",
       {.duration = 0.00005f, .playStyle = Style::PingPong, .runtimeLimit = 0.7f},
       0.25f,
       {0, 1, 0, 1, 0},
       4},
      {"round and round until the limit",
       {.duration = 1.0f, .playStyle = Style::Loop, .runtimeLimit = 2.5f},
       0.75f,
       {0, 0, 0.75f, 0.5f, 1},
       4},
  };
  for (const Course& run : courses) {
    SCOPED_TRACE(run.what);
    completed = began = cleaned = 0;
    const auto tween = Recorder(run.timing);
    tween->Start();
    EXPECT_TRUE(tween->tweenRunning());
    int frames = 0;
    // The bound of 20 frames keeps a tween that doesn't complete from hanging the test.
    while (completed == 0 && frames < 20) {
      Frame(run.frame);
      ++frames;
    }
    EXPECT_EQ(frames, run.frames);
    ASSERT_EQ(samples.size(), run.shown.size());
    for (size_t i = 0; i < samples.size(); ++i) EXPECT_NEAR(samples[i], run.shown[i], 1e-5f) << i;
    EXPECT_TRUE(finished);
    EXPECT_FALSE(tween->tweenRunning());
    EXPECT_EQ(began, 1);
    // Completing doesn't clean up yet. That happens within the next two frames, and once.
    EXPECT_EQ(cleaned, 0);
    Frame();
    Frame();
    EXPECT_EQ(cleaned, 1);
    EXPECT_EQ(completed, 1);
  }
}

TEST_F(TweenTest, EasesAsItsFormulasSay) {
  struct {
    Easing easing;
    float at;
    float value;
  } const points[] = {
      {Easing::BackIn, 0.5f, -0.0877f},      {Easing::BackOut, 0.5f, 1.0877f},
      {Easing::ElasticOut, 0.1f, 1.25f},     {Easing::ElasticOut, 0.5f, 1.015625f},
      {Easing::ElasticIn, 0.5f, -0.015625f}, {Easing::ExpoIn, 0.5f, 0.03125f},
      {Easing::ExpoOut, 0.5f, 0.96875f},     {Easing::ExpoIn, 0.0f, 0.0009765625f},
      {Easing::SineIn, 0.5f, 0.29289f},      {Easing::SineOut, 0.5f, 0.70711f},
      {Easing::SineInOut, 0.25f, 0.14645f},  {Easing::QuadInOut, 0.25f, 0.125f},
      {Easing::CubeInOut, 0.25f, 0.0625f},   {Easing::QuarticInOut, 0.25f, 0.03125f},
      {Easing::IOSEaseIn, 0.5f, 0.29289f},
  };
  for (const auto& [easing, at, value] : points) {
    EXPECT_NEAR(ZORTweenerBase::EaseValue(easing, at), value, 1e-4f) << engine::NameOf(easing) << " at " << at;
  }
  // ExpoIn begins at 2 to the power of -10, about 0.00098, so the start needs a tolerance, while
  // the end must be exactly 1. The easings come from the enum's own names and needn't be listed
  // here.
  for (const auto& [name, easing] : NamesOf(Easing{})) {
    EXPECT_NEAR(ZORTweenerBase::EaseValue(easing, 0.0f), 0.0f, 0.001f) << name;
    EXPECT_EQ(ZORTweenerBase::EaseValue(easing, 1.0f), 1.0f) << name;
    // The value never jumps, not even where an easing's two halves meet.
    for (float t = 0.0f; t < 1.0f; t += 0.001f) {
      // A limit of 0.04 for a step of 0.001 leaves room for the steep elastic curves but not for a
      // break.
      ASSERT_LT(std::abs(ZORTweenerBase::EaseValue(easing, t + 0.001f) - ZORTweenerBase::EaseValue(easing, t)), 0.04f)
          << name << " at " << t;
    }
  }
  EXPECT_EQ(ZORTweenerBase::EaseValue(static_cast<Easing>(25), 0.3f), 0.3f);
  EXPECT_EQ(ZORTweenerBase::ElasticIn(2.0f, 2.0f), 1.0f);
}

TEST_F(TweenTest, CanBeRemovedAfterItsManager) {
  const Tween fade = Recorder({.duration = 1.0f});
  fade->Start();
  Frame();
  // The test still holds the tween when the manager goes. Remove must do without a manager, and no
  // completion is reported.
  Manager().object()->Destroy();
  EXPECT_NO_THROW(fade->Remove());
  EXPECT_EQ(completed, 0);
}

TEST_F(TweenTest, RunsToItsEndWhenItsTargetIsGone) {
  const auto card = Card();
  const auto move = ZORPositionTweener::GetPooledTween(glm::vec3(0), glm::vec3(8, 0, 0), card, false,
                                                       {.onComplete = engine::Callback<>([this] { ++completed; })});
  move->Start();
  Frame();
  Frame(0.5f);
  EXPECT_FLOAT_EQ(card->localPosition().x, 4.0f);
  // The target goes when half of the way is done. The tween must not fail on that and still runs
  // out its time, so that whoever waits for onComplete is told.
  card->object()->Destroy();
  Frame(0.25f);
  Frame(1.0f);
  EXPECT_EQ(completed, 1);
}

TEST_F(TweenTest, CallbacksMayStartRemoveAndResetTweens) {
  const auto card = Card();
  const auto back = ZORPositionTweener::GetPooledTween({1, 0, 0}, {2, 0, 0}, card, false, {.duration = 0.2f});
  // When this tween completes, the test drops its own reference, and only the manager still has one.
  Tween held;
  held = ZORPositionTweener::GetPooledTween({0, 0, 0}, {1, 0, 0}, card, false,
                                            {.duration = 0.2f, .onComplete = engine::Callback<>([&] {
                                                                 held = nullptr;
                                                                 back->Start();
                                                               })});
  held->Start();
  // The third frame brings the time to 0.3 seconds and passes the end at 0.2. There the callback
  // drops held while its tween is still being updated, and starts back. Of the next two frames the
  // first takes no time, so back gets half way from 1 to 2.
  for (int i = 0; i < 3; ++i) Frame(0.15f);
  EXPECT_FALSE(held);
  EXPECT_TRUE(back->tweenRunning());
  Frame(0.1f);
  Frame(0.1f);
  EXPECT_FLOAT_EQ(card->localPosition().x, 1.5f);

  // A tween removes another one that is to run later in the same frame. The other one completes at once and isn't
  // moved.
  const auto victim = Recorder({.duration = 1.0f});
  const auto remover = engine::Make<ZORGenericTweener>(0.0f, engine::Callback<>([&] { victim->Remove(false); }));
  // The remover starts first so that it runs first. The victim's Start has noted a value already,
  // so samples is cleared after it, and a value noted later would show.
  remover->Start();
  victim->Start();
  samples.clear();
  Frame();
  EXPECT_EQ(completed, 1);
  EXPECT_TRUE(samples.empty());
  victim->Remove();
  EXPECT_EQ(completed, 1);

  // A removed tween can't be started again, but it can be reset, and then it plays again.
  Manager().ResetTweener(victim);
  Frame();
  Frame(0.5f);
  EXPECT_FLOAT_EQ(samples.back(), 0.5f);
  EXPECT_EQ(cleaned, 0);
}

TEST_F(TweenTest, FindsAndRemovesTheTweensOfATarget) {
  const auto card = Card();
  // Both cards have the same name, so the manager must tell targets apart by the object.
  const auto other = Card();
  const auto grow = ZORScaleTweener::GetPooledTween(glm::vec3(1), glm::vec3(2), card);
  grow->Start();
  Frame();
  // This tween is still waiting for its delay. It must be found all the same and, when removed, be
  // put at its end like the running one.
  const auto move = ZORPositionTweener::GetPooledTween(glm::vec3(0), glm::vec3(1), card, false, {.delay = 1.0f});
  move->Start();
  ZORPositionTweener::GetPooledTween(glm::vec3(0), glm::vec3(1), other)->Start();
  EXPECT_EQ(Manager().GetTweenersForTarget(card), (std::vector<Tween>{grow, move}));
  EXPECT_FALSE(Manager().HasTweenersForTarget(engine::Ref<engine::Transform>()));

  Manager().RemoveTweenersForTarget(card);
  EXPECT_EQ(card->localScale().x, 2.0f);
  EXPECT_EQ(card->localPosition().x, 1.0f);
  Frame();
  EXPECT_FALSE(Manager().HasTweenersForTarget(card));
  EXPECT_TRUE(Manager().HasTweenersForTarget(other));
}

TEST_F(TweenTest, AnExceptionIsLoggedAndOtherTweensRunOn) {
  int errors = 0;
  ZORLogger::onErrorLogged() += engine::Callback<const std::string&>([&] { ++errors; });
  // The factor is 0 in the first frame, then 0.5, 1, and 1 again on completing, so three calls
  // throw. The tween completes nevertheless, and the other one gets its four steps of 0.1.
  const auto fails = engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction([](float factor) {
        if (factor > 0.0f) throw std::runtime_error("no picture");
      }),
      ZORTweenTiming{.duration = 0.2f, .onComplete = engine::Callback<>([this] { ++completed; })});
  fails->Start();
  const auto works = Recorder({.duration = 1.0f});
  works->Start();
  for (int i = 0; i < 5; ++i) Frame();
  EXPECT_EQ(completed, 1);
  EXPECT_EQ(errors, 3);
  EXPECT_NEAR(samples.back(), 0.4f, 1e-6f);
}

TEST_F(TweenTest, ChangesDirectionAndSpeedWhileItRuns) {
  const auto tween = Recorder({.duration = 1.0f});
  tween->Start();
  Frame();
  Frame(0.4f);
  // Turning round begins the tween anew: the next frame takes no time, and onTweenBegan is called
  // again. At double speed 0.1 seconds then lead from 0.4 back to 0.2, and the last frame reaches
  // 0.
  tween->TogglePlayDirection();
  tween->SetSpeedMultiplier(2.0f);
  tween->SetSpeedMultiplier(0.0f);  // a speed of 0 is refused
  Frame();
  Frame(0.1f);
  EXPECT_NEAR(samples.back(), 0.2f, 1e-6f);
  Frame(0.2f);
  EXPECT_EQ(samples.back(), 0.0f);
  EXPECT_TRUE(finished);
  EXPECT_EQ(began, 2);

  // A loop can run backwards, too.
  const auto loop = Recorder({.duration = 1.0f, .playStyle = Style::Loop});
  loop->Start();
  Frame();
  Frame(0.25f);
  // Going back by 0.5 from 0.25 gives -0.25, which wraps round to 0.75.
  loop->TogglePlayDirection();
  Frame();
  Frame(0.5f);
  EXPECT_NEAR(samples.back(), 0.75f, 1e-6f);
}

TEST_F(TweenTest, OneThatEndedLongAgoCanBeRemovedWithoutEffect) {
  const auto group = Card()->object()->AddComponent<engine::CanvasGroup>();
  const auto fade = ZORCanvasGroupAlphaTweener::GetPooledTween(0.0f, 1.0f, group, {.duration = 0.0f});
  fade->Start();
  for (int i = 0; i < 3; ++i) Frame();
  // The fade has ended at 1, and the alpha has been changed since. A late Remove must not write
  // the end value again.
  group->alpha(0.5f);
  fade->Remove();
  EXPECT_EQ(group->alpha(), 0.5f);
}

}  // namespace
}  // namespace ZOR
