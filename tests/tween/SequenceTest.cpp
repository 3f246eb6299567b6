/*
 * Runs groups of tweens as sequences, as tweens of their own and under trackers, and checks when
 * each group reports its end. The tweens of a sequence run side by side. The fixture notes each
 * report of a sequence in ends and counts the tweens cleaned up, so a report that comes twice or
 * not at all shows. Time moves only with Frame, and the first frame after a start takes no time:
 * four frames of 0.1 seconds carry a tween 0.3 seconds on.
 */
#include "harness/FreshGame.h"
#include "tween/ZORGenericTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORSequenceTweener.h"
#include "tween/ZORTweenManager.h"
#include "tween/ZORTweenTracker.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORAudioRequest.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {
namespace {

using Tween = std::shared_ptr<ZORTweenerBase>;
using Ends = std::vector<std::string>;

// Notes each request to stop a sound instead of acting on it, and offers no audio hooks.
class SilentAudioManager : public ZORAudioManager {
 public:
  void StopRequest(std::shared_ptr<ZORAudioRequest> argRequest, bool) override { stopped.push_back(argRequest); }
  engine::Ref<ZORCoreAudioHooks> coreAudioHooks() const override { return nullptr; }
  std::vector<std::shared_ptr<ZORAudioRequest>> stopped;
};

class SequenceTest : public FreshGame {
 protected:
  void SetUp() override {
    Add<ZORTweenManager>();
    card = engine::SceneObject::Create("card")->transform();
  }

  void Frame(float seconds = 0.1f) {
    ZORTweenManager::instance()->DoUpdate({seconds, seconds});
    engine::Leftovers::Free();
  }
  // The card goes from 0 to 1, so its x is the share of the duration that has passed.
  Tween Move(float duration, float delay = 0.0f) {
    auto tween = ZORPositionTweener::GetPooledTween(glm::vec3(0), glm::vec3(1, 0, 0), card, false,
                                                    {.duration = duration, .delay = delay});
    tween->onTweenCleanup += ZORTweenerBase::OnTweenCleanupCallback([this] { ++cleaned; });
    return tween;
  }
  std::shared_ptr<ZORTweenSequenceController> Sequence(const std::vector<Tween>& tweens) {
    auto sequence = engine::Make<ZORTweenSequenceController>();
    sequence->AddTweeners(tweens);
    sequence->onSequenceCompleted += engine::Callback<bool, bool>([this](bool isCancelled, bool isUndo) {
      ends.push_back(std::string(isCancelled ? "cancelled" : "done") + (isUndo ? " undo" : ""));
    });
    return sequence;
  }

