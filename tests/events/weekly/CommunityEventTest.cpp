#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "events/weekly/CommunityGame.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "quarrow/QuarrowAdManager.h"

namespace ZOR {
namespace {

using engine::DateTime;
using Data = ZORCommunityEventData;
using Definition = ZORCommunityEventDefinition;
using Status = ZORTimedEventStatus;

const CommunityEvent EVENT{.start = DateTime(2025, 6, 5), .end = DateTime(2025, 6, 12)};

Definition Announced(const CommunityEvent& event) {
  CommunityGame::Announce(event);
  Definition definition;
  definition.eventId = event.id;
  return definition
      .AttemptToGetAdParamsUpdatedDefinition(Definition::Parts::ConfigAndVariants, Definition::Source::Server)
      .value_or(Definition());
}

class CommunityEventTest : public FreshGame {
 protected:
  CommunityEventTest() {
    engine::Clock::zone("UTC");
    At(DateTime(2025, 6, 6, 12));
    Add<QuarrowAdManager>()->InitializeAds(false);
  }
  static void At(DateTime now) { engine::Clock::Hold(now); }
};

TEST_F(CommunityEventTest, ItsStatusFollowsTheDateAndNeverGoesBack) {
  const std::pair<DateTime, Status> moments[] = {
      {{2025, 6, 3, 23, 59}, Status::NotStarted}, {{2025, 6, 4}, Status::BeforePlayable},
      {{2025, 6, 5}, Status::Playable},           {{2025, 6, 11, 23, 59}, Status::Playable},
      {{2025, 6, 12}, Status::AfterPlayable},     {{2025, 6, 13, 23, 59}, Status::AfterPlayable},
      {{2025, 6, 14}, Status::Elapsed},           {{2025, 6, 4}, Status::Elapsed}};
  Data event(Announced(EVENT));
  for (const auto& [now, status] : moments) {
    At(now);
    event.UpdateTimedEventStatus();
    EXPECT_EQ(event.currentEventStatus(), status) << now.ToText();
  }
}

TEST_F(CommunityEventTest, TheWinsOfAllPlayersLeadToTheNextTier) {
  const struct {
    int32_t total, wins, tiers, tier;
    float progress;
    const char* text;
  } cases[] = {{0, 0, 0, 0, 0.0f, "0.00%"},    {0, 1, 0, 0, 0.001f, "0.10%"},     {100, 0, 1, 1, 0.0f, "0.00%"},
               {300, 0, 1, 1, 0.5f, "50.00%"}, {499, 3, 1, 1, 0.9975f, "99.75%"}, {1200, 0, 3, 2, 1.0f, "100.00%"}};
  for (const auto& one : cases) {
    Data event(Announced(EVENT));
    event.playerWins = one.wins;
    EXPECT_TRUE(event.SetCommunityValue(one.total));
    EXPECT_FALSE(event.SetCommunityValue(one.total - 1)) << "it never falls";
    EXPECT_EQ(event.GetNumberOfTiersCompleted(), one.tiers) << one.total;
    EXPECT_EQ(event.GetInProgressTierIndex(Data::Total::Latest), one.tier) << one.total;
    EXPECT_FLOAT_EQ(event.GetProgressTowardsNextTierPercentageValue(Data::Total::Latest), one.progress);
    EXPECT_EQ(event.GetProgressTowardsNextTierPercentageText(Data::Total::Latest), one.text);
  }
}

TEST_F(CommunityEventTest, PlayersAreRankedByTheirWinsPerDay) {
  const struct {
    DateTime now;
    int32_t wins;
    float share;
    const char* top;
  } cases[] = {{{2025, 6, 4}, 1, 0.5f, "10,000"},
               {{2025, 6, 5, 9}, 2, 1.0f, "1,000"},
               {{2025, 6, 7, 9}, 2, 1 / 3.0f, "100,000"},
               {{2025, 7, 1}, 7, 0.5f, "10,000"},
               {{2025, 6, 7}, 60, 1.0f, "1,000"}};
  for (const auto& one : cases) {
    At(one.now);
    Data event(Announced(EVENT));
    event.playerWins = one.wins;
    EXPECT_FLOAT_EQ(event.GetHelperPercentage(Data::Helper::Today), one.share) << one.now.ToText();
    EXPECT_EQ(event.GetHelperRankingTopPlayersNumberText(Data::Helper::Today), one.top) << one.now.ToText();
  }
}

TEST_F(CommunityEventTest, InvalidAnnouncementsChangeNothing) {
  std::string log;
  engine::LogLines() += engine::Callback<engine::LogLevel, const std::string&>(
      [&log](engine::LogLevel, const std::string& line) { log += line; });
  const struct {
    const char* from;
    const char* to;
    const char* error;
  } cases[] = {{"6/12/2025", "6/5/2025", "End date is before start date"},
               {"6/5/2025", "tomorrow", "is no date"},
               {"[100,500,1000]", "[100,100,1000]", "invalid tier requirements"},
               {"[100,500,1000]", "[100,500]", "inconsistent tier counts"},
               {"[100,500,1000]", "\"many\"", "'tierRequirements' is missing or of the wrong type"},
               {"\"helperThresholds\"", "\"other\"", "without helper thresholds"},
               {"[2,4,6", "[0,4,6", "invalid helper thresholds"},
               {"\"helperTiers\"", "\"other\"", "without helper ranking tiers"},
               {"\"serverID\":7", "\"serverID\":0", "invalid server ID"},
               {"{\"serverID\"", "\"serverID\"", ""}};
  for (const auto& one : cases) {
    log.clear();
    Definition definition = Announced(EVENT);
    const std::string config = definition.lastAdParamsConfigString;
    ASSERT_NE(config.find(one.from), std::string::npos) << config;
    definition.helperThresholdPerDay.clear();
    definition.helperRankingTiers.clear();
    definition.lastAdParamsConfigString = engine::ReplaceAll(config, one.from, one.to);
    EXPECT_FALSE(definition.AttemptToGetAdParamsUpdatedDefinition(Definition::Parts::Config, Definition::Source::Cache))
        << one.to;
    EXPECT_NE(log.find(one.error), std::string::npos) << one.to << ": " << log;
  }
}

TEST_F(CommunityEventTest, ARestartKeepsTheEventAndNewTiersAreAdded) {
  Data event(Announced(EVENT));
  event.isActiveEvent = event.hasParticipatedInEvent = event.hasShownEventStartPopup = true;
  event.variantSelected = "theme1";
  event.playerWins = 12;
  event.SetCommunityValue(600);
  event.hasShownUnlockedPopupForTier[0] = true;
  ZORDictionaryStorage store;
  event.SaveMyData(store);

  CommunityEvent longer = EVENT;
  longer.tiers = {100, 500, 1000, 2000, 3000};
  Data later(Announced(longer));
  later.LoadMyData(store);
  EXPECT_EQ(later.GetSelectedVariantName(), "Orchard");
  EXPECT_EQ(later.playerWins, 12);
  EXPECT_TRUE(later.hasShownEventStartPopup);
  EXPECT_EQ(later.GetTierForNextUnlockPopup(), 1);
  later.SetCommunityValue(5000);
  later.hasShownUnlockedPopupForTier = {true, true, true, true, false};
  EXPECT_EQ(later.GetTierForNextUnlockPopup(), 4);

  event.hasCompletedEvent = true;
  ZORDictionaryStorage completed;
  event.SaveMyData(completed);
  EXPECT_FALSE(completed.HasKey("PlayerWins")) << "nothing is kept of what is over";
}

}  // namespace
}  // namespace ZOR
