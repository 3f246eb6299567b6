#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>

#include "app/ZORUserSettings.h"
#include "appearance/customize/ZORCustomizeItem.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "appearance/customize/ZORCustomizePreviewController.h"
#include "cards/ZORCustomBackgroundDefinition.h"
#include "cards/ZORCustomizationOptions.h"
#include "engine/device/Input.h"
#include "engine/storage/Files.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "harness/FreshGame.h"
#include "harness/Memory.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {

constexpr const char* kDeal =
    "AS 2S 3S 4S -- 6H 5D "
    "AH 2H 5S 3H -- 4D 6S "
    "AC 2C 3C 4C 5C 6C -- "
    "AD 2D 3D 5H 4H -- 6D";

// Players choose backgrounds and cards, see them on a small table, and set them.
class LooksTest : public testing::Test {
 protected:
  using Type = ZORCustomizationType;

  engine::Ref<ZORCustomizePickerController> Open(Type type) {
    const auto picker = ui()->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, type);
    game.Run(1.0);
    return picker;
  }
  void Choose(const std::string& name) {
    for (const auto& item : ui()->GetShowingUI<ZORCustomizePickerController>()->currentlyDisplayedElement()->items()) {
      if (item->Model() && item->Model()->name == name) game.Tap(item->object());
    }
    game.Run(1.0);
  }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }
  const ZORLooks& looks() const { return game.logic()->looks(); }

  TableGame game{kDeal, {.width = 1080, .height = 1920}};
};

TEST_F(LooksTest, ShowsAChoiceAndForgetsItWhenThePlayerCancels) {
  const ZORLooks before = looks();
  const auto picker = Open(Type::CardBack);
  Choose("Fox");
  EXPECT_EQ(picker->pendingLooks().cardBack->name, "Fox");
  game.SavePicture("preview");
  game.Tap("Cancel");
  game.Run(1.0);
  EXPECT_EQ(picker->pendingLooks(), before);
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_FALSE(ui()->IsViewDisplayed());
  EXPECT_EQ(looks(), before);
}

