#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "events/weekly/ZORCommunityEventDefinition.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

class ZORCustomizeItem;

// Shows an event's card faces, card backs and backgrounds in a few pictures. Each picture shows something of its
// preferred type, or else anything that is left.
struct ZORCommunityEventTextureLoader {
  using Rewards = std::vector<ZORCommunityEventTierReward>;

  std::vector<engine::Ref<ZORCustomizeItem>> rawImages;
  std::vector<ZORVisualCustomizationRewardType> preferredRewardTypes;  // one for each picture

  void Load(const Rewards& rewards) const;
  // The rewards that show players what a theme looks like: those of all tiers that bring a single reward.
  static Rewards GetPreviewDefinitionsForRewards(const ZORCommunityEventVariant* variant);

  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR
