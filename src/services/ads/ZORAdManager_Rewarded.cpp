#include <algorithm>

#include "engine/core/Log.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "services/ads/AdControl.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

namespace {

constexpr int32_t AD_REWARDED_CODE = 0;
constexpr double DOUBLE_TAP_SECONDS = 1.0;

}  // namespace

// A rewarded video from the accepted request to the end of the ad.
struct ZORAdManager::RewardedVideo {
  RewardedVideoRequest request;
  bool rewardOrSkipProcessed = false;

  ZORTypedEventParameters params() const {
    return request.adEventParams ? request.adEventParams->ToDictionary() : ZORTypedEventParameters();
  }
};

bool ZORAdManager::DisplayRewardedVideo(RewardedVideoRequest argRequest) {
  if (!ZORUtil::IsInternetAvailable() && (!argRequest.allowHouseAdFallback || RequireInternetForRewardedHouseAds())) {
    ZAVUIManager::instance()->ShowNetworkNotAvailableMessageBox();
    return false;
  }
  if (timeAtInitializeStart == engine::DateTime()) {
    ZORLogger::LogError("[ZORAdManager.DisplayRewardedVideo - Ads]: InitializeAds() must be called first.");
    return false;
  }
  if (!AreRewardedVideoAdsEnabled()) return false;
  if (activatedRewardedTiers.empty()) ActivatePendingRewardedTiers();
  if (activatedRewardedTiers.empty()) ActivateRewardedAds();

  const double secondsSinceRequest = (ZORDateTime::UtcNow() - lastTimeRVRequested).totalSeconds();
  const bool isSecondTap = secondsSinceRequest >= 0.0 && secondsSinceRequest < DOUBLE_TAP_SECONDS;
  if (isSecondTap) return false;
  lastTimeRVRequested = ZORDateTime::UtcNow();
  const bool isOtherAdPlaying = _isShowingAd && IsAdDisplayOrRewardProcessing();
  if (!isOtherAdPlaying) {
    // If the last video never ended, its request is dropped, since the player asks for a new video.
    if (_isShowingAd && currentDisplayAdType == AdType::Rewarded) onAdFinishedDisplaying = nullptr;
    isRewardProcessing = false;
    isInternalAdShowing = false;
  }
  if (!rewardedAdEventHandler) rewardedAdEventHandler = std::make_shared<ZORRewardedAdEventHandler>();
  rewardedAdEventHandler->SetLastRewardedNetworkInfo(lastRewardedAdNetwork(), lastRewardedAdSource(), GetLastAdNets());

  const auto video = std::make_shared<RewardedVideo>(std::move(argRequest));
  const RewardedVideoRequest& request = video->request;
  if (ZORUtil::IsDontKeepActivitiesEnabled()) {
    ZAVUIManager::instance()->ShowDisableDontKeepActivitiesPrompt(request.onNoAdShown);
    return false;
  }

  rewardedAdEventHandler->OnAdRequested(video->params());
  if (!isOtherAdPlaying) {
    currentDisplayAdType = AdType::Rewarded;
    isRewardProcessing = ShowVideoOfSomeTier(video) || (request.allowHouseAdFallback && ShowInternalVideo(video));
    if (isRewardProcessing) return true;
  }

  TryShowAdNotAvailableMessage(request.onNoAdShown);
  rewardedAdEventHandler->OnAdFailed("Tiers: " + engine::Join(activatedRewardedTiers, ", ") + " failed.",
                                     video->params());
  return false;
}

bool ZORAdManager::ShowVideoOfSomeTier(const RewardedVideoPtr& video) {
  const std::string& wanted = video->request.tierName;
  const auto tiers = wanted.empty() ? activatedRewardedTiers : std::vector<std::string>{wanted};
  return std::any_of(tiers.begin(), tiers.end(), [&](const std::string& tier) {
    return ShowVideo(video, tier, {adController, [ads = adController.get(), tier] {
                                     return ads->displayRewardedAdWithTierName(tier);
                                   }});
  });
}

