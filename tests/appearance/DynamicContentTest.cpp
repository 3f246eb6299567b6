#include "appearance/ZORDynamicContentManager.h"

#include "appearance/customize/ZORCustomizeItem.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "cards/ZORCustomizationOptions.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "engine/net/Http.h"
#include "engine/render/Texture.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "engine/ui/Label.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/HttpServer.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

// The maker's server offers a new background, and the player chooses it.
class DynamicContentTest : public FreshGame {
 protected:
  DynamicContentTest() {
    const std::string manifest = R"({"promotions": [], "backgrounds": [{"name": "Beach", "uniqueId": 500,
        "thumbnailImage": "THUMB", "isActive": true, "displayOrder": 0, "mainAsset": {"asset1x": "MAIN"},
        "scaleMode": "crop", "rotationMode": "DontRotate", "portraitCropMode": "0", "landscapeCropMode": "Center",
        "cropPortrait": {"xOffset": 0, "yOffset": 0, "xScale": 1, "yScale": 1},
        "cropLandscape": {"xOffset": 0, "yOffset": 0, "xScale": 1, "yScale": 1}}, {"name": "broken"}]})";
    server.Answer("/manifest",
                  {.body = engine::ReplaceAll(engine::ReplaceAll(manifest, "THUMB", server.url("/small.png")), "MAIN",
                                              server.url("/large.png"))});
    server.Answer("/small.png", {.body = Picture()});
    server.Answer("/large.png", {.body = Picture()});
  }
  static std::string Picture() {
    const auto picture = engine::Texture::Create(64, 64);
    picture->Fill(engine::Color(0.2f, 0.4f, 0.5f));
    return picture->EncodeToPng();
  }
  Game::Preparation WithServer() {
    return [this] {
      engine::Phone::Answer("com.kestrine.advertising.EngineAdControl", "getAdparamString",
                            [this](const engine::JavaCall& call) -> engine::JavaValue {
                              const auto name = call.Argument<std::string>(0);
                              if (name == "DlcEndpointUrl") return server.url("/manifest");
                              if (name == "DlcRefreshId") return "1";
                              return call.Argument<std::string>(1);
                            });
    };
  }
  static void Await(Game& game) {
    for (int i = 0; i < 4; ++i) {
      EXPECT_TRUE(engine::Http::Settle());
      game.Run(0.3);
    }
  }
  static engine::Ref<ZORCustomizeItem> Beach() {
    const auto ui = QuarrowUIManager::gameInstance();
    auto picker = ui->GetShowingUI<ZORCustomizePickerController>();
    if (!picker)
      picker = ui->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, ZORCustomizationType::Backgrounds);
    return picker->currentlyDisplayedElement()->ItemWithId(500);
  }

  static bool Says(const std::string& text) {
    const auto labels = Beach()->GetComponents<engine::Label>(engine::Scope::Children);
    return std::ranges::any_of(
        labels, [&text](const auto& label) { return label->object()->isActiveInTree() && label->text() == text; });
  }

  static constexpr const char* kDeal =
      "AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C -- 6C AD 2D 3D 4D 5D 6D --";
  HttpServer server;
};

TEST_F(DynamicContentTest, OffersATableFromTheNextStartOnAndKeepsIt) {
  {
    TableGame game(kDeal, {}, TableGame::Type::Tutorial, WithServer());
    Await(game);
    EXPECT_FALSE(Beach());
  }
  {
    TableGame game(kDeal, {}, TableGame::Type::Tutorial, WithServer());
    Await(game);
    ASSERT_TRUE(Beach());
    game.Run(1.0);
    server.Answer("/large.png", {.body = "no", .hangUp = true});
    game.Tap(Beach()->object());
    Await(game);
    game.Run(2.5);
    EXPECT_TRUE(game.Find("MessageBox(Clone)"));
    game.PressKey(engine::Key::Escape);
    game.Run(1.0);
    server.Answer("/large.png", {.body = Picture()});
    game.Tap(Beach()->object());
    Await(game);
    game.Run(2.5);
    game.SavePicture("downloaded");
    const std::string offer = ZORLocalization::Get(LocKey::ZOR::CUSTOMIZATION_TAP_TO_USE);
    EXPECT_TRUE(Says(offer));
    game.Tap(Beach()->object());
    game.Run(1.0);
    game.PressKey(engine::Key::Escape);
    game.Run(1.0);
    EXPECT_FALSE(Says(offer)) << "it was looked at";
    game.Tap(Beach()->object());
    game.Run(1.0);
    game.Tap("Set");
    game.Run(2.0);
    EXPECT_EQ(game.logic()->currentBackground()->name, "Beach");
  }
  TableGame game(kDeal, {}, TableGame::Type::Tutorial);
  EXPECT_EQ(game.logic()->currentBackground()->name, "Beach");
}

