#include "appearance/customize/ZORCustomizeItem.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "cards/ZORImagePickerHandler.h"
#include "engine/core/Format.h"
#include "engine/render/Texture.h"
#include "foundation/RectTransformExtensions.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowMiniShuffleButtonController.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

TEST(LooksScreensTest, FitEveryScreen) {
  TableGame game("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C -- 6C AD 2D 3D 4D 5D 6D --");
  const auto ui = QuarrowUIManager::gameInstance();
  // Hides the "Shuffle" button, since the open screens may cover it.
  ui->miniShuffleButtonController->SetMiniShuffleButtonEnabled(false);
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ZORLocalization::SetLanguage(language, false);
    game.Resize(shape);
    const auto check = [&](const std::string& what) {
      const std::string where = engine::Format("looks {0}, {1}x{2}, {3}", what, shape.width, shape.height, language);
      EXPECT_EQ(ScreenGame::Flaws(), "") << where;
      game.SavePicture(where);
    };
    const auto picker =
        ui->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, ZORCustomizationType::CardFace);
    game.Run(1.0);
    check("picker");
    game.Tap(picker->currentlyDisplayedElement()->items().front()->object());
    game.Run(1.0);
    check("preview");
    ui->DismissAllViewsImmediately();
    game.Step();

    const ZORImagePickerResults picked{"", "", engine::Texture::Create(400, 300)};
    ui->ShowCustomBackgroundImagePreview(picked, nullptr);
    game.Run(1.0);
    check("photo");
    game.Tap("Cancel");
    game.Run(1.0);
    ui->ShowCustomCardBackImagePreview(picked, nullptr);
    game.Run(0.2);
    check("photo on a card");
    game.Tap("Cancel");
    game.Run(0.2);
  });
}

TEST(LooksScreensTest, InLandscapeEachKindOfLookBeginsAtTheSameHeight) {
  TableGame game("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C -- 6C AD 2D 3D 4D 5D 6D --",
                 {.width = 1600, .height = 1000, .dpi = 96.0f});
  const auto picker = QuarrowUIManager::gameInstance()->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization,
                                                                             ZORCustomizationType::Backgrounds);
  game.Run(0.5);
  const auto top = [&] {
    const auto first = picker->currentlyDisplayedElement()->items().front()->rectTransform();
    return RectTransformExtensions::GetWorldSpaceRect(*first).yMax();
  };
  const float topOfTables = top();
  for (const char* tab : {"Middle", "Right"}) {
    game.Tap(tab);
    game.Run(0.3);
    EXPECT_NEAR(top(), topOfTables, 1.0f) << tab;
  }
}

TEST(LooksScreensTest, ACellCanLetTouchesThrough) {
  TableGame game("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C -- 6C AD 2D 3D 4D 5D 6D --");
  const auto picker = QuarrowUIManager::gameInstance()->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization,
                                                                             ZORCustomizationType::CardFace);
  game.Run(1.0);
  const auto cell = picker->currentlyDisplayedElement()->items().front();
  for (const bool takesTouches : {false, true}) {
    cell->SetRaycastTargetingEnabled(takesTouches);
    game.Tap(cell->object());
    game.Run(1.0);
    EXPECT_EQ(bool(Game::Find("Set")), takesTouches);
  }
}

TEST(LooksScreensTest, TheChosenLookIsFullyVisibleWhenThePickerOpens) {
  TableGame game("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C -- 6C AD 2D 3D 4D 5D 6D --",
                 {.width = 1536, .height = 2048, .dpi = 264.0f});
  const auto ui = QuarrowUIManager::gameInstance();
  const auto placeOf = [](const engine::Ref<engine::SceneObject>& object) {
    return RectTransformExtensions::GetWorldSpaceRect(*object->rectTransform());
  };
  for (const auto& face : game.looks().GetCustomizationCardFaces()) {
    const int32_t id = face->UniqueId();
    game.logic()->ChangeCardVisuals(face, game.logic()->currentCardBack(), false);
    const auto picker =
        ui->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, ZORCustomizationType::CardFace);
    game.Run(0.5);
    game.SavePicture("looks chosen " + std::to_string(id));
    const engine::Rect cell = placeOf(picker->currentlyDisplayedElement()->ItemWithId(id)->object());
    EXPECT_FALSE(cell.Overlaps(placeOf(Game::Find("Tabs")))) << id;
    EXPECT_FALSE(cell.Overlaps(placeOf(Game::Find("Foot")))) << id;
    ui->DismissAllViewsImmediately();
    game.Step();
  }
}

}  // namespace ZOR
