#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/EnumNames.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/ads/ZORAdManagerBannerAdPosition.h"
#include "services/ads/ZORRewardedAdEvents.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class AdControl;
class ZORAdParamsProvider;
class ZORIntervalTimer;
class ZORPlatformSchemeStrings;
class ZORTimerBase;
struct NativeAd;

enum class AdType : int32_t { Interstitial = 0, Rewarded = 1, Banner = 2, Native = 3 };
constexpr auto NamesOf(AdType) {
  return engine::Names<AdType>({{"Interstitial", AdType::Interstitial},
                                {"Rewarded", AdType::Rewarded},
                                {"Banner", AdType::Banner},
                                {"Native", AdType::Native}});
}

// The result of a request for an ad, as it is reported to analytics.
struct ZORAdStatus {
  static constexpr const char* FILL = "Fill";
  static constexpr const char* NO_FILL = "NoFill";
  static constexpr const char* SUPPRESS = "Suppress";

  std::string status;
  std::string errorInfo;
  std::string errorMessage;
  ZOREventParameters adInfo;

  // Adds these values to the parameters of an analytics event. Parameters that have the same names are replaced.
  void ApplyToEventParameters(ZOREventParameters& argParameters) const;
};

// Remote parameters and ads. This game usually has no ads: each request for one then ends at once with the callback for
// "no ad". The class has several source files, which the headings below name.
class ZORAdManager : public ZORSingletonManagerBehaviour<ZORAdManager> {
 public:
  // --- Remote parameters, set-up: ZORAdManager.cpp ---

  // These functions return the default when a parameter isn't set, before the parameters have arrived, and in games
  // without an ad manager.
  static int32_t GetAdParamInt(const std::string& key, int32_t defaultValue);
  static std::string GetAdParamString(const std::string& key, const std::string& defaultValue);
  static bool GetAdParamBool(const std::string& key, bool defaultValue);
  static std::vector<std::string> GetAdParamArray(const std::string& key);
  static bool adParamsReceived();
  // Calls back once: at once if the parameters have arrived, otherwise when they do.
  static void RegisterOnAdParamsReadyCB(engine::Callback<> argCallback);

  // A second call does nothing, unless forceNewAdParams is true.
  void InitializeAds(bool forceNewAdParams);
  std::string GetAdParamsFileName() const;

  virtual bool AreAdsEnabled(bool checkNullAdController) const;
  bool AreAdsEnabled() const { return AreAdsEnabled(true); }
  virtual bool AreInterstitialAdsEnabled() const { return AreAdsEnabled(); }
  virtual bool AreRewardedVideoAdsEnabled() const { return AreAdsEnabled(); }
  virtual bool AreBannerAdsEnabled() const { return AreAdsEnabled(); }
  virtual bool RequireInternetForRewardedHouseAds() const { return true; }  // always in this game

  void DoFirstUpdate() override;

  // --- Interstitials: ZORAdManager_Display.cpp ---

  // Shows a full-screen ad and returns whether one has started. onFinished runs when the ad is over, and onNoAd when no
  // ad is shown. timeBetweenAds returns the shortest time between two ads, in seconds.
  bool DisplayAd(engine::Callback<> onStarted = nullptr, engine::Callback<> onFinished = nullptr,
                 engine::Callback<> onNoAd = nullptr, engine::Function<int32_t()> timeBetweenAds = nullptr);
  // Returns false for some time after a rewarded video.
  bool ShouldShowInterstitial();
  int64_t SecondsSinceLastReward() const;
  int64_t SecondsSinceLastInterstitial() const;

  bool isShowingAd() const { return _isShowingAd; }
  // Whether the current ad is a view of the game and doesn't come from the ad library.
  bool isShowingUIManagerAd() const { return _isShowingUIManagerAd; }
  bool IsRetryAfterPriorIncompleteAd() const;
  bool IsAdDisplayOrRewardProcessing() const;
  // Whether touches belong to the ad and not to the game below.
  bool ShouldIgnoreInputBelowAd() const;
  // When the game gets a touch although an ad should be showing, the library has failed to report the ad's end. The ad
  // is then ended here.
  void OnTouchCheckCancelAdShowing();
  virtual void OnAdNoLongerShowing();
  // Removes the loading screen that is shown until an ad appears.
  void StopLoadingScreen();

