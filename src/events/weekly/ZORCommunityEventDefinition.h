#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "appearance/ZORVisualCustomizationUnlockableRewards.h"
#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"
#include "events/core/ZORTimedEventData.h"

namespace ZOR {

enum class ZORCommunityEventGoal : int32_t { Wins = 1 };  // the server uses these numbers
constexpr auto NamesOf(ZORCommunityEventGoal) {
  return engine::Names<ZORCommunityEventGoal>({{"Wins", ZORCommunityEventGoal::Wins}});
}

// A look, such as a card back, that players get when all of them together have enough wins for a tier.
struct ZORCommunityEventTierReward {
  int32_t rewardID = 0;
  ZORVisualCustomizationRewardType type = ZORVisualCustomizationRewardType::None;
  std::string optionalResourcesPathName;  // a picture that is shown instead of the reward

  void Fields(engine::FieldVisitor& fields);
};

struct ZORCommunityEventTierRewards {
  std::vector<ZORCommunityEventTierReward> tierRewards;

  void Fields(engine::FieldVisitor& fields);
};

// A theme that players can choose for a community event, with its rewards for each tier.
struct ZORCommunityEventVariant {
  std::string variantId;
  std::string displayName;
  std::vector<ZORCommunityEventTierRewards> tierRewards;

  void Fields(engine::FieldVisitor& fields);
};

// Describes a community event. The server can announce new events and change known events. A change that isn't valid is
// dropped as a whole.
struct ZORCommunityEventDefinition : ZORTimedEventDefinition {
  using Goal = ZORCommunityEventGoal;

  int32_t serverEventId = 5;
  Goal goalType = Goal::Wins;
  bool usesSharedPlatform = false;  // whether players on other systems count, too
  std::vector<ZORCommunityEventVariant> variants;
  std::vector<int32_t> tierRequirements;       // how many wins of all players each tier needs
  std::vector<int32_t> helperThresholdPerDay;  // for each day, how many wins bring a player into the top group
  std::vector<int32_t> helperRankingTiers;     // the groups of players, as in "among the top 10,000"
  std::string requiredBucket;                  // the test group that sees the event; empty for everybody
  int32_t minimumVersionCode = 1;              // the first version of the game that can show the event
  std::string lastAdParamsConfigString;        // the texts that the server sent last
  std::string lastAdParamsVariantsString;

  // Each key of the saved event begins with this prefix.
  std::string GetSaveLoadPrefix() const;
  void SaveAdParamsCache(ZAVIStorageWriter& writer) const;
  void LoadAdParamsCache(ZAVIStorageReader& reader);
  void ClearAdParamsCache();

  // These functions log an error and return false when something is wrong.
  bool IsValid() const;
  bool AttemptUpdateConfig(const std::string& argConfig);
  bool AttemptUpdateVariants(const std::string& argVariants);
  enum class Source : uint8_t { Cache, Server };
  enum class Parts : uint8_t { Config, ConfigAndVariants };
  std::optional<ZORCommunityEventDefinition> AttemptToGetAdParamsUpdatedDefinition(Parts parts, Source source) const;

  void Fields(engine::FieldVisitor& fields);
};

// A community event that comes with the game.
class ZORCommunityEventDefinitionSO final : public engine::Definition {
 public:
  ZORCommunityEventDefinition GetDefinition() const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  // The dates are written as in "6/24/2025".
  std::string startDateString;
  std::string endDateString;
  ZORCommunityEventDefinition definition;
};

}  // namespace ZOR
