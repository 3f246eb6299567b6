#include "goals/progression/ZORProgressionManager.h"

#include "daily/ZORDailyChallengeResults.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "foundation/ZORDictionaryStorage.h"
#include "goals/progression/ZORDailyLoginBonusData.h"
#include "goals/progression/ZORGameWonExpResult.h"
#include "goals/progression/ZORPlayerProfile.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

using Delta = ZORProgressionDelta;

// --- Two lists ---

TEST(ProgressionLevels, TheLastThresholdHoldsForAllLaterLevels) {
  ZORProgressionLevelData levels;
  levels.levelData = {0, 0, 100, 200};
  const std::pair<uint32_t, uint32_t> sums[] = {{0, 0}, {1, 0}, {2, 100}, {3, 300}, {4, 500}, {1003, 200'300}};
  for (const auto& [level, total] : sums) {
    EXPECT_EQ(levels.GetTotalExperiencePointsNeededForLevel(level), total) << level;
  }
  EXPECT_EQ(levels.GetExperiencePointsNeededForLevel(2), 100u);
  EXPECT_EQ(levels.GetExperiencePointsNeededForLevel(1'000'000), 200u);
}

// Titles come at the levels 1, 5 and 10. Then players earn them all again, at the levels 11, 15 and 20.
class ProgressionTitles : public testing::Test {
 protected:
  ProgressionTitles() {
    titles.AddNewTitle(10, 1, "TITLE_F_001", "TITLE_M_001");
    titles.AddNewTitle(20, 5, "TITLE_F_002", "TITLE_M_002");
    titles.AddNewTitle(30, 10, "TITLE_F_003", "TITLE_M_003");
  }
  static int32_t IdOf(const ZORTitleData* title) { return title ? title->titleID : -1; }

  ZORProgressionTitleData titles;
};

TEST_F(ProgressionTitles, ComeInRounds) {
  struct {
    uint32_t level;
    int32_t newest;
    uint32_t timesEarned[3];
    int32_t broughtByLevel;
  } const cases[] = {
      {0, -1, {1, 1, 1}, -1},  {1, 10, {1, 1, 1}, 10},  {4, 10, {1, 1, 1}, -1},  {7, 20, {1, 1, 1}, -1},
      {10, 30, {1, 1, 1}, 30}, {11, 10, {2, 1, 1}, 10}, {14, 10, {2, 1, 1}, -1}, {15, 20, {2, 2, 1}, 20},
      {20, 30, {2, 2, 2}, 30}, {23, 10, {3, 2, 2}, -1}, {30, 30, {3, 3, 3}, 30},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.level);
    EXPECT_EQ(IdOf(titles.GetNewestTitleForLevel(expected.level)), expected.newest);
    EXPECT_EQ(IdOf(titles.GetTitleForLevel(expected.level, true)), expected.broughtByLevel);
    for (int i = 0; i < 3; ++i) {
      EXPECT_EQ(titles.GetLevelForTitle((i + 1) * 10, expected.level), expected.timesEarned[i]);
    }
  }
  EXPECT_EQ(titles.GetTitleForLevel(30, false), nullptr);
  EXPECT_EQ(titles.GetTitlesAvailableForLevel(9).size(), 2u);
  EXPECT_EQ(IdOf(titles.GetTitleForIDOrDefault(99)), 10);
}

// --- The manager ---

class ProgressionTest : public FreshGame {
 protected:
  void SetUp() override {
    engine::Clock::zone("UTC");
    Begin();
  }

  void Begin() {
    manager = Add<ZORProgressionManager>();
    levels = engine::Make<ZORProgressionLevelData>();
    levels->levelData = {0, 0, 100, 200};
    levels->expEarnedOnGameWon = 30;
    titles = engine::Make<ZORProgressionTitleData>();
    titles->AddNewTitle(0, 1, "TITLE_F_001", "TITLE_M_001");
    titles->AddNewTitle(1, 2, "TITLE_F_002", "TITLE_M_002");
    titles->AddNewTitle(2, 3, "TITLE_F_003", "TITLE_M_003");
    titles->AddNewTitle(3, 40, "TITLE_F_004", "TITLE_M_004");
    manager->levelData = levels;
    manager->titles = titles;
    profile = engine::Make<ZORPlayerProfile>();
    ZORDictionaryStorage nothing;
    profile->LoadMyData(nothing);
    manager->SetProgressionProfile(profile);
  }
  // Saves in the same order as the game does.
  void Save(ZORDictionaryStorage& store) {
    profile->SaveMyData(store);
    manager->SaveMyData(store);
  }
  void Load(ZORDictionaryStorage& store) {
    profile->LoadMyData(store);
    manager->LoadMyData(store);
  }
  ZORGameWonExpBonusType Win() { return manager->AddExpForGameWon(nullptr, {})->GetPriorityBonusType(); }

  engine::Ref<ZORProgressionManager> manager;
  std::shared_ptr<ZORProgressionLevelData> levels;
  std::shared_ptr<ZORProgressionTitleData> titles;
  std::shared_ptr<ZORPlayerProfile> profile;
};

TEST_F(ProgressionTest, ExperienceRaisesSeveralLevelsAtOnce) {
  EXPECT_EQ(manager->AddExpToPlayer(250, true, true), (Delta{250, 1, 0, 2, 150}));
  EXPECT_EQ(manager->AddExpToPlayer(470, true, true), (Delta{470, 2, 150, 5, 20}));
  EXPECT_EQ(manager->GetTotalPlayerExp(), 720u);
  EXPECT_EQ(manager->GetDeltaCurrentLevel(), 1u) << "The bar shows what was before.";
  EXPECT_EQ(manager->GetDeltaNextLevel(), 2u);
}

TEST_F(ProgressionTest, ANewTitleComesWhenItsLevelWasShown) {
  manager->AddExpToPlayer(300, true, true);
  EXPECT_EQ(manager->GetSelectedTitleID(), 0);
  manager->DequeueProgressionDeltaQueue();
  EXPECT_EQ(manager->GetSelectedTitleID(), 2);

  manager->SetSelectedTitleID(0);
  manager->AddExpToPlayer(200 * 37, true, true);
  manager->DequeueProgressionDeltaQueue();
  EXPECT_EQ(manager->GetPlayerLevel(), 40u);
  EXPECT_EQ(manager->GetSelectedTitleID(), 0) << "An older title was chosen, and stays.";
}

TEST_F(ProgressionTest, TheTitleOfALevelThatWasNeverShownIsntLost) {
  manager->AddExpToPlayer(150, true, true);
  manager->AddExpToPlayer(160, true, true);  // the experience that a goal brings
  ZORDictionaryStorage store;
  Save(store);
  EXPECT_EQ(manager->GetSelectedTitleID(), 0);
  Restart();
  Begin();
  Load(store);
  EXPECT_EQ(manager->GetPlayerLevel(), 3u);
  EXPECT_EQ(manager->GetSelectedTitleID(), 2);
}

TEST_F(ProgressionTest, ExperienceThatIsntShownKeepsTheTitleUpToDate) {
  manager->AddExpToPlayer(100, true, true);
  manager->AddExpToPlayer(200, false, true);
  manager->DequeueProgressionDeltaQueue();
  EXPECT_EQ(manager->GetSelectedTitleID(), 2);
}

TEST_F(ProgressionTest, NewTitlesSurviveARestart) {
  ZORDictionaryStorage store;
  store.SetString("PROGRESSION_NEW_TITLES", "12,,x,15");
  manager->LoadMyData(store);
  EXPECT_EQ(manager->GetNumNewTitles(), 2);
  manager->SaveMyData(store);
  EXPECT_EQ(store.GetString("PROGRESSION_NEW_TITLES", ""), "12,15,");
}

TEST_F(ProgressionTest, SupportRestoresOnlyLevelsThatPlayersReach) {
  const auto restore = [this](const std::string& level) {
    manager->AttemptRestoreFromUrl(level, ZORProgressionManager::RESTORE_MD5_SALT.CalcHash(level));
    return manager->GetPlayerLevel();
  };
  manager->AddExpToPlayer(140, false, true);
  EXPECT_EQ(restore("5"), 5u);
  EXPECT_EQ(manager->GetExpForCurrentPlayerLevel(), 0u);
  EXPECT_EQ(manager->GetSelectedTitleID(), 2);
  EXPECT_EQ(manager->GetNumNewTitles(), 0);
  for (const char* refused : {"3", "0", "-7", "4294967295", "21474836", "many"}) EXPECT_EQ(restore(refused), 5u);
  manager->AttemptRestoreFromUrl("9", "0123456789abcdef0123456789abcdef");
  EXPECT_EQ(manager->GetPlayerLevel(), 5u);
}

// --- Wins ---

TEST_F(ProgressionTest, TheFirstFifthAndTenthWinOfADayBringMore) {
  using enum ZORGameWonExpBonusType;
  const ZORGameWonExpBonusType day[] = {FirstWinOfTheDay, None, None, None, FifthWinOfTheDay, None, None, None, None,
                                        TenthWinOfTheDay, None, None};
  for (const ZORGameWonExpBonusType bonus : day) EXPECT_EQ(Win(), bonus);
  EXPECT_EQ(manager->GetTotalPlayerExp(), 12u * 30 + 300);
}

TEST_F(ProgressionTest, OnlyALaterDateBeginsANewDay) {
  using enum ZORGameWonExpBonusType;
  const auto winAt = [this](const engine::DateTime& time) {
    engine::Clock::Hold(time);
    return Win();
  };
  EXPECT_EQ(winAt({2025, 6, 4, 23, 59, 59}), FirstWinOfTheDay);
  EXPECT_EQ(winAt({2025, 6, 5, 0, 0, 0}), FirstWinOfTheDay);
  EXPECT_EQ(winAt({2025, 6, 4, 12}), None);
  EXPECT_EQ(winAt({2025, 6, 5, 23}), None);
  EXPECT_EQ(manager->numWinsForCurrentDay(), 3);
  ZORDictionaryStorage store;
  Save(store);
  engine::Clock::Hold({2025, 6, 6, 12});
  Load(store);
  EXPECT_EQ(manager->numWinsForCurrentDay(), 0);
  EXPECT_EQ(Win(), FirstWinOfTheDay);
  Save(store);
  engine::Clock::zone("Pacific/Kiritimati");  // a flight into the next day
  Load(store);
  EXPECT_EQ(Win(), FirstWinOfTheDay);
  for (const int32_t day : {30, 9, 10}) {  // the clock is ahead for the first of these wins
    EXPECT_EQ(winAt({2025, 6, day, 12}), FirstWinOfTheDay) << day;
  }
}

// --- Day after day ---

TEST_F(ProgressionTest, TheLoginBonusGrowsWithDaysInARow) {
  const auto bonuses = engine::Make<ZORDailyLoginBonusData>();
  bonuses->dailyExperiencePointBonuses = {1, 2, 3};
  manager->dailyLoginBonuses = bonuses;
  const std::pair<int32_t, uint32_t> days[] = {{4, 2}, {4, 0}, {5, 3}, {6, 3}, {7, 3}, {9, 2}, {10, 3}};
  for (const auto& [day, expected] : days) {
    engine::Clock::Hold({2025, 6, day, 20});
    const auto delta = manager->AwardLoginBonusIfAvailable();
    EXPECT_EQ(delta ? delta->expAdded : 0, expected) << day;
  }
}

// --- Other devices ---

class ProgressionMergeTest : public ProgressionTest {
 protected:
  struct Copy {
    uint32_t level, exp;
    int32_t titleID;
    ZORGender gender = ZORGender::Unknown;
  };
  static ZORDictionaryStorage StoreOf(const Copy& copy) {
    ZORDictionaryStorage store;
    store.SetUInt(ZORPlayerProfile::PROGRESSION_LEVEL_KEY, copy.level);
    store.SetUInt(ZORPlayerProfile::PROGRESSION_EXP_KEY, copy.exp);
    store.SetInt(ZORPlayerProfile::PROGRESSION_TITLE_ID_KEY, copy.titleID);
    store.SetInt(ZORPlayerProfile::PROGRESSION_TITLE_GENDER_KEY, static_cast<int32_t>(copy.gender));
    return store;
  }
  // Merges the copies and returns the player's total experience.
  uint32_t Merge(const Copy& local, const Copy& inCloud, const std::optional<Copy>& previous) {
    ZORDictionaryStorage localStore = StoreOf(local), cloudStore = StoreOf(inCloud);
    profile->LoadMyData(localStore);
    if (previous) {
      ZORDictionaryStorage previousStore = StoreOf(*previous);
      profile->MergeNewDataFromCloud(cloudStore, &previousStore);
    } else {
      profile->MergeNewDataFromCloud(cloudStore, nullptr);
    }
    return manager->GetTotalPlayerExp();
  }
};

// Level 3 takes 300 points, and each later level takes 200.
TEST_F(ProgressionMergeTest, AddsWhatBothDevicesEarned) {
  EXPECT_EQ(Merge({6, 100, 2}, {6, 100, 2}, {}), 2000u);
  EXPECT_EQ(Merge({6, 100, 2}, {7, 0, 2}, Copy{5, 100, 2}), 1300u);
  EXPECT_EQ(Merge({5, 0, 2}, {7, 0, 2}, Copy{5, 100, 2}), 700u);
}

TEST_F(ProgressionMergeTest, FollowsTheTitleThatWasChosenLast) {
  const Copy newest{5, 0, 2}, older{5, 0, 1}, first{5, 0, 0};
  const std::tuple<Copy, Copy, Copy, int32_t> cases[] = {
      {newest, newest, newest, 2}, {newest, older, newest, 1}, {older, newest, newest, 1},
      {older, first, older, 0},    {older, first, first, 1},   {first, newest, older, 2},
  };
  for (const auto& [local, inCloud, previous, expected] : cases) {
    Merge(local, inCloud, previous);
    EXPECT_EQ(profile->GetSelectedProgressionTitleID(), expected)
        << local.titleID << " " << inCloud.titleID << " " << previous.titleID;
  }
  using enum ZORGender;
  Merge({5, 0, 2, Female}, {5, 0, 2, Male}, Copy{5, 0, 2, Female});
  EXPECT_EQ(profile->GetSelectedProgressionTitleGender(), Male);
  Merge({5, 0, 2, Male}, {5, 0, 2, Female}, Copy{5, 0, 2, Female});
  EXPECT_EQ(profile->GetSelectedProgressionTitleGender(), Male);
}

TEST_F(ProgressionMergeTest, RefusesImpossibleLevels) {
  EXPECT_EQ(Merge({5, 0, 2}, {4'000'000'000, 0, 2}, Copy{5, 0, 2}), 700u);
  EXPECT_EQ(Merge({5, 0, 2}, {5, 4'000'000'000, 2}, Copy{5, 0, 2}), 700u);
}

// --- What the game ships ---

// The first win already celebrates the streak, so the first new level comes with the second win.
TEST_F(ProgressionTest, ASecondWinReachesTheSecondLevel) {
  const auto shipped = engine::Assets::Load<ZORProgressionLevelData>("progression/Levels");
  ASSERT_TRUE(shipped);
  for (size_t level = 2; level < shipped->levelData.size(); ++level) EXPECT_GT(shipped->levelData[level], 0u);
  manager->levelData = shipped;
  Win();
  EXPECT_EQ(manager->GetPlayerLevel(), 1u);
  Win();
  EXPECT_EQ(manager->GetPlayerLevel(), 2u);
}

}  // namespace
}  // namespace ZOR