  // Requests an ad from the library, as soon as the remote parameters have arrived.
  void RequestNativeAd();
  std::unique_ptr<NativeAd> RetrieveNativeAd();  // null when no ad is ready
  void NativeAdClick();
  void DismissNativeAD();
  void NativeAdPrivacyClick();

  // Remembers why there was an ad or no ad before the last deal. The event that reports the deal to analytics contains
  // the reason.
  void SetAdStatus(std::string status, std::string errorInfo = {}, std::string errorMessage = {},
                   ZOREventParameters adInfo = {});
  const std::optional<ZORAdStatus>& GetAdStatus() const { return adStatus; }
  void ClearAdStatus() { adStatus.reset(); }

  uint32_t adsShownInSession() const { return _adsShownInSession; }
  uint32_t adsShownToday() const { return _adsShownToday; }
  int32_t adsShownLifetime() const { return _adsShownLifetime; }
  int32_t interstitialAdsShownLifetime() const { return _interstitialAdsShownLifetime; }
  int32_t paidInterstitialAndRVAdsShownLifetime() const { return _paidInterstitialAndRVAdsShownLifetime; }
  engine::DateTime lastDayAdsShown() const { return _lastDayAdsShown; }
  engine::DateTime lastTimeAdShown() const { return _lastTimeAdShown; }
  uint32_t gamesSinceLastAd() const { return _gamesSinceLastAd; }
  void IncrementNumberOfGamesSinceLastAd() { ++_gamesSinceLastAd; }
  int32_t rvsWatchedInCurrentGame() const { return _rvsWatchedInCurrentGame; }
  void rvsWatchedInCurrentGame(int32_t count) { _rvsWatchedInCurrentGame = count; }
  void ResetRvsWatchedInGame() { _rvsWatchedInCurrentGame = 0; }

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

  // --- Rewarded videos: ZORAdManager_Rewarded.cpp ---

  // A video that the player can watch for a reward. Without ads the player gets the reward in the next frame.
  struct RewardedVideoRequest {
    engine::Callback<> onAdShowStarted;
    engine::Callback<> onAdRewarded;
    engine::Callback<> onAdSkipped;  // if not set, a message tells the player why there is no reward
    engine::Callback<> onNoAdShown;  // if not set, a message tells the player that there is no video
    std::optional<ZORRewardedAdEventParams> adEventParams;
    bool allowHouseAdFallback = true;  // whether a video that comes with the game may be shown instead
    std::string tierName;              // kind of reward; empty for any
  };
  // Returns whether a video is showing. If so, onAdRewarded, onAdSkipped or onNoAdShown follows; if not, onNoAdShown
  // runs at once. No callback runs when videos are switched off, without internet, or after a double tap.
  //
  //   ads->DisplayRewardedVideo({.onAdRewarded = {this, &X::GivePieces}, .adEventParams = {{"results", "pieces", 3}}});
  bool DisplayRewardedVideo(RewardedVideoRequest argRequest);
  bool IsIncentivizedAdAvailable() const;
  // Shows a video for which the player gets no reward.
  bool DisplayedIncentivizedAd(engine::Callback<> onStarted = nullptr, engine::Callback<> onFinished = nullptr,
                               engine::Callback<> onNoAd = nullptr);
  virtual bool AreInternalRewardedVideosEnabled() const { return true; }
  void SetAdEventHandler(std::shared_ptr<ZORRewardedAdEventHandler> handler) {
    rewardedAdEventHandler = std::move(handler);
  }
  // The callback runs when the player closes the message.
  void ShowAdNotAvailableMessage(engine::Callback<> onConfirm = nullptr);
  void ShowNoSkippingAdMessage(engine::Callback<> onConfirm = nullptr);

  // Lets the library load a video for each kind of reward.
  void ActivateRewardedAds();
  // Returns false without internet. The tier is then activated later.
  bool ActivateRewardedAdTier(const std::string& tierName);

