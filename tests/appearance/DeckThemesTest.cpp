#include <gtest/gtest.h>

#include "appearance/ZORDeckThemesManager.h"
#include "cards/ZORCustomizationOptions.h"
#include "engine/assets/Assets.h"
#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORRestoreSalt.h"
#include "harness/FreshGame.h"
#include "harness/SetField.h"
#include "harness/StillApp.h"

namespace ZOR {

TEST(ZORDeckThemeProgressTest, CountsWinsForTheNextThemeOnceThereIsOne) {
  ZORDeckThemeProgress progress;
  for (int i = 0; i < 3; ++i) progress.IncrementProgress();
  EXPECT_EQ(progress.GetCurrentProgressPercentage(), 1.0f);
  progress.SetTargetDeckThemeID(4, 10);
  EXPECT_EQ(progress.currentProgress(), 3);
  EXPECT_TRUE(progress.AnyPendingProgressToShow());
  EXPECT_EQ(progress.GetLastViewedRemainingProgress(), 10);
  // The wins counted so far stay when the player chooses another theme.
  progress.SetTargetDeckThemeID(5, 10);
  for (int i = 0; i < 9; ++i) progress.IncrementProgress();
  EXPECT_TRUE(progress.ProgressIsComplete());
  progress.UnlockCurrentTarget();
  EXPECT_EQ(progress.pendingProgress(), 2);

  ZORDictionaryStorage storage;
  progress.SaveMyData(storage);
  ZORDeckThemeProgress loaded;
  loaded.LoadMyData(storage);
  EXPECT_TRUE(loaded.IsThemeUnlocked(5));
  EXPECT_EQ(loaded.DequeuePendingUnlock(), 5);
  EXPECT_EQ(loaded.DequeuePendingUnlock(), ZORDeckThemeProgress::NO_THEME);
}

class ZORDeckThemesManagerTest : public FreshGame {
 protected:
  ZORDeckThemesManagerTest() {
    for (int32_t id = 0; id < 4; ++id) definitions->deckThemeDefinitions.push_back({"", id, 7 + id, id, id == 3});
    SetField(*manager, "customizationOptions", "cards/Looks");
    SetField(*manager, "deckThemeDefinitions", engine::Ref<engine::Object>(definitions));
  }
  std::shared_ptr<ZORDeckThemeDefinitions> definitions = engine::Make<ZORDeckThemeDefinitions>();
  std::shared_ptr<ZORCustomizationOptions> looks = engine::Assets::Load<ZORCustomizationOptions>("cards/Looks");
  engine::Ref<ZORDeckThemesManager> manager = Add<ZORDeckThemesManager>();
};

TEST_F(ZORDeckThemesManagerTest, GivesEveryThemeInTurn) {
  ZORDictionaryStorage storage;
  manager->LoadMyData(storage);
  EXPECT_FALSE(looks->GetCardFaceForId(8)->IsActive());
  for (int wins : {0, 5, 10, 20}) {
    for (int i = 0; i < wins; ++i) manager->IncrementProgress();
    manager->AdvanceSilentDeckThemeFlow();
  }
  EXPECT_FALSE(manager->AreAllThemesUnlocked());
  for (int i = 0; i < 20; ++i) manager->IncrementProgress();
  manager->AdvanceSilentDeckThemeFlow();
  EXPECT_TRUE(manager->AreAllThemesUnlocked());
  EXPECT_TRUE(looks->GetCardFaceForId(8)->IsActive());
  EXPECT_FALSE(manager->GenerateNextUnlockSetForPlayer());
}

TEST(ZORDeckThemeProgressTest, KeepsTheLargerProgressOfTwoDevices) {
  ZORDeckThemeProgress progress;
  progress.RestoreUnlockedThemes(std::vector<int32_t>{1, 2});
  progress.IncrementProgress();
  EXPECT_EQ(progress.MergeUnlockedThemes({2, 3}), 1);
  progress.AdoptCloudTarget(4, 10, 6);
  EXPECT_EQ(progress.pendingProgress(), 1);
  EXPECT_FALSE(progress.AnyPendingProgressToShow()) << "the player has seen it there";
  progress.MergeCurrentProgress(5);
  EXPECT_EQ(progress.currentProgress(), 6);
  progress.MergeCurrentProgress(8);
  EXPECT_EQ(progress.GetLastViewedRemainingProgress(), 2);
}

TEST_F(ZORDeckThemesManagerTest, KnowsWhichLooksHaveYetToBeEarned) {
  EXPECT_FALSE(manager->IsCardFaceManagedByDeckTheme(1).isManaged);
  EXPECT_TRUE(manager->IsCardFaceManagedByDeckTheme(9).isLocked);
  EXPECT_TRUE(manager->IsCardBackManagedByDeckTheme(2).isLocked);

  // A restore link launches the game, and the saved themes are loaded after the link was followed.
  Add<StillApp>();
  const std::string code = "rewardCode: 2, 77";
  const std::string hash = ZORRestoreSalt{"DeckThemes", 15}.CalcHash(code);
  manager->AttemptRestoreFromURL("quarrow://launch?mrst=rewardCode%3A%202%2C%2077&mrsth=" + hash);
  EXPECT_TRUE(manager->IsCardFaceManagedByDeckTheme(9).isLocked);
  ZORDictionaryStorage storage;
  manager->LoadMyData(storage);
  EXPECT_TRUE(manager->IsCardFaceManagedByDeckTheme(9).isManaged);
  EXPECT_FALSE(manager->IsCardFaceManagedByDeckTheme(9).isLocked);
}

}  // namespace ZOR
