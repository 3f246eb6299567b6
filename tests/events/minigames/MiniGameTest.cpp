#include "events/minigames/ZORMiniGameBase.h"

#include <gtest/gtest.h>

#include "engine/device/Reports.h"
#include "events/minigames/ZORMiniGameManager.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/TableGame.h"
#include "ui/framework/views/ZAVIUIView.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

// A small game that is won by the second tap.
class TwoTaps final : public ZORMiniGameBase {
 public:
  bool HasGameInProgress() const override { return taps > 0; }
  std::string GetMiniGameTypeName() const override { return "Two Taps"; }
  void OnTouchStarted(glm::vec3) override {
    if (taps++ == 0) {
      HandleMiniGameFirstMove();
      miniGameFirstMove = true;
    } else {
      onGameCompleteCallback();
    }
  }
  void Deal() {
    taps = 0;
    miniGameFirstMove = false;
    HandleMiniGameDealt();
  }
  void Lose() { HandleMiniGameLost(); }
  float seconds() const { return miniGameplaySeconds(); }

  int taps = 0;
};

class MiniGameTest : public testing::Test {
 protected:
  static engine::Ref<ZORMiniGameManager> manager() { return ZORMiniGameManager::instance(); }

  static constexpr glm::vec2 TABLE{540, 1000};

  TableGame game{"AS 2S 3S 4S 5S -- -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D 6D 6S"};
  std::shared_ptr<TwoTaps> small = engine::Make<TwoTaps>();
};

TEST_F(MiniGameTest, TakesThePlaceOfTheCardsUntilItIsLeft) {
  int completed = 0;
  manager()->ActivateGame(small, {small, [&completed] { completed++; }});
  EXPECT_FALSE(game.logic()->CanCardsBeTouchedRightNow());
  EXPECT_FALSE(game.playfield()->gameplayFolder()->isActiveInTree());
  game.Tap(TABLE);
  EXPECT_EQ(small->taps, 1);
  game.Tap(TABLE);
  EXPECT_EQ(completed, 1);
  manager()->DeactivateGame(small);
  EXPECT_FALSE(small->IsActive());
  EXPECT_TRUE(game.logic()->CanCardsBeTouchedRightNow());
  EXPECT_TRUE(game.playfield()->gameplayFolder()->isActiveInTree());
  game.Tap(TABLE);
  EXPECT_EQ(small->taps, 2);
}

TEST_F(MiniGameTest, ItsClockRunsFromTheFirstMoveToTheWinWhileItIsOpen) {
  small->Deal();
  manager()->ActivateGame(small, nullptr);
  game.Run(1.0);
  EXPECT_EQ(small->seconds(), 0.0f);
  small->Lose();  // does nothing before the first move
  game.Tap(TABLE);
  game.Run(2.0);
  manager()->DeactivateGame(small);
  const float played = small->seconds();
  EXPECT_NEAR(played, 2.0f, 0.2f);
  game.Run(1.0);
  EXPECT_EQ(small->seconds(), played);

  ZORDictionaryStorage store;
  small->SaveMyData(store);
  small = engine::Make<TwoTaps>();
  small->LoadMyData(store);
  small->taps = 1;
  manager()->ActivateGame(small, nullptr);
  game.Run(1.0);
  EXPECT_NEAR(small->seconds(), played + 1.0f, 0.1f);
  game.Tap(TABLE);
  const float won = small->seconds();
  game.Run(1.0);
  EXPECT_EQ(small->seconds(), won);
  manager()->DeactivateGame(small);
  manager()->ActivateGame(small, nullptr);
  game.Run(1.0);
  EXPECT_EQ(small->seconds(), won) << "until the next deal";
  small->Deal();
  EXPECT_EQ(small->seconds(), 0.0f);
}

}  // namespace
}  // namespace ZOR