  // The ad network of the latest video and its source. Both are "InternalVideo" for a video that comes with the game.
  const std::string& lastRewardedAdNetwork();
  const std::string& lastRewardedAdSource();
  int32_t rvsWatchedInCurrentSession() const { return _rvsWatchedInCurrentSession; }
  void rvsWatchedInCurrentSession(int32_t count) { _rvsWatchedInCurrentSession = count; }

  // --- Banners, and what the library reports of every ad: ZORAdManager_Banners.cpp ---

  using BannerAdPosition = ZORAdManagerBannerAdPosition;
  void ShowBannerAd(BannerAdPosition position);
  void DismissBannerAd();
  // Whether a banner has become ready since the last call of DismissBannerAd.
  bool hasReceivedBannerAd() const { return _hasReceivedBannerAd; }
  ZOREvent<> onBannerAdReady;
  // In points; an inch has 160 of them.
  static int32_t GetBannerAdHeight();
  // Parameters about the latest ads, for analytics events. GetLastAdTreasureParams adds LAST_AD_NETWORKS.
  ZOREventParameters GetLastAdFlurryParams();
  ZOREventParameters GetLastAdTreasureParams();

  // --- What the library knows of the player: ZORAdManager_Identity.cpp ---

  // Tells the ad library the player's mail address. If the game isn't allowed to ask players for their address, deletes
  // the address instead.
  void SetUserEmail(std::string_view email);
  static void DeleteUserEmail();
  // Does nothing in regions where players can't opt out.
  void SetCCPAOptOutStatus(bool optedOut);
  void EnableDemographicAds(bool enable);
  bool demoAdsEnabled() const { return _demoAdsEnabled; }  // whether ads may ask for the player's age and gender
  void SetAdAudioEnabled(bool enabled);
  // The player's id in all apps of the maker. If it is still empty, onKSXIDCached triggers when the id is known, or
  // with an empty text after some failed attempts.
  const std::string& GetKSXID();
  engine::CallbackList<const std::string&> onKSXIDCached;
  static void SetUASource(const std::string& source);

  // On some phones, players are asked whether apps may track them. This game doesn't run on such phones, so the
  // callbacks never run.
  void ShowTrackingPopup() {}
  void RegisterOnTrackingPopupCompleteCB(engine::Callback<> callback);
  void OnTrackingPopupComplete();  // can be called on any thread

  // The player's answers to questions in ads; empty if there are none.
  const std::string& GetDemographicGender();
  const std::string& GetDemographicAgeRange();
  // Called with the player's answers to questions of the game itself. Nothing happens, since the ad library can't
  // receive the answers.
  virtual void SetDemographicGender(const std::string& answer) {}
  virtual void SetDemographicAgeRange(const std::string& answer) {}

  // For customer support and analytics. Empty without an ad library.
  const std::string& GetAdControlVersion();
  std::string GetLastAdNets() const;
  std::string GetCachedAdInfo() const;
  int32_t GetMediationType();
  // The facts about ads that customer support needs first.
  static ZOREventParameters GetAdMetaData();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnStart() override;
  void OnPause(bool paused) override;
  void OnFocus(bool focused) override;

  virtual void OnAdParamsReady();
  virtual void OnAdDismissed();
  virtual void OnLogAdData(const std::string& json);
  virtual void LogAdData(const std::string& eventName, ZOREventParameters params);
  // A game can override these functions to show an ad of its own when the library has none. This game doesn't.
  // ShowCustomHouseAd must call back when the ad is over.
  virtual bool CanShowCustomHouseAd() const { return false; }
  virtual void ShowCustomHouseAd(engine::Callback<> onAdDismissed);
  void SetInternalAdsEnabled(bool enable);
  // Runs every full-screen ad from its start to its end. `display` starts the ad; it is empty when ads of this kind are
  // off.
  virtual bool DisplayAd(const engine::Function<bool()>& display, engine::Callback<> onStarted,
                         engine::Callback<> onFinished, engine::Callback<> onNoAd);

  std::shared_ptr<AdControl> adController;

 private:
  // The reward tier that is reported for a video that comes with the game.
  static constexpr const char* INTERNAL_RV_TIER = "InternalVideo";

  struct RewardedVideo;
  using RewardedVideoPtr = std::shared_ptr<RewardedVideo>;

