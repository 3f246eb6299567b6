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

// Shows the game's own ads when the ad library has none: a sponsor's ad, then ads for some of the maker's other games.
// While a sponsor's campaign runs, all players can use the sponsor's cards and backgrounds. At its end players get
// their own ones back.
// This game doesn't use the class.
class ZORSponsoredAdManager : public ZORSingletonManagerBehaviour<ZORSponsoredAdManager> {
 public:
  bool sponsoredAdsEnabled() const { return _sponsoredAdsEnabled; }
  bool sponsoredHouseAdsEnabled() const { return _sponsoredHouseAdsEnabled; }
  // Starts and ends campaigns according to their dates.
  void EvaluateCampaignActivity();
  // The callback runs when the ad was closed, or at once when there is no ad.
  void ShowSponsoredAd(engine::Callback<> argOnAdDismissed);
  bool IsUsingCampaignReward() const;
  // Call this when the player has seen the sponsor's cards and backgrounds.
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
    bool isInitialized = false;  // both dates are valid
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
  int32_t houseAdMaxRotationCount = -1;  // number of other ads between two sponsored ads; -1 for all
  bool shouldShowSponsoredAd = true;
};

}  // namespace ZOR
