#include <gtest/gtest.h>

#include <map>

#include "cards/playfield/ZORBackgroundDefinition.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORStatistics.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORCrossPromoAttributionTracker.h"
#include "services/ads/ZORCrossPromoPlayMenuManager.h"
#include "services/ads/ZORInternalAdDisplayManager.h"
#include "services/ads/ZOROrvaneCrossPromoPopupController.h"
#include "services/ads/ZORSponsoredAdManager.h"
#include "services/ads/ZORSponsorshipManager.h"

namespace ZOR {
namespace {

using engine::Phone;
using engine::Reports;

const std::string kLibrary = "com.kestrine.advertising.EngineAdControl";

engine::Ref<QuarrowUIManager> UI() {
  return QuarrowUIManager::gameInstance();
}

// Adds the folders with invented sponsors, ads and apps.
void UseInventedOnes() {
  static const bool isDone = [] {
    for (const char* folder : {"tests/services/ads/assets", "build/made/othergames"}) {
      engine::Assets::Folders().push_back(folder);
    }
    return true;
  }();
  ASSERT_TRUE(isDone);
}

// Sets the values that the maker's server would send as remote parameters.
void SetParameters(const std::map<std::string, engine::JavaValue>& values) {
  for (const char* kind : {"getAdparamInt", "getAdparamBool", "getAdparamString"}) {
    Phone::Answer(kLibrary, kind, [values](const engine::JavaCall& call) {
      const auto found = values.find(call.Argument<std::string>(0));
      return found == values.end() ? call.arguments.at(1) : found->second;
    });
  }
}

engine::Json Latest(const char* event) {
  const auto sent = Reports::Sent("TreasureData", event);
  return sent.empty() ? engine::Json() : sent.back().content;
}

std::string LatestLink() {
  const auto& links = engine::Device::openedLinks();
  return links.empty() ? "" : links.back();
}

// Shows the game on every shape of screen, and finally on the default screen again.
void LookAt(TableGame& game, const char* name) {
  game.Run(1.0);
  for (size_t i = 0; i <= kScreenShapes.size(); ++i) {
    const engine::Screen::Device& shape = i < kScreenShapes.size() ? kScreenShapes[i] : engine::Screen::Device{};
    game.Resize(shape);
    game.Run(0.4);
    const std::string picture = std::string(name) + " " + std::to_string(shape.width);
    EXPECT_EQ(ScreenGame::Flaws(), "") << picture;
    game.SavePicture(picture);
  }
}

// Tests ads that only other games use: the maker's full-screen ads, sponsored ads, and recommendations of other apps.
class HouseAdsTest : public testing::Test {
 protected:
  HouseAdsTest() { UseInventedOnes(); }

  // Adds a manager with the given fields. The field "staysInGame" keeps a manager that would otherwise remove itself.
  template <class T>
  static engine::Ref<T> Keep(std::initializer_list<std::pair<const char*, const char*>> fields) {
    const auto object = engine::SceneObject::Create("Kept");
    object->SetActive(false);
    const auto manager = object->template AddComponent<T>();
    for (const auto& [name, value] : fields) SetField(*manager, name, value);
    object->SetActive(true);
    return manager;
  }
  void Look(const char* name) { LookAt(game, name); }
  engine::Callback<> Count(int& count) {
    return {ZORAdManager::instance(), [&count] { ++count; }};
  }

  AlmostWonGame game;
};

TEST_F(HouseAdsTest, TheirManagersRemoveThemselvesFromThisGame) {
  engine::SceneObject::Create("Ads")->AddComponent<ZORInternalAdDisplayManager>();
  engine::SceneObject::Create("Orvane")->AddComponent<ZOROrvaneCrossPromoManager>();
  game.Step();
  EXPECT_FALSE(ZORInternalAdDisplayManager::instance());
  EXPECT_FALSE(ZOROrvaneCrossPromoManager::instance());
}

TEST_F(HouseAdsTest, PromptsAndThenFullPicturesTakeTurns) {
  const auto ads =
      Keep<ZORInternalAdDisplayManager>({{"staysInGame", "true"}, {"androidInternalAdsConfigs", "houseads/Ads"}});
  ZORAdManager::instance()->EnableDemographicAds(true);
  SetParameters({{"alloweddemoasks", 1}});
  int gone = 0;
  ads->AttemptShowHouseAd(Count(gone));
  Look("house ad gender");
  game.Tap("Woman");
  Look("house ad thanks");
  EXPECT_FALSE(Latest("ClickedDemographicAd").isNull());
  game.Tap("Done");
  game.Run(1.0);
  EXPECT_EQ(gone, 1);
  ads->AttemptShowHouseAd(Count(gone));
  Look("house ad age");
  game.Tap("Close");
  game.Run(1.0);
  EXPECT_EQ(gone, 2);

  ads->AttemptShowHouseAd(Count(gone));
  Look("house ad");
  game.Tap("Ad");
  EXPECT_EQ(LatestLink(), "https://store.kestrine.example/harbourlines");
  game.Tap("Close");
  game.Run(1.0);
  EXPECT_EQ(gone, 3);
  EXPECT_EQ(Latest("Ad")["parameter_clicked"].AsText(), "Y");
  EXPECT_EQ(Latest("Ad")["parameter_slot"].AsText(), "3");
}

TEST_F(HouseAdsTest, AVideoIsRewardedAtItsEnd) {
  const auto ads =
      Keep<ZORInternalAdDisplayManager>({{"staysInGame", "true"}, {"androidInternalAdsConfigs", "houseads/Ads"}});
  int shown = 0, rewarded = 0;
  ads->OnRewardedVideoDisplayed += Count(shown);
  ads->OnRewardedVideoRewarded += Count(rewarded);
  EXPECT_TRUE(ads->AttemptToDisplayRewardedVideo());
  Look("house video");
  EXPECT_EQ(shown, 1);
  EXPECT_FALSE(game.Find("Close")) << "not before its end";
  game.Run(16.0);
  Look("house video over");
  game.Tap("Close");
  game.Run(1.0);
  EXPECT_EQ(rewarded, 1);
  EXPECT_EQ(Latest("Rewarded")["parameter_tier"].AsText(), "BACKUP - REWARDED");
}

class SponsorshipTest : public FreshGame {};

TEST_F(SponsorshipTest, ASponsorIsShownOnceInItsDays) {
  UseInventedOnes();
  for (const bool isFirstStart : {true, false}) {
    AlmostWonGame game;
    const auto sponsors = ZORSponsorshipManager::instance();
    SetField(*sponsors, "sponsorshipPromptConfigs", "sponsors/Tea");
    SetParameters({{"SponsorshipPromptEnabled_tea", true},
                   {"SponsorshipPromptStartDate_tea", std::string("06/04/2025")},
                   {"SponsorshipPromptEndDate_tea", std::string("06/05/2025")}});
    ZORDictionaryStorage wins;
    wins.SetInt("NumGamesEverWon", isFirstStart ? 5 : 4);
    game.logic()->statisticsBase()->LoadMyData(wins);
    EXPECT_FALSE(sponsors->AttemptToShowSponsorshipPrompt()) << "neither at the first start nor after four wins";
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});
    if (isFirstStart) continue;