bool ZORAdManager::ShowInternalVideo(const RewardedVideoPtr& video) {
  if (IsRetryAfterPriorIncompleteAd()) EndCycle();  // before isInternalAdShowing is set, since EndCycle resets it
  isInternalAdShowing = true;
  isInternalAdShowing = ShowVideo(
      video, INTERNAL_RV_TIER, {adController, [ads = adController.get()] { return ads->displayInternalRewardedAd(); }});
  return isInternalAdShowing;
}

bool ZORAdManager::ShowVideo(const RewardedVideoPtr& video, const std::string& tier,
                             const engine::Function<bool()>& display) {
  return DisplayAd(display, {this, [this, video, tier] { OnVideoStarted(video, tier); }},
                   {this, [this, video] { OnVideoFinished(video); }}, nullptr);
}

void ZORAdManager::OnVideoStarted(const RewardedVideoPtr& video, const std::string& tier) {
  video->request.onAdShowStarted();
  if (auto& params = video->request.adEventParams) {
    const bool isInternal = tier == INTERNAL_RV_TIER;
    _lastRewardedAdNetwork = isInternal ? tier : adController->getLastRewardedAdNetworkName();
    _lastRewardedAdSource = isInternal ? tier : adController->getLastRewardedAdSourceName();
    params->Add(ZORAnalyticsKeys::AD_SOURCE, lastRewardedAdSource());
    params->Add("rv_event_tier", tier);
  }
  rewardedAdEventHandler->OnAdStarted(video->params());
  videoInPlay = video;  // the library's next reports are about this video
}

// Called by the library when the player has watched or skipped the video.
void ZORAdManager::OnAdAwarded(int32_t code) {
  const auto video = std::exchange(videoInPlay, nullptr);
  if (!video) return;
  video->rewardOrSkipProcessed = true;
  hasRewardOutcome = true;
  const uint32_t adsShown = _adsShownInSession;
  // If a callback throws, the ad must still be ended.
  engine::Guard("The end of a rewarded video", [&] {
    if (code == AD_REWARDED_CODE) {
      lastTimeRVRewarded = ZORDateTime::UtcNow();
      video->request.onAdRewarded();
      rewardedAdEventHandler->OnAdRewarded(video->params());
    } else {
      video->request.onAdSkipped ? video->request.onAdSkipped() : ShowNoSkippingAdMessage();
      rewardedAdEventHandler->OnAdSkipped(video->params());
    }
  });
  // The callback may have started another ad, which must not be ended here.
  if (_adsShownInSession == adsShown && currentDisplayAdType == AdType::Rewarded) {
    isRewardProcessing = false;
    OnAdNoLongerShowing();
  }
  hasRewardOutcome = false;
}

void ZORAdManager::OnVideoFinished(const RewardedVideoPtr& video) {
  if (video->rewardOrSkipProcessed) return rewardedAdEventHandler->OnAdCompleted(video->params());
  rewardedAdEventHandler->OnAdFailed("Timeout", video->params());
  TryShowAdNotAvailableMessage(video->request.onNoAdShown);
}

void ZORAdManager::OnAdClick(const std::string& source, const std::string& net, const std::string& placement) {
  if (!videoInPlay) return;
  if (auto& params = videoInPlay->request.adEventParams) {
    params->Add(ZORAnalyticsKeys::AD_SOURCE, source);
    params->Add(ZORAnalyticsKeys::AD_NETWORK, net);
    params->Add("Placement", placement);
  }
  rewardedAdEventHandler->OnAdClicked(videoInPlay->params());
}

void ZORAdManager::OnAdDismissed() {
  if (!_isShowingAd || !isRewardProcessing) return OnAdNoLongerShowing();
  // The library may report the result only after the video was closed. If no result comes, the video is ended here, so
  // that others can be shown.
  if (hideLoadingScreenTimer) hideLoadingScreenTimer->Stop();
  hideLoadingScreenTimer = ZORTimerManager::instance()->StartCountdownTimer(
      static_cast<float>(loadingScreenMaxDurationSeconds), {this, [this] {
                                                              isRewardProcessing = false;
                                                              OnAdNoLongerShowing();
                                                            }});
}

const std::string& ZORAdManager::lastRewardedAdNetwork() {
  if (_lastRewardedAdNetwork.empty() && adController) {
    _lastRewardedAdNetwork = adController->getLastRewardedAdNetworkName();
  }
  return _lastRewardedAdNetwork;
}

const std::string& ZORAdManager::lastRewardedAdSource() {
  if (_lastRewardedAdSource.empty() && adController) {
    _lastRewardedAdSource = adController->getLastRewardedAdSourceName();
  }
  return _lastRewardedAdSource;
}

bool ZORAdManager::DisplayedIncentivizedAd(engine::Callback<> onStarted, engine::Callback<> onFinished,
                                           engine::Callback<> onNoAd) {
  isRewardProcessing = false;
  currentDisplayAdType = AdType::Rewarded;
  engine::Function<bool()> display;
  if (AreRewardedVideoAdsEnabled()) {
    display = {adController, [ads = adController.get()] { return ads->displayRewardedAd(); }};
  }
  return DisplayAd(display, std::move(onStarted), std::move(onFinished), std::move(onNoAd));
}

bool ZORAdManager::IsIncentivizedAdAvailable() const {
  return AreAdsEnabled() && adController->isRewardedAdAvailable();
}

// --- Messages for players ---

void ZORAdManager::ShowAdNotAvailableMessage(engine::Callback<> onConfirm) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::REWARDED_AD_NOT_AVAILABLE_TITLE,
                                 .text = LocKey::ZOR::REWARDED_AD_NOT_AVAILABLE_BODY,
                                 .button1 = {LocKey::ZOR::CLOSE}};
  ZAVUIManager::instance()->ShowPrompt(kPrompt, onConfirm)->SetCancelAction(onConfirm);
}

void ZORAdManager::ShowNoSkippingAdMessage(engine::Callback<> onConfirm) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::REWARDED_AD_SKIPPED_TITLE,
                                 .text = LocKey::ZOR::REWARDED_AD_SKIPPED_BODY,
                                 .button1 = {LocKey::ZOR::CLOSE}};
  ZAVUIManager::instance()->ShowPrompt(kPrompt, onConfirm)->SetCancelAction(onConfirm);
}

void ZORAdManager::TryShowAdNotAvailableMessage(const engine::Callback<>& onNoAdShown) {
  onNoAdShown ? onNoAdShown() : ShowAdNotAvailableMessage();
}

// --- Loading rewarded videos ---

void ZORAdManager::ActivateRewardedAds() {
  engine::Json answer;
  if (!adController || !engine::Json::Parse(adController->getRewardTierNames(), answer)) return;
  for (const engine::Json& tier : answer["arraydata"].items()) {
    if (tier.kind() != engine::Json::Kind::Text) return;
    if (!tier.AsText().empty()) ActivateRewardedAdTier(tier.AsText());
  }
}

bool ZORAdManager::ActivateRewardedAdTier(const std::string& tierName) {
  const auto contains = [&tierName](const std::vector<std::string>& tiers) {
    return std::find(tiers.begin(), tiers.end(), tierName) != tiers.end();
  };
  const bool isActivated = contains(activatedRewardedTiers);
  if (ZORUtil::IsInternetAvailable()) {
    if (!adController || isActivated) return true;
    adController->activateRewardedAd(tierName);
    activatedRewardedTiers.push_back(tierName);
    return true;
  }
  if (!isActivated && !contains(pendingNoInternetRewardedTiers)) pendingNoInternetRewardedTiers.push_back(tierName);
  return false;
}

void ZORAdManager::ActivatePendingRewardedTiers() {
  for (const std::string& tier : std::exchange(pendingNoInternetRewardedTiers, {})) ActivateRewardedAdTier(tier);
}

bool ZORAdManager::ActivatePendingRewardedTiersWhenInternetIsAvailable() {
  if (!ZORUtil::IsInternetAvailable()) return false;
  ActivatePendingRewardedTiers();
  StopInternetTimerCheck();
  return true;
}

}  // namespace ZOR