// The player closes the list of backgrounds during the download and opens the list again.
TEST_F(DynamicContentTest, ShowsHowFarASlowDownloadIs) {
  for (const bool isOffered : {false, true}) {
    TableGame game(kDeal, {}, TableGame::Type::Tutorial, WithServer());
    Await(game);
    if (!isOffered) continue;
    ASSERT_TRUE(Beach());
    game.Run(1.0);
    server.Answer("/large.png", {.body = Picture(), .delay = 1.0});
    const size_t asked = server.requests().size();
    game.Tap(Beach()->object());
    game.Tap(Beach()->object());
    game.Run(1.0);
    game.PressKey(engine::Key::Escape);
    game.Run(1.0);
    ASSERT_TRUE(Beach());
    game.Run(1.0);
    game.SavePicture("slow download");
    EXPECT_TRUE(game.Find("Bar"));
    Await(game);
    game.Run(2.5);
    EXPECT_FALSE(game.Find("Bar"));
    EXPECT_EQ(server.requests().size(), asked + 1);
    game.Tap(Beach()->object());
    game.Run(1.0);
    EXPECT_TRUE(game.Find("Set"));
  }
}

TEST_F(DynamicContentTest, TheSettingsPointToANewTableUntilItWasLookedAt) {
  TableGame game(kDeal, {}, TableGame::Type::Tutorial, WithServer());
  const auto downloads = ZORDynamicContentManager::instance();
  ZORDictionaryStorage store;
  store.SetString("dlc_new_bgs", "500");
  downloads->LoadMyData(store);
  downloads->onNewItemsChanged.Trigger();
  const auto ui = QuarrowUIManager::gameInstance();
  const auto isBadged = [&game, ui] {
    game.Run(1.0);
    const auto rows = ui->settingsMenu->GetAllListViewEntriesForID("SETTINGS_CUSTOMIZE_BACKGROUND");
    return std::ranges::any_of(rows,
                               [](const auto& row) { return bool(row->template GetComponentInChildren<ZORBadge>()); });
  };
  ui->ShowSettingsMenu();
  EXPECT_TRUE(isBadged());
  ui->ShowStatisticsMenu();
  game.Run(1.0);
  ui->DismissStatisticsMenu();
  EXPECT_TRUE(isBadged());
  ui->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, ZORCustomizationType::Backgrounds);
  EXPECT_FALSE(isBadged());
}

// The folder for downloaded backgrounds can't be made, since a file has its name.
TEST_F(DynamicContentTest, OffersNothingWithoutItsFolder) {
  const std::string place = engine::Folders::Data() + "/dlc";
  engine::ReplaceFile(place, "?");
  TableGame game(kDeal, {}, TableGame::Type::Tutorial, WithServer());
  Await(game);
  EXPECT_FALSE(ZORDynamicContentManager::IsFeatureAvailable());
  EXPECT_TRUE(server.requests().empty());
  EXPECT_FALSE(Beach());
  game.Run(1.0);
  game.Tap("Close");
  game.Run(1.0);
  EXPECT_FALSE(QuarrowUIManager::gameInstance()->IsViewDisplayed());
}

}  // namespace ZOR
