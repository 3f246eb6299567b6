#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "app/ZORUserSettings.h"
#include "appearance/customize/ZORCustomizeItem.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "appearance/photo/ZORCustomImagePreviewController.h"
#include "appearance/photo/ZORCustomImageRepositionerController.h"
#include "appearance/photo/ZORCustomImageView.h"
#include "appearance/photo/ZORPhotoFraming.h"
#include "cards/ZORCustomBackgroundDefinition.h"
#include "cards/ZORCustomCardBackDefinition.h"
#include "cards/playfield/ZORBackground.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowServiceDataCenter.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORLoadingIndicator.h"
#include "ui/framework/popups/ZORMessageBoxController.h"

namespace ZOR {

TEST(ZORPhotoFramingTest, KeepsThePhotoUndistortedHoweverItIsTurnedAndZoomed) {
  const glm::vec2 frame{1000, 2000}, photo{3000, 1500};
  const auto bestFit = ZORImagePickerHandler::GetBestFitCropTransformation(frame, photo);
  EXPECT_EQ(bestFit.scale, glm::vec2(4, 1));
  ZORPhotoFraming framing(frame, bestFit, bestFit);
  // Returns how much the photo is enlarged along each of its sides.
  const auto sizes = [&](const ZORImagePickerCropTransformation& placement, glm::vec2 shownIn) {
    const bool isLying = placement.rotation == 90 || placement.rotation == 270;
    return placement.scale * (isLying ? glm::vec2(shownIn.y, shownIn.x) : shownIn) / photo;
  };
  for (int turn = 1; turn <= 4; ++turn) {
    framing.Turn();
    framing.Zoom(0.1f);
    const glm::vec2 size = sizes(framing.placement(), frame);
    EXPECT_NEAR(size.x, size.y, 1e-4f) << turn;
    const glm::vec2 onCard = sizes(framing.InFrame({470, 700}), {470, 700});
    EXPECT_NEAR(onCard.x, size.x, 1e-4f) << turn;
    EXPECT_NEAR(onCard.y, size.y, 1e-4f) << turn;
  }
  EXPECT_EQ(framing.placement().rotation, 0.0f);
  framing.Zoom(100.0f);
  EXPECT_EQ(framing.placement().scale, bestFit.scale * 2.5f);
  framing.Pan({-100.0f, 0.0f});
  EXPECT_EQ(framing.placement().offset, glm::vec2(5.5f, 0.0f));  // the edges of photo and frame touch
}

// The window may fill the display later. So the size of the display counts, and not that of the window.
TEST(ZORImagePickerTest, MakesTablesForTheWholeDisplay) {
  struct Case {
    glm::vec2 screen, display, photo;
    glm::ivec2 size;
  };
  const Case cases[] = {{{1080, 1920}, {1080, 1920}, {4000, 3000}, {1080, 1920}},
                        {{1920, 1080}, {1920, 1080}, {300, 200}, {1080, 1920}},
                        {{360, 640}, {3840, 2160}, {4000, 3000}, {2160, 3840}},
                        {{360, 640}, {3840, 2160}, {1280, 960}, {720, 1280}}};
  for (const Case& one : cases) {
    EXPECT_EQ(ZORImagePickerHandler::GetTableSize(one.screen, one.display, one.photo), one.size) << &one - cases;
  }
}

// A player makes a background and a card back from a photo.
class OwnPhotosTest : public testing::Test {
 protected:
  using Type = ZORCustomizationType;

  // Answers as the phone's photo picker would, with a bright picture of this size that has a line across its middle.
  void Pick(Type type, int width, int height) {
    const std::string path = engine::Folders::Cache() + "/photo.png";
    const auto photo = engine::Texture::Create(width, height);
    photo->Fill(engine::Color(0.9f, 0.95f, 1.0f));
    for (int x = 0; x < width; ++x) photo->SetPixel(x, height / 2, engine::Color(0.3f, 0.6f, 0.2f));
    engine::ReplaceFile(path, photo->EncodeToPng());
    OpenPhotos(type);
    Answer(path + ",-," + path);
  }
  void OpenPhotos(Type type) {
    const auto picker = ui()->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, type);
    game.Run(1.0);
    game.Tap(picker->currentlyDisplayedElement()->items().front()->object());
    game.Run(0.5);
  }
  void Answer(const std::string& paths) {
    QuarrowGameManager::AsGM()->OnImagePickerSucceeded(paths);
    game.WaitUntil(
        [] { return !engine::Scenes::FindComponents<ZORLoadingIndicator>().front()->LoadingFrameRateBlocker(); });
    game.Run(1.5);
  }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  TableGame game{"AS 2S 3S 4S -- 6H 5D AH 2H 5S 3H -- 4D 6S AC 2C 3C 4C 5C 6C -- AD 2D 3D 5H 4H -- 6D",
                 {.width = 720, .height = 1280},
                 TableGame::Type::Tutorial,
                 [] { engine::Phone::Answer("com.kestrine.zavnativeandroidutils.ZORImagePicker", "Show", nullptr); }};
};

