#include "gamelogic/ZORTapMovePrompt.h"

#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/SmallTable.h"

namespace ZOR {
namespace {

class ZORTapMovePromptTest : public SmallTableTest {
 protected:
  // Starts the game with the saved values.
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
  // Deals this number of times, with a restart after each deal. Returns "!" for each deal with the prompt and "." for
  // each one without it.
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

TEST_F(ZORTapMovePromptTest, DoesNotShowAfterTenTapMoves) {
  Start();
  for (int i = 0; i < 10; ++i) app->tapMovePrompt->TrackTapMove();
  EXPECT_FALSE(app->tapMovePrompt->isTrackingStats());
  EXPECT_EQ(DealAndRestart(5), ".....");

  // Nine taps aren't enough.
  store = {};
  Start();
  for (int i = 0; i < 9; ++i) app->tapMovePrompt->TrackTapMove();
  EXPECT_EQ(DealAndRestart(4), "...!");
}

TEST_F(ZORTapMovePromptTest, DoesNotShowOnceTheSettingWasChanged) {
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
