#include "engine/device/Reports.h"
#include "harness/ScreenGame.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

TEST(PromptTest, LooksRightEverywhere) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    const auto ui = game.ui();
    const auto check = [&](const char* name) {
      game.Settle();
      game.Check(name);
      ui->DismissAllViewsImmediately();
    };
    ui->ShowNetworkNotAvailableMessageBox();
    check("prompt offline");
    ui->ShowDailyChallengeNetworkNotAvailableMessageBox(nullptr, nullptr);
    check("prompt no challenge");
    ui->ShowDailyChallengeFutureDaysMessageBox(nullptr, nullptr);
    check("prompt future day");
    const engine::Function<bool()> isOnline([] { return true; });  // the network is back when the message box closes
    ui->ShowRepeatableNetworkNotAvailableMessageBox(isOnline, nullptr);
    check("prompt still offline");
    ui->ShowGenericNetworkErrorMessageBox();
    check("prompt no server");
    ui->ShowOrientationLockSettingRemovedPopup();
    check("prompt turn as you like");
    ui->ShowCustomizationOptionsReset(ZORCustomizationType{});
    check("prompt look was reset");
    ui->ShowWelcomeBackPopup();
    check("prompt welcome back");
    ui->ShowQuitPopup();
    check("prompt quit");
    for (const bool isLast : {false, true}) {
      ui->ShowDailyChallengeFTUE(isLast);
      check(isLast ? "challenges, trophies" : "challenges, crowns");
    }
  });
}

TEST(PromptTest, TheFutureDayStaysOpenUntilItIsClosed) {
  ScreenGame game;
  std::string log;
  game.ui()->ShowDailyChallengeFutureDaysMessageBox(engine::Callback<>([&] { log += "classic "; }),
                                                    engine::Callback<>([&] { log += "future "; }));
  game.Settle();
  game.Tap(game.Find("Button2"));
  EXPECT_TRUE(game.ui()->WillAnyViewBeShowing());
  game.ui()->CloseRVFutureDayPopUp();
  EXPECT_FALSE(game.ui()->WillAnyViewBeShowing());
  game.Settle();
  game.ui()->CloseRVFutureDayPopUp();
  EXPECT_EQ(log, "future ");
}

// While there is no network, the message opens again after each tap on its button and after the back key.
TEST(PromptTest, AsksForANetworkUntilThereIsOne) {
  ScreenGame game;
  bool isOnline = false;
  int numGoneOn = 0;
  game.ui()->ShowRepeatableNetworkNotAvailableMessageBox(engine::Function<bool()>([&] { return isOnline; }),
                                                         engine::Callback<>([&] { ++numGoneOn; }));
  const auto settle = [&game] {
    game.Settle();
    game.Settle();  // the message closes and opens again
  };
  settle();
  game.Tap(game.Find("Button1"));
  settle();
  EXPECT_TRUE(game.ui()->OnAndroidBackButtonPressed());
  settle();
  isOnline = true;
  ASSERT_TRUE(game.Find("Button1"));
  game.Tap(game.Find("Button1"));
  EXPECT_EQ(numGoneOn, 0) << "while the box still leaves";
  game.Settle();
  EXPECT_EQ(numGoneOn, 1);
  EXPECT_FALSE(game.ui()->WillAnyViewBeShowing());
}

}  // namespace
}  // namespace ZOR