TEST_F(OwnPhotosTest, BecomeTheTable) {
  Pick(Type::Backgrounds, 800, 600);
  game.SavePicture("photo preview");
  game.Tap("Set");
  game.Run(2.5);
  EXPECT_FALSE(ui()->IsViewDisplayed());
  EXPECT_EQ(game.logic()->currentBackground()->name, "CustomBackground");
  EXPECT_FALSE(std::filesystem::exists(engine::Folders::Cache() + "/photo.png"));
  game.SavePicture("photo table");
  // A window of another shape shows a part of the photo and doesn't stretch it.
  const engine::Rect part = game.logic()->currentBackground()->GetUVRectForBackground(1280, 1280);
  EXPECT_NEAR(part.height * 1280 / (part.width * 720), 1.0f, 1e-4f);
}

// When the device turns, table, picker and preview must each switch to the photo's picture for the other orientation.
TEST_F(OwnPhotosTest, TurnWithTheDevice) {
  Pick(Type::Backgrounds, 800, 600);
  game.Tap("Set");
  game.Run(2.5);
  const auto shape = [](const engine::Texture& picture) { return picture.width() > picture.height(); };
  const auto tableIsLying = [&] {
    return shape(*game.playfield()->background()->GetComponent<engine::MeshRenderer>()->material()->mainTexture());
  };
  const auto picker = ui()->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, Type::CardBack);
  game.Run(1.0);
  game.Tap(picker->currentlyDisplayedElement()->items()[2]->object());
  game.Run(1.0);
  game.Resize({.width = 1280, .height = 720});
  game.Run(0.5);
  game.SavePicture("photo preview turned");
  EXPECT_TRUE(tableIsLying());
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_TRUE(shape(*picker->currentlyDisplayedElement()->table->texture()));
  game.SavePicture("photo picker turned");
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  game.SavePicture("photo table turned");
  const engine::Rect part = game.logic()->currentBackground()->GetUVRectForBackground(1280, 720);
  EXPECT_NEAR(part.width, 1.0f, 1e-4f);
  EXPECT_NEAR(part.height, 1.0f, 1e-4f);
}

TEST_F(OwnPhotosTest, LockTheOrientationOnlyWhileTheyArePlaced) {
  Pick(Type::CardBack, 800, 600);
  EXPECT_FALSE(engine::Screen::autorotateToLandscapeLeft());
  ui()->DismissAllViewsImmediately();
  EXPECT_TRUE(engine::Screen::autorotateToLandscapeLeft());
}

// The window changes its shape before and while the player places the photo.
TEST_F(OwnPhotosTest, AreNeverStretched) {
  const glm::vec2 photo{800, 600};
  const auto expectWhole = [&](const engine::Ref<engine::RawImage>& image, const std::string& where) {
    const engine::Material& material = *image->material();
    const glm::vec2 scale{material.GetFloat("_MainTexHorizontalScale"), material.GetFloat("_MainTexVerticalScale")};
    const glm::vec2 shown = scale * image->rectTransform()->rect().size() / photo;
    EXPECT_NEAR(shown.x / shown.y, 1.0f, 1e-3f) << where;
  };
  Pick(Type::Backgrounds, 800, 600);
  const auto preview = ui()->GetShowingUI<ZORCustomImagePreviewController>();
  for (const engine::Screen::Device& window : {engine::Screen::Device{.width = 720, .height = 1280},
                                               {.width = 1280, .height = 720},
                                               {.width = 900, .height = 1000}}) {
    const std::string shape = std::to_string(window.width);
    game.Resize(window);
    game.Run(0.6);
    const auto layout = preview->currentlyDisplayedElement();
    expectWhole(layout->portraitImage, shape + ", upright");
    expectWhole(layout->landscapeImage, shape + ", lying");
    game.Tap(layout->portraitImage->object());
    game.Run(0.6);
    game.SavePicture("photo placed upright in " + shape);
    const auto placing = ui()->GetShowingUI<ZORCustomImageRepositionerController>();
    ASSERT_TRUE(placing);
    expectWhole(placing->currentlyDisplayedElement()->customImage, shape + ", placed");
    game.Resize({.width = 1100, .height = 800});
    game.Run(0.6);
    game.SavePicture("photo placed upright in " + shape + ", pulled");
    expectWhole(placing->currentlyDisplayedElement()->customImage, shape + ", placed and pulled");
    game.Tap("Done");
    game.Run(0.6);
    expectWhole(preview->currentlyDisplayedElement()->portraitImage, shape + ", done");
  }
  game.SavePicture("photo preview, pulled");
}

