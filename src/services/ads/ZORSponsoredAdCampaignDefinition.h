#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "appearance/ZORVisualCustomizationUnlockableRewards.h"
#include "engine/assets/Asset.h"
#include "foundation/ZORStringBackedAsset.h"

namespace ZOR {

// A sponsor's campaign. For some days, players in certain countries can use the sponsor's card faces, card backs and
// backgrounds.
class ZORSponsoredAdCampaignDefinition final : public engine::Definition {
 public:
  // A background, card face or card back.
  struct RewardDefinition {
    ZORVisualCustomizationRewardType type = ZORVisualCustomizationRewardType::None;
    int32_t resourceId = 0;

    void Fields(engine::FieldVisitor& fields);
  };

  int32_t definitionId = 0;
  std::string startDateString;  // such as 2025-03-01
  std::string endDateString;    // the campaign ends when this day begins
  std::string eligibleCountriesCsv;
  std::vector<RewardDefinition> rewardDefinitions;
  ZORStringBackedGameObjectAsset viewTemplatePath;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
