#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/ads/ZORDemographicAdController.h"

namespace ZOR {

class ZORInternalAdsConfigs;
enum class AdType : int32_t;

// Shows full-screen ads that come with the game: pictures of the maker's other games, questions about the player, and
// rewarded videos.
// This game doesn't use the class.
class ZORInternalAdDisplayManager final : public ZORSingletonManagerBehaviour<ZORInternalAdDisplayManager> {
 public:
  ZOREvent<> OnRewardedVideoDisplayed;
  ZOREvent<> OnRewardedVideoDismissed;
  ZOREvent<> OnRewardedVideoRewarded;
  ZOREvent<> OnRewardedVideoClicked;

  // The callback runs when the ad was closed, or at once when there is no ad. It never runs while these ads are
  // switched off.
  void AttemptShowHouseAd(engine::Callback<> onAdDismissed);
  // Returns false when there is no video.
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

  bool staysInGame = false;  // true only in tests; otherwise this object destroys itself at the start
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