TEST_F(LooksTest, AllocateNothingWhileNobodyTouchesThem) {
  if (!CanCountAllocations()) GTEST_SKIP();
  Open(Type::CardBack);
  game.Run(1.0);
  // Another thread may still be writing the pictures of the cards, and its allocations count, too. So the test repeats
  // the frame until that thread has finished.
  size_t fewest = SIZE_MAX;
  for (int tries = 0; fewest > 0 && tries < 500; ++tries) {
    usleep(10'000);
    fewest = std::min(fewest, AllocationsOf([this] { game.Step(); }));
  }
  EXPECT_EQ(fewest, 0u);
}

TEST_F(LooksTest, SetsAChoice) {
  Open(Type::Backgrounds);
  Choose("Lagoon");
  game.Tap("Set");
  game.Run(2.0);
  EXPECT_FALSE(ui()->IsViewDisplayed());
  EXPECT_EQ(looks().background->name, "Lagoon");
  game.SavePicture("lagoon");
}

TEST_F(LooksTest, GoesDarkAndBackToTheVerySameLooks) {
  game.Look(8, 5, 6);
  const ZORLooks before = looks();
  Open(Type::CardFace);
  game.Tap("DarkMode");
  game.Run(1.0);
  game.SavePicture("dark preview");
  game.Tap("Set");
  game.Run(2.0);
  EXPECT_EQ(looks(), game.looks().GetDarkModeLooks());
  EXPECT_TRUE(QuarrowGameManager::AsGM()->baseSettings().isDarkModeEnabled);

  Open(Type::CardFace);
  game.Tap("DarkMode");
  game.Run(1.0);
  game.Tap("Set");
  game.Run(2.0);
  EXPECT_EQ(looks(), before);
  EXPECT_FALSE(QuarrowGameManager::AsGM()->baseSettings().isDarkModeEnabled);
}

class LooksAfterRestartTest : public FreshGame {};

TEST_F(LooksAfterRestartTest, AreThoseThatWereSet) {
  for (const bool isFirst : {true, false}) {
    TableGame game(kDeal);
    if (isFirst) {
      const auto ui = QuarrowUIManager::gameInstance();
      ui->ShowCustomizePreviewer(
          ZORCustomizePreviewType::CardFace,
          {game.looks().GetBackgroundForId(5), game.looks().GetCardFaceForId(10), game.looks().GetCardBackForId(4)},
          nullptr, nullptr);
      game.Run(1.0);
      game.Tap("Set");
      game.Run(2.0);
    }
    EXPECT_EQ(game.logic()->currentBackground()->name, "Lagoon");
    EXPECT_EQ(game.logic()->currentCardFace()->name, "Classic");
    EXPECT_EQ(game.logic()->currentCardBack()->name, "Crane");
  }
}

// The player's photo is the background, but its files are empty or missing.
class LostPhotoTest : public FreshGame {
 protected:
  using Photo = ZORCustomBackgroundDefinition;
  const std::string files[2] = {Photo::GetPortraitName(), Photo::GetLandscapeName()};

  LostPhotoTest() {
    for (const std::string& file : files) engine::ReplaceFile(file, "");
  }
};

TEST_F(LostPhotoTest, TheCardsStayVisible) {
  {
    TableGame game(kDeal);
    game.logic()->ChangeBackground(game.looks().GetCustomBackground());
  }
  TableGame game(kDeal);
  const glm::vec2 paper = Game::PlaceOf(game.Card("AS")->object()) - glm::vec2(40.0f, 60.0f);
  EXPECT_GT(game.PixelAt(paper).g, 0.5f);
}

TEST_F(LostPhotoTest, LeavingDarkModeShowsTheDefaultBackground) {
  {
    TableGame game(kDeal);
    game.logic()->ChangeBackground(game.looks().GetCustomBackground());
    game.logic()->CacheCurrentCustomizationOptions();
    game.logic()->ChangeBackground(game.looks().GetDarkModeLooks().background);
  }
  for (const std::string& file : files) std::filesystem::remove(file);
  EXPECT_EQ(TableGame(kDeal).logic()->lastSavedLooks().background->name, "Felt");
}

// Only other games of the maker show a counter in the picker.
TEST_F(LooksTest, ThePickerMayCountUnlockedLooks) {
  const auto picker = Open(Type::CardBack);
  EXPECT_FALSE(game.Find("Counter"));
  picker->SetTrackerDataProvider(ZORCustomizePickerController::TrackerDataProvider(
      [](Type type, const ZORCustomizationOptions&) -> ZORUnlockedItemsTracker {
        return {.isShown = type == Type::CardBack, .unlockedCount = 3, .totalCount = 12};
      }));
  game.Step();
  ASSERT_TRUE(game.Find("Counter"));
  EXPECT_EQ(game.Find("Counter")->GetComponent<engine::Label>()->text(), "3 / 12");
  game.SavePicture("picker with counter");
  game.Tap("Left");
  game.Run(0.2);
  EXPECT_FALSE(game.Find("Counter"));
}

TEST_F(LooksTest, ThePickerScrollsToALookUntilThePlayerTouchesTheList) {
  const auto picker = Open(Type::CardFace);
  const auto& view = *picker->currentlyDisplayedElement();
  const auto place = [&] { return view.scrollRect->content()->anchoredPosition().y; };
  const int32_t last = view.items().back()->Model()->UniqueId();
  picker->ScrollToItemWithId(view.items().front()->Model()->UniqueId());
  const float before = place();
  picker->AnimateScrollToItemWithId(last);
  game.Run(0.5);
  const float onItsWay = place();
  EXPECT_GT(onItsWay, before);
  game.Run(2.0);
  EXPECT_GT(place(), onItsWay);
  EXPECT_GT(game.PlaceOf(view.items().back()->object()).y, 0.0f);

  picker->ScrollToItemWithId(view.items().front()->Model()->UniqueId());
  picker->AnimateScrollToItemWithId(last);
  game.Run(0.4);
  game.Drag({540, 900}, {540, 860}, 0.1);
  game.Run(2.0);
  EXPECT_LT(place(), onItsWay);
}

TEST_F(LooksTest, LooksOfOtherGamesHaveAPageWithoutTabs) {
  ui()->ShowThemesPickerMenu(ZORCustomizationPage::SingleExtension, Type::Extension);
  game.Run(1.0);
  EXPECT_FALSE(game.Find("Tabs"));
  EXPECT_FALSE(game.Find("Title"));
  game.SavePicture("picker of another kind");
  game.Tap("Close");
  game.Run(1.0);
  EXPECT_FALSE(ui()->IsViewDisplayed());
}

}  // namespace ZOR
