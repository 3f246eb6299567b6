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

enum class ZORCommunityEventGoal : int32_t { Wins = 1 };  // as the server knows them
constexpr auto NamesOf(ZORCommunityEventGoal) {
  return engine::Names<ZORCommunityEventGoal>({{"Wins", ZORCommunityEventGoal::Wins}});
}

// A look that a reached tier brings.
struct ZORCommunityEventTierReward {
  int32_t rewardID = 0;
  ZORVisualCustomizationRewardType type = ZORVisualCustomizationRewardType::None;
  std::string optionalResourcesPathName;  // a picture to show in place of its own

  void Fields(engine::FieldVisitor& fields);
};

struct ZORCommunityEventTierRewards {
  std::vector<ZORCommunityEventTierReward> tierRewards;

  void Fields(engine::FieldVisitor& fields);
};

// One of the themes that players choose from, with the looks of each tier.
struct ZORCommunityEventVariant {
  std::string variantId;
  std::string displayName;
  std::vector<ZORCommunityEventTierRewards> tierRewards;

  void Fields(engine::FieldVisitor& fields);
};

// What a community event is about. The maker's server announces events and may change those that the game knows; each
// change is tried on a copy, and what doesn't hold together changes nothing.
struct ZORCommunityEventDefinition : ZORTimedEventDefinition {
  using Goal = ZORCommunityEventGoal;

  int32_t serverEventId = 5;
  Goal goalType = Goal::Wins;
  bool usesSharedPlatform = false;  // players of other phones count, too
  std::vector<ZORCommunityEventVariant> variants;
  std::vector<int32_t> tierRequirements;       // of all players together, rising
  std::vector<int32_t> helperThresholdPerDay;  // wins that make a player a full helper, for each day
  std::vector<int32_t> helperRankingTiers;     // "among the top 10,000"
  std::string requiredBucket;                  // of a test; empty for everybody
  int32_t minimumVersionCode = 1;              // of a game that can show the event
  std::string lastAdParamsConfigString;        // as the server sent them last
  std::string lastAdParamsVariantsString;

  // Begins each key under which the event is saved.
  std::string GetSaveLoadPrefix() const;
  void SaveAdParamsCache(ZAVIStorageWriter& writer) const;
  void LoadAdParamsCache(ZAVIStorageReader& reader);
  void ClearAdParamsCache();

  // Each says in the log what is wrong.
  bool IsValid() const;
  bool AttemptUpdateConfig(const std::string& argConfig);
  bool AttemptUpdateVariants(const std::string& argVariants);
  enum class Source : uint8_t { Cache, Server };
  enum class Parts : uint8_t { Config, ConfigAndVariants };
  std::optional<ZORCommunityEventDefinition> AttemptToGetAdParamsUpdatedDefinition(Parts parts, Source source) const;

  void Fields(engine::FieldVisitor& fields);
};

// An event that comes with the game.
class ZORCommunityEventDefinitionSO final : public engine::Definition {
 public:
  ZORCommunityEventDefinition GetDefinition() const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  // "6/24/2025"
  std::string startDateString;
  std::string endDateString;
  ZORCommunityEventDefinition definition;
};

}  // namespace ZOR
