/*
 * Plays animation clips in two ways: as a tween sampled at a chosen factor, and as a puppet's
 * animator states, whose end is reported through callbacks while frames run. The last logged error
 * is kept in a string for the tests to read. The puppet goes through its cases in order: no
 * puppet, no animator, a state that ends, one that is interrupted by the next, and one that runs
 * out of time.
 */
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORLogger.h"
#include "harness/FreshGame.h"
#include "harness/StillApp.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "tween/ZORPuppetAnimation.h"

namespace ZOR {
namespace {

class ClipTweenTest : public FreshGame {
 protected:
  ClipTweenTest() {
    // The folder goes to the front, and the destructor removes whatever is first. So a test must
    // leave no other folder in front of it.
    engine::Assets::Folders().insert(engine::Assets::Folders().begin(), "tests/engine/animation/assets");
    ZORLogger::onErrorLogged() +=
        engine::Callback<const std::string&>([this](const std::string& text) { error = text; });
  }
  ~ClipTweenTest() override { engine::Assets::Folders().erase(engine::Assets::Folders().begin()); }

  engine::Ref<engine::SceneObject> box = engine::SceneObject::Create("Box");
  std::string error;
};

TEST_F(ClipTweenTest, PlaysAClipAsATween) {
  const auto player = box->AddComponent<engine::ClipPlayer>();
  EXPECT_FALSE(ZOREngineAnimationTweener::GetPooledTween(player, nullptr));
  EXPECT_FALSE(error.empty());

  const auto sway = engine::Assets::Load<engine::AnimationClip>("clips/sway");
  const auto tween = ZOREngineAnimationTweener::GetPooledTween(player, sway);
  EXPECT_EQ(tween->duration(), 1.0f);
  tween->SampleTween(0.25f);
  EXPECT_FLOAT_EQ(box->transform()->localPosition().x, 2.0f);
  EXPECT_EQ(player->clip(), sway.get());
  // The pool refuses a tween without a clip, but the constructor accepts one and then takes the
  // duration from the timing.
  EXPECT_EQ(engine::Make<ZOREngineAnimationTweener>(player, nullptr, ZORTweenTiming{.duration = 4.0f})->duration(),
            4.0f);
}

TEST_F(ClipTweenTest, APuppetReportsTheEndOfEachAnimationOnce) {
  Add<StillApp>();
  std::vector<std::string> done;
  // The callbacks refer to done, so it must outlive animation. It is declared first and therefore
  // destroyed last.
  const auto say = [&done](std::string what) { return engine::Callback<>([&done, what] { done.push_back(what); }); };

  ZORPuppetAnimation animation;
  animation.PlayWithExit("Opening", say("no puppet"));
  animation.puppet = box->AddComponent<ZORPuppetComponent>();
  animation.PlayWithExit("Opening", say("no animator"));
  EXPECT_EQ(done, (std::vector<std::string>{"no puppet", "no animator"}));

  done.clear();
  box->Destroy();
  box = engine::SceneObject::Create("Box");
  const auto animator = box->AddComponent<engine::Animator>();
  animator->controller(engine::Assets::Load<engine::AnimatorController>("box"));
  animation.puppet = box->AddComponent<ZORPuppetComponent>();
  animation.puppet->SetDefaultBoolParameters({{"isOpen", false}});
  engine::Frame::Run(0.1);
  // The parameter is set at once, but the callback waits for the state to end: 0.4 seconds aren't
  // enough, 0.6 are. Then isOpen goes back to its default of false.
  animation.PlayWithBoolParameters("Opening", {{"isOpen", true}}, say("opened"));
  EXPECT_TRUE(animator->GetBool("isOpen"));
  engine::Frame::Run(0.4);
  EXPECT_TRUE(done.empty());
  engine::Frame::Run(0.2);  // the clip has ended, and the animator has left the state
  EXPECT_EQ(done, std::vector<std::string>{"opened"});
  EXPECT_FALSE(animator->GetBool("isOpen"));

  // Nothing reports the end of this state. So the animation counts as complete when the next one begins, or after ten
  // seconds.
  done.clear();
  animation.PlayWithExit("Swaying", say("first"));
  animation.PlayWithExit("Swaying", say("second"));
  EXPECT_EQ(done, std::vector<std::string>{"first"});
  // 49 frames of 0.2 seconds make 9.8, just under the limit. Three more make 10.4 and pass it.
  for (int i = 0; i < 49; ++i) engine::Frame::Run(0.2);
  EXPECT_EQ(done.size(), 1u);
  for (int i = 0; i < 3; ++i) engine::Frame::Run(0.2);
  EXPECT_EQ(done.back(), "second");
  EXPECT_TRUE(error.ends_with("Puppet Error: caught timeout on object Box (Swaying)")) << error;
}

}  // namespace
}  // namespace ZOR
