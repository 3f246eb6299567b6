#include <gtest/gtest.h>

#include "daily/challenges/ZORDailyChallengesController.h"
#include "engine/assets/Assets.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORBannerAd.h"
#include "services/ads/ZORNativeAdsDisplay.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/toolbar/ZORToolbarController.h"

namespace ZOR {
namespace {

using engine::Phone;
using engine::Reports;

const std::string kLibrary = "com.kestrine.advertising.EngineAdControl";

engine::Ref<QuarrowUIManager> UI() {
  return QuarrowUIManager::gameInstance();
}

engine::JavaValue PictureAsBytes(const std::string& file) {
  std::string bytes;
  EXPECT_TRUE(engine::Assets::ReadFile(file, bytes));
  return std::vector<uint8_t>(bytes.begin(), bytes.end());
}

// The phone's library has an ad for the play menu.
void HaveNativeAd() {
  Phone::Answer(kLibrary, "isNativeAdReady", true);
  Phone::Answer(kLibrary, "getNativeAdAttribute", [](const engine::JavaCall& call) -> engine::JavaValue {
    const std::string part = call.Argument<std::string>(0);
    return std::string(part == "Title" ? "Larkwood Tea" : part == "Text" ? "Six quiet evenings in one box" : "Get it");
  });
  Phone::Answer(kLibrary, "getNativeAdIconImage", PictureAsBytes("ui/awards/coin.png"));
  Phone::Answer(kLibrary, "getNativeAdPrivacyImage", PictureAsBytes("ui/icons/info.png"));
}

TEST(AdsOnScreenTest, ThePlayMenuDrawsAnAdItself) {
  for (const size_t shape : {0, 1, 2, 3, 4, 5}) {
    AlmostWonGame game(ZORDealBaseType::Random, kScreenShapes[shape], HaveNativeAd);
    UI()->ShowPlayMenu();
    game.Run(1.0);
    EXPECT_EQ(ScreenGame::Flaws(), "");
    game.SavePicture("native ad " + std::to_string(kScreenShapes[shape].width));
    if (shape > 0) continue;

    EXPECT_TRUE(ZORNativeAdsDisplay::displaying());
    game.Tap("Action");
    EXPECT_EQ(Phone::Calls(kLibrary, "clickOnNativeAd").size(), 1u);
    engine::Frame::Pause(true);
    engine::Frame::Pause(false);
    game.Run(0.1);
    EXPECT_FALSE(ZORNativeAdsDisplay::displaying()) << "the player comes back from its page";
    EXPECT_EQ(ScreenGame::Flaws(), "");
    UI()->DismissPlayMenu();
    game.Run(1.0);
    UI()->ShowPlayMenu();
    game.Run(1.0);
    EXPECT_FALSE(ZORNativeAdsDisplay::displaying()) << "not again for some deals";
    EXPECT_EQ(Reports::Sent("TreasureData", "NativeAd_Impression").size(), 1u);
  }
}

// The ad library covers the game with a picture. The test checks that the game waits behind the ad.
TEST(AdsOnScreenTest, AnInterstitialComesBetweenTwoDeals) {
  std::shared_ptr<engine::JavaProxy> listener;
  AlmostWonGame game(ZORDealBaseType::Random, {}, [&listener] {
    Phone::Answer(kLibrary, "new", [&listener](const engine::JavaCall& call) {
      if (call.arguments.size() > 1) listener = call.Argument<std::shared_ptr<engine::JavaProxy>>(1);
      return Phone::NewObject(kLibrary);
    });
    for (const char* way : {"displayAd", "displayAdTime", "isTimeForAd"}) Phone::Answer(kLibrary, way, true);
  });
  ASSERT_TRUE(listener);
  listener->Invoke("adDismissed", {});  // closes the ad before the first deal
  game.WinToResults();
  game.logic()->DealReplay();
  EXPECT_TRUE(game.RunUntil([] { return ZORAdManager::instance()->isShowingAd(); }));
  for (const engine::Screen::Device& shape : {kScreenShapes[0], kScreenShapes[4]}) {
    game.Resize(shape);
    game.Run(0.5);
    EXPECT_EQ(ScreenGame::Flaws(), "");
    game.SavePicture("interstitial " + std::to_string(shape.width));
  }
  listener->Invoke("adDismissed", {});
  game.Run(4.0);
  EXPECT_FALSE(ZORAdManager::instance()->isShowingAd());
  EXPECT_TRUE(game.logic()->IsGameInProgress());
}

TEST(AdsOnScreenTest, BannersHaveRoomOnlyWhereTheyAreWanted) {
  AlmostWonGame game;
  const float height = UI()->toolBar->GetHeight(), top = UI()->inGameHeader->GetHeight();
  EXPECT_GT(ZORBannerAd::GetUIAdjustedHeight(), 50.0f);
  game.SavePicture("banner none");

  SetField(*UI(), "toolBarBannerAdConfig.showBannerForPhonePortrait", "true");
  UI()->ShowToolbarPlayfieldBannerAd();
  game.Run(0.5);
  EXPECT_GT(UI()->toolBar->GetHeight(), height + ZORBannerAd::GetUIAdjustedHeight());
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.SavePicture("banner toolbar");
  UI()->HidePlayfieldBannerAds(true);
  EXPECT_EQ(UI()->toolBar->GetHeight(), height);

  SetField(*UI(), "headerBannerAdConfig.showBannerForPhonePortrait", "true");
  UI()->ShowHeaderPlayfieldBannerAd();
  game.Run(0.5);
  EXPECT_GE(UI()->inGameHeader->GetHeight(), top + ZORBannerAd::GetUIAdjustedHeight());
  game.SavePicture("banner header");
  UI()->HidePlayfieldBannerAds(true);
  EXPECT_EQ(UI()->inGameHeader->GetHeight(), top);

  UI()->ShowSettingsMenu();
  game.Run(1.0);
  const auto list = game.Find("Page")->GetComponentInParent<ZORMultiLayoutElementBase>();
  game.SavePicture("banner settings none");
  SetField(*list, "areBannerAdsSupported", "true");
  UI()->CheckIfNeedToShowBannerAd();
  game.Run(0.5);
  EXPECT_EQ(Phone::Calls(kLibrary, "showBanner").size(), 3u);
  game.SavePicture("banner settings");
  UI()->DismissAllViewsImmediately();

  UI()->ShowDailyChallengesUI();
  game.Run(1.0);
  game.PressKey(engine::Key::Escape);  // closes the introduction
  game.Run(1.0);
  const auto calendar = UI()->GetShowingUI<ZORDailyChallengesController>();
  EXPECT_FALSE(UI()->ShouldBannerAdBeShowing());
  SetField(*calendar->currentlyDisplayedElement(), "areBannerAdsSupported", "true");
  UI()->CheckIfNeedToShowBannerAd();
  EXPECT_EQ(Phone::Calls(kLibrary, "showBanner").size(), 4u);
  game.Resize({.width = 1080, .height = 1600});
  EXPECT_FALSE(UI()->ShouldBannerAdBeShowing()) << "all the height is needed";
}

}  // namespace
}  // namespace ZOR
