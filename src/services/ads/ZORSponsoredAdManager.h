#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "foundation/ZORStringBackedAsset.h"

namespace ZOR {

class ZORInternalAdsConfigs;
class ZORSponsoredAdCampaignDefinition;

// Ads of the game's own that take the place of one that the library has not: a sponsor's, then some of the maker's
// other games. While a sponsor's campaign runs, everybody may use what it gives; when it ends, players get their own
// looks back.
class ZORSponsoredAdManager : public ZORSingletonManagerBehaviour<ZORSponsoredAdManager> {
 public:
  bool sponsoredAdsEnabled() const { return _sponsoredAdsEnabled; }
  bool sponsoredHouseAdsEnabled() const { return _sponsoredHouseAdsEnabled; }
  // Begins and ends campaigns whose time has come.
  void EvaluateCampaignActivity();
  // Runs the callback when the ad is gone, or at once when there is none.
  void ShowSponsoredAd(engine::Callback<> argOnAdDismissed);
  bool IsUsingCampaignReward() const;
  // The player has seen what the sponsor gives.
  void SetActiveCampaignRewardStatusSeen();
  ZOREvent<engine::Ref<ZORSponsoredAdCampaignDefinition>> OnSetActiveCampaignRewardStatusSeen;

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  struct Campaign {
    engine::Ref<ZORSponsoredAdCampaignDefinition> definition;
    engine::DateTime startDate;
    engine::DateTime endDate;
    bool isInitialized = false;  // its dates can be read
    bool isActive = false;
    bool hasSeenDynamicReward = false;
  };

  void HandleAdParamsReady();
  void SetActive(Campaign& campaign, bool isActive);
  Campaign* GetActiveCampaign();
  bool ShowAdOf(Campaign& campaign, const engine::Callback<>& onAdDismissed);
  void PreviewRewardsOf(Campaign& campaign, const engine::Callback<>& onAdDismissed);
  bool ShowHouseAd(const engine::Callback<>& onAdDismissed);
  int32_t GetHouseAdCount() const;

  std::vector<engine::Ref<ZORSponsoredAdCampaignDefinition>> sponsoredAdCampaignDefinitions;
  engine::Ref<ZORInternalAdsConfigs> androidInternalAdsConfig;
  ZORStringBackedGameObjectAsset houseAdTemplatePath;

  std::vector<Campaign> campaigns;
  bool _sponsoredAdsEnabled = false;
  bool _sponsoredHouseAdsEnabled = false;
  int32_t currentHouseAdIndex = 0;
  int32_t houseAdMaxRotationCount = -1;  // between two sponsored ads; -1 for all
  bool shouldShowSponsoredAd = true;
};

}  // namespace ZOR
