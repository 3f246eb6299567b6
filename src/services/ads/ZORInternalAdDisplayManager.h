#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/ads/ZORDemographicAdController.h"

namespace ZOR {

class ZORInternalAdsConfigs;
enum class AdType : int32_t;

// The game's own full-screen ads, which need no library: pictures of the maker's other games, two questions in place of
// one, and videos that are rewarded. They take turns. This game doesn't use them, so the manager removes itself.
class ZORInternalAdDisplayManager final : public ZORSingletonManagerBehaviour<ZORInternalAdDisplayManager> {
 public:
  ZOREvent<> OnRewardedVideoDisplayed;
  ZOREvent<> OnRewardedVideoDismissed;
  ZOREvent<> OnRewardedVideoRewarded;
  ZOREvent<> OnRewardedVideoClicked;

  // Runs the callback when the ad is gone, or at once when there is none. With these ads switched off it never runs.
  void AttemptShowHouseAd(engine::Callback<> onAdDismissed);
  // False when there is none.
  bool AttemptToDisplayRewardedVideo();

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  void OnAdParamsReady();
  bool AttemptShowDemographicAd(const engine::Callback<>& onAdDismissed);
  DemographicAdType GetNextDemographicAdType() const;
  void LogZORAdEventForAdType(AdType adType, bool wasClicked, const std::string& advertiser) const;

  bool staysInGame = false;  // only tests want that
  engine::Ref<ZORInternalAdsConfigs> androidInternalAdsConfigs;

  bool areInternalHouseAndDemographicAdsEnabled = true;
  bool areInternalRewardedVideosEnabled = true;
  int32_t nextHouseAdIndex = 0;
  int32_t nextRewardedVideoIndex = 0;
  int32_t ageDemographicAdsShown = 0;
  int32_t genderDemographicAdsShown = 0;
  int32_t numHouseAdsAndDemographicAdsShownThisSession = 0;
};

}  // namespace ZOR
