#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "events/weekly/ZORCommunityEventDefinition.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

class ZORCustomizeItem;

// Shows the looks that an event brings. Each picture takes the first look of its preferred kind, else any that is left.
// Pictures without a look are hidden.
struct ZORCommunityEventTextureLoader {
  using Rewards = std::vector<ZORCommunityEventTierReward>;

  std::vector<engine::Ref<ZORCustomizeItem>> rawImages;
  std::vector<ZORVisualCustomizationRewardType> preferredRewardTypes;  // of each of them

  void Load(const Rewards& rewards) const;
  // What stands for a theme: the looks of all tiers that bring just one.
  static Rewards GetPreviewDefinitionsForRewards(const ZORCommunityEventVariant* variant);

  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR
