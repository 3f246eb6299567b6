#include "engine/scene/SceneObject.h"
#include "harness/ScreenGame.h"
#include "harness/StillApp.h"
#include "winning/ZORQuickVictoryAnimationSequence.h"

namespace ZOR {
namespace {

class QuickVictory : public testing::Test {
 protected:
  std::shared_ptr<ZORQuickVictoryAnimationSequence> Begin(float cardAnimationDelay) {
    auto step = engine::Make<ZORQuickVictoryAnimationSequence>(
        nullptr, banner, ZORVictoryTexts{"", "You won!"}, ZORIntTuple{150, 100}, ZORIntTuple{150, 100},
        cardAnimationDelay, ZORQuickVictoryAnimationSequence::Collected{});
    step->StartSequence(engine::Callback<>([this] { ++numDone; }));
    return step;
  }
  bool IsShowing() const { return banner->object()->isActive(); }

  ScreenGame game;
  engine::Ref<StillApp> app = engine::SceneObject::Create("App")->AddComponent<StillApp>();
  engine::Ref<ZORQuickVictoryAnimation> banner =
      engine::SceneObject::Create("Banner")->AddComponent<ZORQuickVictoryAnimation>();
  int numDone = 0;
};

// The banner may stay on the screen while the next step of the celebration plays below it.
TEST_F(QuickVictory, StaysWhileTheNextStepPlaysAndLeavesByItself) {
  Begin(1.0f);  // the step must go on although nobody keeps the returned pointer
  EXPECT_EQ(numDone, 0);
  game.Run(1.1);
  EXPECT_EQ(numDone, 1);
  EXPECT_TRUE(IsShowing());
  game.Run(2.6);
  EXPECT_FALSE(IsShowing());
  EXPECT_EQ(numDone, 1);
}

TEST_F(QuickVictory, GoesAtOnceWhenItIsCancelled) {
  const auto step = Begin(0.0f);
  EXPECT_EQ(numDone, 1);
  step->CancelSequence(true, true);
  EXPECT_FALSE(IsShowing());
  banner->object()->SetActive(true);  // the next win shows the banner again
  game.Run(4.0);
  EXPECT_TRUE(IsShowing());
  EXPECT_EQ(numDone, 1);
}

}  // namespace
}  // namespace ZOR
