#include "cards/ZORDealDescription.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/device/Input.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

// The player wins for the eleventh time, after which the game offers hard mode.
class HardMode : public FreshGame, public testing::WithParamInterface<bool> {
 protected:
  HardMode() {
    QuarrowGameManager::AsGM()->gameSettings().skipWinningCardAnimations = true;
    for (int i = 0; i < 10; ++i) logic->stats()->UpdateGameWonStatistics(logic->currDeal(), logic->logicState());
    // Otherwise the game would offer the daily challenges first.
    ZORDailyChallengesManager::instance()->archives()->MarkChallengeViewed({2025, 6, 4});
    game.Win();
    EXPECT_TRUE(game.RunUntil(IsAsked, 20.0));
    game.Run(1.0);
  }

  static bool IsAsked() { return static_cast<bool>(Game::Find("Button2")); }
  void Answer(const char* button) {
    game.Tap(button);
    game.Run(1.0);
  }
  void PressBack() {
    game.PressKey(engine::Key::Escape);
    game.Run(1.0);
  }
  bool IsDealt() {
    return game.RunUntil([this] { return logic->CanCardsBeTouchedRightNow(); });
  }

  AlmostWonGame game;
  const engine::Ref<QuarrowGameLogic> logic = game.logic();
};

TEST_P(HardMode, IsTriedForOneDealAndThenChosenOrNot) {
  Answer("Button2");
  ASSERT_TRUE(IsDealt());
  logic->DealGameForDealDescription({ZORDealBaseType::Random, "HardMode"});  // some goals need hard mode
  ASSERT_TRUE(IsDealt());
  const auto trial = logic->currDeal();
  EXPECT_TRUE(trial->hardModeEnabled());

  logic->DealNumberedGame(57);
  game.Run(1.0);
  PressBack();
  ASSERT_TRUE(IsAsked()) << "this wants an answer";
  Answer(GetParam() ? "Button2" : "Button1");
  EXPECT_EQ(logic->currDeal(), trial);
  // The next deal must come, no matter how the player closes the last message.
  PressBack();
  ASSERT_TRUE(IsDealt());
  EXPECT_EQ(logic->currDeal()->gameId(), 57);
  EXPECT_EQ(logic->currDeal()->hardModeEnabled(), GetParam());
}
INSTANTIATE_TEST_SUITE_P(, HardMode, testing::Bool(), [](const auto& info) { return info.param ? "Stays" : "Goes"; });

}  // namespace
}  // namespace ZOR
