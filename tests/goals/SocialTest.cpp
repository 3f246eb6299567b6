#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORDictionaryStorage.h"
#include "goals/ZOREngineSocialPlatform.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"
#include "goals/ZORSocialAchievement.h"
#include "goals/ZORSocialAchievementManager.h"
#include "harness/FakeNickname.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"

namespace ZOR {
namespace {

// A games service that accepts its player and notes what is reported.
class TestService final : public engine::GamesService {
 public:
  ZORSocialUser user{.id = "7", .userName = "Ada"};
  std::vector<Achievement> known;
  std::vector<std::pair<std::string, double>> reported;

  const ZORSocialUser* localUser() const override { return &user; }
  void Authenticate(engine::Callback<bool, std::string> onAnswered) override {
    user.authenticated = true;
    onAnswered(true, "");
  }
  Achievement CreateAchievement() override { return std::make_shared<ZORPlatformAchievement>(); }
  void LoadAchievements(engine::Callback<std::vector<Achievement>> onLoaded) override { onLoaded(known); }
  void ReportProgress(const Achievement& achievement) override {
    achievement->lastReportedDate = engine::Clock::Now();
    reported.emplace_back(achievement->id, achievement->percentCompleted);
  }
  void ReportScore(int64_t, const std::string&) override {}
  void LoadPlayersScore(const std::string&, engine::Callback<bool, int64_t>) override {}
  void ShowAchievementsUI() override {}
  void ShowLeaderboardUI() override {}
};

class TestAchievements final : public ZORSocialAchievementManager {
 public:
  using ZORSocialAchievementManager::socialAchievements;

 protected:
  std::string GetFormattediOSID(const std::string& goalID) const override { return "wins" + goalID; }
};

using Reported = std::vector<std::pair<std::string, double>>;

class SocialTest : public testing::Test {
 protected:
  AlmostWonGame game{TableGame::Type::Random, {}, [] {
                       engine::Phone::Answer("com.kestrine.advertising.EngineAdControl", "getAdparamBool", true);
                     }};
  const std::shared_ptr<TestService> platform = engine::Make<TestService>();
  // This achievement needs three wins.
  const std::shared_ptr<ZORSocialAchievement> definition = [] {
    const auto achievement = engine::Make<ZORSocialAchievement>();
    achievement->stats = engine::Assets::Load<ZORGoal>("goals/WinDeals3")->stats;
    return achievement;
  }();
  engine::Ref<TestAchievements> social = engine::SceneObject::Create("Social")->AddComponent<TestAchievements>();
  ZORDictionaryStorage store;

  void Start() {
    engine::GamesService::active(platform);
    social->currentPlatform(engine::Make<ZOREngineSocialPlatform>());
    social->LoadMyData(store);
    social->DoFirstUpdate();
  }
};

// The game reports earlier progress when the player signs in, unless the service already knows of more progress.
TEST_F(SocialTest, ReportsProgressAfterSigningIn) {
  store.SetString("SOCIAL_MANAGER_ACTIVE_ACHIEVEMENTS",
                  "a\x1f"
                  "37.5\x1e"
                  "b\x1f"
                  "20\x1e");
  platform->known = {platform->CreateAchievement()};
  platform->known[0]->id = "b";
  platform->known[0]->percentCompleted = 50.0;
  platform->known[0]->lastReportedDate = engine::Clock::Now();
  Start();
  social->SetAchievementProgress("a", 3, 4);
  EXPECT_TRUE(platform->reported.empty());

  bool isSignedIn = false;
  social->AuthenticateUser({social, [&isSignedIn](bool success) { isSignedIn = success; }}, true);
  EXPECT_TRUE(isSignedIn);
  const auto nickname = engine::Make<FakeNickname>("Grace");
  QuarrowGameManager::AsGM()->nicknameManager = nickname;
  social->UpdateNicknameWithSocialAlias(false, "");
  EXPECT_EQ(nickname->name, "Grace");
  social->UpdateNicknameWithSocialAlias(true, "");
  EXPECT_EQ(nickname->name, "Ada");
  EXPECT_EQ(platform->reported, (Reported{{"a", 37.5}}));
  social->SetAchievementProgress("a", 1, 4);
  social->SetAchievementProgress("a", 3, 4);
  engine::Device::facts().reachability = engine::Reachability::None;
  social->SetAchievementProgress("a", 4, 4);
  EXPECT_EQ(platform->reported, (Reported{{"a", 37.5}, {"a", 75.0}}));

  ZORDictionaryStorage saved;
  social->SaveMyData(saved);
  EXPECT_EQ(saved.GetString("SOCIAL_MANAGER_ACTIVE_ACHIEVEMENTS", ""),
            "a\x1f"
            "75\x1e"
            "b\x1f"
            "50\x1e");
}

// Progress of another device counts, too.
TEST_F(SocialTest, AchievementsCountWinsLikeGoals) {
  social->socialAchievements = {definition.get()};
  Start();
  ASSERT_EQ(social->runtimeAchievements().size(), 1u);
  const auto achievement = social->runtimeAchievements().front();
  social->AuthenticateUser({social, [](bool) {}}, true);
  ZORGoalsManager::instance()->GameWon();
  EXPECT_EQ(achievement->GetProgressCurValue(false), 1);
  EXPECT_FALSE(achievement->isAchieved());
  ZORDictionaryStorage cloud;
  cloud.SetInt("ZORSocialAchievementManager.SocialAchievements.Id0.STAT0.StoredValue", 2);
  social->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(achievement->GetProgressCurValue(false), 2);
  ZORGoalsManager::instance()->GameWon();
  EXPECT_TRUE(achievement->isAchieved());
  EXPECT_EQ(platform->reported.back(), (Reported::value_type{"wins0", 100.0}));
}

}  // namespace
}  // namespace ZOR
