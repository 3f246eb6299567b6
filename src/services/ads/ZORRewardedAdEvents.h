#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "services/network/AnalyticsServices.h"

namespace ZOR {

// Event parameters of a rewarded video: where it was offered, and its reward.
class ZORRewardedAdEventParams {
 public:
  ZORRewardedAdEventParams(std::string_view gameLocation, std::string_view rewardType, int32_t rewardAmount);

  void Add(const std::string& key, engine::Json value) { adParams[key] = std::move(value); }
  const ZORTypedEventParameters& ToDictionary() const { return adParams; }

 private:
  ZORTypedEventParameters adParams;
};

// Reports each step of a rewarded video to analytics. A game that wants to report more passes a derived class to
// ZORAdManager.
class ZORRewardedAdEventHandler {
 public:
  using Params = ZORTypedEventParameters;

  virtual ~ZORRewardedAdEventHandler() = default;

  // Says which ad network the previous video came from. The reports about the next video contain this.
  void SetLastRewardedNetworkInfo(std::string network, std::string source, std::string adNets);

  virtual void OnAdRequested(const Params& params);
  virtual void OnAdStarted(const Params& params);
  virtual void OnAdCompleted(const Params& params);
  virtual void OnAdRewarded(const Params& params);
  virtual void OnAdSkipped(const Params& params);
  virtual void OnAdFailed(const std::string& errorMessage, const Params& params);
  virtual void OnAdClicked(const Params& params);

 protected:
  virtual Params GetAdParams(Params params) const;
  // Adds facts about the ads, and the progress of the event to which the current deal belongs.
  Params GetTreasureAdParams(Params params) const;

 private:
  void Log(const char* event, const Params& params, const Params& details = {}) const;

  std::string lastRewardedAdNetworkName;
  std::string lastRewardedAdSourceName;
  std::string lastAdNets;
};

}  // namespace ZOR