    wins.SetInt("NumGamesEverWon", 5);
    game.logic()->statisticsBase()->LoadMyData(wins);
    engine::Clock::Wait(86'400.0);
    EXPECT_FALSE(sponsors->AttemptToShowSponsorshipPrompt()) << "its last day doesn't count";
    engine::Clock::Wait(-86'400.0);
    EXPECT_TRUE(sponsors->AttemptToShowSponsorshipPrompt());
    LookAt(game, "sponsor");
    game.Tap("Take");
    game.Run(1.0);
    EXPECT_EQ(LatestLink(), "https://tea.example");
    EXPECT_EQ(Latest("SponsorshipPopupClicked")["parameter_sponsorship_click_option"].AsText(), "look");
    EXPECT_FALSE(sponsors->AttemptToShowSponsorshipPrompt());
  }
}

TEST_F(HouseAdsTest, ASponsorsGiftEndsWithItsCampaign) {
  const auto ads = Keep<ZORSponsoredAdManager>({{"sponsoredAdCampaignDefinitions", "sponsors/Campaign"},
                                                {"androidInternalAdsConfig", "houseads/Ads"},
                                                {"houseAdTemplatePath", "Resources/screens/houseads/HouseAd"}});
  ZORDictionaryStorage nothing;
  ads->LoadMyData(nothing);
  SetParameters({{"SponsoredHouseAdsEnabled2", true}, {"HouseAdMaxRotationCount2", 1}});
  ads->DoFirstUpdate();
  const auto ferns = game.looks().GetBackgroundForId(7);
  EXPECT_TRUE(ferns->IsActive());
  int gone = 0;
  ads->ShowSponsoredAd(Count(gone));
  Look("sponsored ad");
  game.Tap("Close");
  game.Run(1.0);
  ads->ShowSponsoredAd(Count(gone));
  game.Run(1.0);
  EXPECT_TRUE(game.Find("HouseAd(Clone)") || game.Find("HouseAd")) << "then one of the maker's own";
  game.Tap("Close");
  game.Run(1.0);
  ads->ShowSponsoredAd(Count(gone));
  game.Run(1.0);
  game.Tap("Look");
  Look("sponsored preview");
  EXPECT_EQ(gone, 2);
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_EQ(gone, 3);
  for (int shown = 0; shown < 2; ++shown) {
    ads->ShowSponsoredAd(Count(gone));
    game.Run(1.0);
    UI()->DismissAllViewsImmediately();  // a link to a deal closes all views in the same way
    game.Run(0.1);
  }
  EXPECT_EQ(gone, 5) << "the game waits for each end";
  engine::Clock::Wait(7 * 86'400.0);
  ads->EvaluateCampaignActivity();
  EXPECT_FALSE(ferns->IsActive());
}

TEST_F(HouseAdsTest, APopupRecommendsOtherApps) {
  const auto orvane =
      Keep<ZOROrvaneCrossPromoManager>({{"staysInGame", "true"}, {"orvaneCrossPromoConfig", "orvane/Config"}});
  const auto popup = UI()->InstantiateMultiLayoutUI<ZOROrvaneCrossPromoPopupController>(
      ZORStringBackedAsset("Resources/orvane/Popup"));
  popup->Configure(*orvane->orvaneCrossPromoConfig());
  UI()->ShowView(popup);
  Look("orvane popup");
  game.Tap("App2");
  EXPECT_EQ(LatestLink(), "https://store.kestrine.example/owlsattic");
  EXPECT_FALSE(orvane->ShouldBadgeGamesButton()) << "a new player knows no other popup";
}

// A file describes the button at the top of the play menu.
TEST_F(HouseAdsTest, AGameIsRecommendedInThePlayMenu) {
  const auto file = engine::Assets::Load<ZORCrossPromoPlayMenuButtonScriptableObject>("othergames/HarbourLines");
  int taps = 0;
  file->SetZORCrossPromoPlayMenuButtonPromoObject(engine::Callback<>([&taps] { ++taps; }));
  const ZORCrossPromoPlayMenuButtonPromo& promo = file->GetPromoPlayButton();
  EXPECT_FALSE(promo.IsPromoAppInstalled());
  EXPECT_EQ(promo.GetAppStoreLaunchUrl(), "market://details?id=com.kestrine.harbourlines");
  const InstallCheck check = CrossPromoExtensionMethods::ToInstallCheck(promo, "Menu_Click", "Menu_Install");
  EXPECT_EQ(check.androidBundleId + " " + check.iOSAppUrl + " " + check.analyticsAppName,
            "com.kestrine.harbourlines harbourlines:// harbourlines");

  const auto menu = engine::Instantiate(engine::Assets::LoadTemplate("othergames/Promotions"))
                        ->GetComponent<ZORCrossPromoPlayMenuManager>();
  menu->currentPromo = promo;
  menu->currentPromo->mainText = "Harbour Lines";
  UI()->ShowPlayMenu();
  game.Run(1.0);
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.SavePicture("other game in the play menu");
  game.Tap("Get");
  EXPECT_EQ(taps, 1);
}

}  // namespace
}  // namespace ZOR