TEST_F(OwnPhotosTest, MayHaveAnyShape) {
  for (const glm::ivec2 size : {glm::ivec2(4000, 300), {200, 3000}, {3, 2}}) {
    Pick(Type::Backgrounds, size.x, size.y);
    game.Tap("Set");
    game.Run(2.5);
    EXPECT_FALSE(ui()->IsViewDisplayed()) << size.x;
    EXPECT_EQ(game.logic()->currentBackground()->name, "CustomBackground") << size.x;
    game.SavePicture("photo " + std::to_string(size.x));
  }
}

TEST_F(OwnPhotosTest, BecomeACardBack) {
  Pick(Type::CardBack, 600, 800);
  game.SavePicture("photo place");
  game.Tap("Done");
  game.Run(2.5);
  EXPECT_FALSE(ui()->IsViewDisplayed());
  EXPECT_EQ(game.logic()->currentCardBack()->name, "CustomCardBack");
  EXPECT_EQ(QuarrowServiceDataCenter().RetrieveHelpshiftData()["Card Back"], "Custom");
  const auto back =
      engine::Texture::FromFile(ZORCustomCardBackDefinition::GetCustomCardBackFilePath(), {}, engine::Pixels::Keep);
  EXPECT_EQ(back->GetPixel(0, 0).a, 0.0f);
  EXPECT_EQ(back->GetPixel(back->width() / 2, 0).a, 0.0f);
  EXPECT_EQ(back->GetPixel(back->width() / 2, back->height() / 2).a, 1.0f);
}

TEST_F(OwnPhotosTest, AreZoomedByAMouseOnlyWhereThereIsOne) {
  const ZORImagePickerResults photo{"", "", engine::Texture::Create(40, 30)};
  for (const bool hasMouse : {false, true}) {
    engine::Device::facts().hasDesktop = hasMouse;
    ui()->ShowCustomCardBackImagePreview(photo, nullptr);
    game.Run(1.0);
    EXPECT_EQ(game.Find("Hint")->GetComponentInChildren<engine::Label>()->text(),
              hasMouse ? ZORLocalization::Get(LocKey::Game::PHOTO_HOW_TO_PLACE_BY_MOUSE)
                       : ZORLocalization::Get(LocKey::ZOR::PHOTO_HOW_TO_PLACE));
    ui()->DismissAllViewsImmediately();
    game.Run(0.5);
  }
}

TEST_F(OwnPhotosTest, LeaveEverythingAsItIsWhenTheyCantBeSaved) {
  auto& settings = QuarrowGameManager::AsGM()->baseSettings();
  const ZORLooks before = game.logic()->looks();
  Pick(Type::CardBack, 600, 800);
  settings.isDarkModeEnabled = true;
  std::filesystem::create_directories(ZORCustomCardBackDefinition::GetCustomCardBackFilePath() + "/blocked");
  game.Tap("Done");
  game.Run(2.5);
  EXPECT_TRUE(ui()->IsShowingUI<ZORCustomizePickerController>());
  EXPECT_TRUE(ui()->IsShowingUI<ZORMessageBoxController>());
  EXPECT_TRUE(settings.isDarkModeEnabled);
  EXPECT_EQ(game.logic()->looks(), before);
}

// The third of four pictures can't be saved, so all four old ones must stay.
TEST_F(OwnPhotosTest, ReplaceTheOldTableAsAWhole) {
  Pick(Type::Backgrounds, 800, 600);
  game.Tap("Set");
  game.Run(2.5);
  const std::string files[] = {
      ZORCustomBackgroundDefinition::GetLandscapeName(), ZORCustomBackgroundDefinition::GetLandscapeThumbnailName(),
      ZORCustomBackgroundDefinition::GetPortraitName(), ZORCustomBackgroundDefinition::GetPortraitThumbnailName()};
  const auto contents = [&files] {
    std::string all, one;
    for (const std::string& file : files) all += engine::ReadFile(file, one) ? one : "missing";
    return all;
  };
  const std::string before = contents();
  const std::string blocked = files[2] + ".new/blocked";
  std::filesystem::create_directories(blocked);
  Pick(Type::Backgrounds, 300, 900);
  game.Tap("Set");
  game.Run(2.5);
  EXPECT_TRUE(ui()->IsShowingUI<ZORMessageBoxController>());
  EXPECT_EQ(contents(), before);
}

TEST_F(OwnPhotosTest, MayBeBrokenOrHaveOddNames) {
  OpenPhotos(Type::Backgrounds);
  Answer("/a,-,b.png,-,/preview.png");
  EXPECT_FALSE(ui()->IsShowingUI<ZORMessageBoxController>());
  game.Tap(ui()->GetShowingUI<ZORCustomizePickerController>()->currentlyDisplayedElement()->items().front()->object());
  game.Run(0.5);
  const std::string path = engine::Folders::Cache() + "/photo.png";
  std::ofstream(path) << "no picture";
  Answer(path + ",-," + path);
  EXPECT_TRUE(ui()->IsShowingUI<ZORMessageBoxController>());
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_FALSE(ui()->IsViewDisplayed());
}

}  // namespace ZOR
