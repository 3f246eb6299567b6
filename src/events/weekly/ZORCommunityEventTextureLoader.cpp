#include "events/weekly/ZORCommunityEventTextureLoader.h"

#include <algorithm>

#include "appearance/customize/ZORCustomizeItem.h"
#include "engine/assets/Assets.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORResourceDefinition.h"

namespace ZOR {
namespace {

// Logs an error and returns false when there is no such look.
bool ShowReward(ZORCustomizeItem& image, const ZORCommunityEventTierReward& reward) {
  const auto look = ZORVisualCustomizationUnlockableRewards::FindLook(reward.type, reward.rewardID);
  if (!look) {
    ZORLogger::LogErrorFormat(
        "Unable to find {0} with ID: {1}.  Did you forget to update the VisualCustomizationOptions asset?",
        std::string(engine::NameOf(reward.type)), reward.rewardID);
    return false;
  }
  if (reward.optionalResourcesPathName.empty()) {
    image.ShowCards(*look);
  } else {
    image.ReplaceImageTexture(engine::Assets::Load<engine::Texture>(reward.optionalResourcesPathName));
  }
  return true;
}

}  // namespace

void ZORCommunityEventTextureLoader::Load(const Rewards& rewards) const {
  std::vector<const ZORCommunityEventTierReward*> left;
  for (const auto& reward : rewards) left.push_back(&reward);
  std::vector<const ZORCommunityEventTierReward*> chosen(rawImages.size(), nullptr);
  const auto choose = [&](size_t image, auto fits) {
    const auto found = std::ranges::find_if(left, fits);
    if (chosen[image] || found == left.end()) return;
    chosen[image] = *found;
    left.erase(found);
  };
  for (size_t i = 0; i < std::min(rawImages.size(), preferredRewardTypes.size()); i++) {
    choose(i, [&](const auto* reward) { return reward->type == preferredRewardTypes[i]; });
  }
  for (size_t i = 0; i < rawImages.size(); i++) {
    choose(i, [](const auto*) { return true; });
    rawImages[i]->object()->SetActive(chosen[i] && ShowReward(*rawImages[i], *chosen[i]));
  }
}

ZORCommunityEventTextureLoader::Rewards ZORCommunityEventTextureLoader::GetPreviewDefinitionsForRewards(
    const ZORCommunityEventVariant* variant) {
  Rewards previews;
  if (!variant) return previews;
  for (const auto& tier : variant->tierRewards) {
    if (tier.tierRewards.size() == 1) previews.push_back(tier.tierRewards.front());
  }
  return previews;
}

void ZORCommunityEventTextureLoader::Fields(engine::FieldVisitor& fields) {
  fields("rawImages", rawImages);
  fields("preferredRewardTypes", preferredRewardTypes);
}

}  // namespace ZOR