  void HandleAdParamsReady();
  void InitializeAdsWithInternetCheck();
  void StopInternetTimerCheck();
  void StartLoadingScreen();
  void OnLoadingScreenExpired();
  void EndCycle();

  bool ShowVideoOfSomeTier(const RewardedVideoPtr& video);
  bool ShowInternalVideo(const RewardedVideoPtr& video);
  bool ShowVideo(const RewardedVideoPtr& video, const std::string& tier, const engine::Function<bool()>& display);
  void OnVideoStarted(const RewardedVideoPtr& video, const std::string& tier);
  void OnAdAwarded(int32_t code);
  void OnVideoFinished(const RewardedVideoPtr& video);
  void OnAdClick(const std::string& source, const std::string& net, const std::string& placement);
  void TryShowAdNotAvailableMessage(const engine::Callback<>& onNoAdShown);
  void ActivatePendingRewardedTiers();
  bool ActivatePendingRewardedTiersWhenInternetIsAvailable();

  void OnBannerAdReady();
  void OnCrashData(const std::string& value, const std::string& key);

  void CountAd();
  void RollDayOver();
  ZOREventParameters GetCurrentAdParameters(bool isInternal) const;
  void TryCacheKSXID();
  void AddKSXIDToCrashlytics(const std::string& argId);

  engine::Ref<ZORPlatformSchemeStrings> adParamsName;  // set in the scene
  std::shared_ptr<ZORAdParamsProvider> adParamsProvider;
  engine::CallbackList<> onAdParamsReadyCB;
  engine::CallbackList<> onTrackingPopupCompleteCB;
  engine::DateTime timeAtInitializeStart;
  bool initializedWithoutInternet = false;
  std::shared_ptr<ZORIntervalTimer> internetCheckIntervalTimer;
  int32_t loadingScreenMaxDurationSeconds = 7;
  int32_t minAdTimeAfterRV = 30;
  bool _demoAdsEnabled = false;

  AdType currentDisplayAdType = AdType::Interstitial;
  bool _isShowingAd = false;
  bool _isShowingUIManagerAd = false;
  bool requestNativeAdAfterAdParamsReady = false;
  bool _hasReceivedBannerAd = false;
  bool isInternalAdShowing = false;
  bool isShowingSponsorAd = false;
  bool isCustomHouseAdShowing = false;
  bool isRewardProcessing = false;
  engine::Callback<> onAdFinishedDisplaying;
  engine::Ref<ZORTimerBase> hideLoadingScreenTimer;
  engine::Ref<engine::SceneObject> adLoadingScreen;
  std::optional<ZORAdStatus> adStatus;

  engine::DateTime _lastDayAdsShown;
  engine::DateTime _lastTimeAdShown;
  engine::DateTime lastTimeRVRewarded;
  engine::DateTime lastTimeInterstitialSeen;
  uint32_t _adsShownInSession = 0;
  uint32_t _adsShownToday = 0;
  int32_t _adsShownLifetime = 0;
  uint32_t _gamesSinceLastAd = 0;
  int32_t _interstitialAdsShownLifetime = 0;
  int32_t _paidInterstitialAndRVAdsShownLifetime = 0;
  int32_t _rvsWatchedInCurrentGame = 0;

  RewardedVideoPtr videoInPlay;   // the video whose result isn't known yet
  bool hasRewardOutcome = false;  // true while the result of a video is handled
  std::shared_ptr<ZORRewardedAdEventHandler> rewardedAdEventHandler;
  engine::DateTime lastTimeRVRequested;
  std::string _lastRewardedAdNetwork;
  std::string _lastRewardedAdSource;
  int32_t _rvsWatchedInCurrentSession = 0;
  std::vector<std::string> activatedRewardedTiers;
  std::vector<std::string> pendingNoInternetRewardedTiers;

  std::string cachedKSXID;
  bool hasCachedKSXID = false;
  int32_t numKSXIDRetries = 0;
  engine::Ref<ZORTimerBase> ksxIDCacheTimer;
  std::optional<std::string> cachedAdControlVersion;
  std::optional<std::string> cachedAdControlGender;
  std::optional<std::string> cachedAdControlAge;
  int32_t lastReportedMediationType = -1;
};

}  // namespace ZOR
