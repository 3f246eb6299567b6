#include "gamelogic/ZORTapMovePrompt.h"

#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/SmallTable.h"

namespace ZOR {
namespace {

class ZORTapMovePromptTest : public SmallTableTest {
 protected:
  // The game starts with what was saved.
  ZORTapMovePrompt& Start() {
    app->tapMovePrompt = engine::Make<ZORTapMovePrompt>();
    app->tapMovePrompt->LoadMyData(store);
    app->tapMovePrompt->StartTrackingIfNeeded();
    return *app->tapMovePrompt;
  }
  void Restart() {
    store = {};
    app->tapMovePrompt->SaveMyData(store);
    Start();
  }
  // Whether the next deals, with a start of the game between any two, show it.
  std::string DealAndRestart(int deals) {
    std::string shown;
    for (int i = 0; i < deals; ++i) {
      Deal();
      shown += game.ui()->IsViewDisplayed() ? '!' : '.';
      game.ui()->DismissAllViewsImmediately();
      Restart();
    }
    return shown;
  }

  ZORDictionaryStorage store;
};

TEST_F(ZORTapMovePromptTest, ComesOnceWithTheFourthDeal) {
  Start();
  EXPECT_EQ(DealAndRestart(6), "...!..");
}

TEST_F(ZORTapMovePromptTest, IsNotForThoseWhoKnow) {
  Start();
  for (int i = 0; i < 10; ++i) app->tapMovePrompt->TrackTapMove();
  EXPECT_FALSE(app->tapMovePrompt->isTrackingStats());
  EXPECT_EQ(DealAndRestart(5), ".....");

  // One tap less doesn't suffice.
  store = {};
  Start();
  for (int i = 0; i < 9; ++i) app->tapMovePrompt->TrackTapMove();
  EXPECT_EQ(DealAndRestart(4), "...!");
}

TEST_F(ZORTapMovePromptTest, IsNotForThoseWhoChoseHowTapsWork) {
  Start();
  EXPECT_EQ(DealAndRestart(2), "..");
  app->settings.tapToMoveOption = ZORTapToMoveOption::On;
  Restart();
  app->settings.tapToMoveOption = ZORTapToMoveOption::Auto;
  EXPECT_EQ(DealAndRestart(4), "....");

  store = {};
  app->settings.tapToMoveOption = ZORTapToMoveOption::Off;
  EXPECT_FALSE(Start().isTrackingStats());
}

}  // namespace
}  // namespace ZOR