  engine::Ref<engine::Transform> card;
  Ends ends;
  int cleaned = 0;
};

TEST_F(SequenceTest, CompletesOnceAlthoughNobodyHoldsIt) {
  const auto stray = Move(0.1f);
  // The test lets go of the sequence at the end of this line, so something else must keep it alive
  // until it completes.
  Sequence({Move(0.2f), Move(0.4f), stray})->StartSequence();
  stray->Remove();  // removed before it has ever run
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_TRUE(ends.empty());
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_EQ(ends, Ends{"done"});

  // Starting the removed tween must not complete the sequence a second time.
  stray->Reset();
  stray->Start();
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_EQ(ends, Ends{"done"});

  // An empty sequence completes within StartSequence, without a frame.
  Sequence({})->StartSequence();
  EXPECT_EQ(ends, (Ends{"done", "done"}));
}

TEST_F(SequenceTest, DoesNotWaitForARemovedTween) {
  const auto stray = Move(1.0f);
  Sequence({Move(0.4f), stray})->StartSequence();
  Frame();
  stray->Remove(false, false);
  // Six frames make 0.6 seconds: enough for the tween of 0.4, but not for the full second of the
  // stray.
  for (int i = 0; i < 6; ++i) Frame();
  EXPECT_EQ(ends, Ends{"done"});
}

TEST_F(SequenceTest, CancellingItStopsItsTweensWhereTheyAre) {
  const auto sequence = Sequence({Move(1.0f), Move(1.0f, 0.5f)});
  sequence->StartSequence();
  Frame();
  Frame(0.4f);
  ASSERT_FLOAT_EQ(card->localPosition().x, 0.4f);
  sequence->CancelSequence(true);
  // The second call must change nothing: there is one report, and each tween is cleaned up once.
  sequence->CancelSequence();
  EXPECT_EQ(ends, Ends{"cancelled undo"});
  EXPECT_EQ(cleaned, 2);
  for (int i = 0; i < 5; ++i) Frame(0.5f);
  EXPECT_FLOAT_EQ(card->localPosition().x, 0.4f);
  EXPECT_EQ(cleaned, 2);

  // Another tween cancels the sequence in the middle of a frame, before the sequence moves the card.
  const auto next = Sequence({Move(1.0f)});
  next->StartSequence();
  next->SetSpeedMultiplier(2.0f);
  Frame();
  engine::Make<ZORGenericTweener>(0.0f, engine::Callback<>([&] { next->CancelSequence(); }))->Start();
  // The frame in which the sequence is cancelled still counts: 0.25 seconds at double speed take
  // the card to 0.5. The three frames after it don't move the card.
  Frame(0.25f);
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_FLOAT_EQ(card->localPosition().x, 0.5f);
  EXPECT_EQ(cleaned, 3);
}

TEST_F(SequenceTest, EndsItsTweensAndStopsItsSounds) {
  auto* audio = Add<SilentAudioManager>().get();
  const auto playing = engine::Make<ZORAudioRequest>();
  const auto waiting = engine::Make<ZORAudioRequest>();
  waiting->remainingDelay = 1.0f;
  const auto sequence = Sequence({Move(1.0f, 0.1f), Move(0.4f)});
  // The tweens overlap, so the one that ends last decides, with its delay: 0.1 + 1, and not the
  // sum of all.
  EXPECT_FLOAT_EQ(sequence->CalculateTotalDuration(), 1.1f);
  sequence->AddAudioRequests({playing, waiting}, false);
  sequence->StartSequence();
  Frame();
  // The tweens jump to their ends although the sequence reports that it was cancelled. The sound
  // that is still waiting for its delay is stopped, and the other one isn't.
  sequence->EndTweeners(true, false, true, false);
  EXPECT_EQ(ends, Ends{"cancelled"});
  EXPECT_EQ(card->localPosition().x, 1.0f);
  EXPECT_EQ(audio->stopped, std::vector{waiting});
}

TEST_F(SequenceTest, AsATweenItWaitsForItsDelayAndEndsWithItsSequence) {
  const auto inner = Sequence({Move(0.5f)});
  const auto outer = engine::Make<ZORSequenceTweener>(inner, 0.3f);
  outer->Start();
  Frame();
  Frame(0.2f);
  EXPECT_FALSE(inner->isPlaying());
  Frame(0.2f);
  EXPECT_TRUE(inner->isPlaying());
  // At half speed the inner tween takes a second instead of 0.5. The outer tween must follow that,
  // so it still runs after another 0.8 seconds.
  inner->SetSpeedMultiplier(0.5f);
  for (int i = 0; i < 8; ++i) Frame();
  EXPECT_TRUE(outer->tweenRunning());
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_EQ(ends, Ends{"done"});
  EXPECT_TRUE(outer->tweenCompleted());

  // Removing the tween early cancels its sequence, too.
  const auto second = Sequence({Move(1.0f)});
  const auto cancelled = engine::Make<ZORSequenceTweener>(second);
  cancelled->Start();
  EXPECT_TRUE(second->isPlaying());
  Frame();
  cancelled->Remove(false, false);
  Frame();
  EXPECT_FALSE(second->isPlaying());
}

TEST_F(SequenceTest, ATrackerReportsOnceWhenAllTweensAreComplete) {
  int told = 0;
  const auto inner = engine::Make<ZORTweenTracker>(std::vector{Move(0.3f)});
  const auto tracker = engine::Make<ZORTweenTracker>(std::vector{Move(0.1f), Tween()});
  tracker->TrackOtherTracker(inner);
  tracker->onAllTweensComplete += engine::Callback<>([&] { ++told; });
  // After three frames the tracker's own tween is over, so it has no active ones. But it tells
  // nobody until the inner tracker's 0.3 seconds have passed as well. The empty entry must not
  // hold it up.
  tracker->StartAllTweens(true);
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_FALSE(tracker->HasActiveTweeners());
  EXPECT_EQ(told, 0);
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_EQ(told, 1);

  tracker->TrackTweener(Move(1.0f));
  tracker->onAllTweensComplete += engine::Callback<>([&] { ++told; });
  tracker->StartAllTweens();
  // Stopping puts the card at the end of its way but doesn't count as completion, so told stays 1.
  tracker->StopAllTweens();
  EXPECT_EQ(card->localPosition().x, 1.0f);
  EXPECT_EQ(told, 1);
}

}  // namespace
}  // namespace ZOR
