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

// How a request for an ad ended, for the events that tell of it.
struct ZORAdStatus {
  static constexpr const char* FILL = "Fill";
  static constexpr const char* NO_FILL = "NoFill";
  static constexpr const char* SUPPRESS = "Suppress";

  std::string status;
  std::string errorInfo;
  std::string errorMessage;
  ZOREventParameters adInfo;

  // Takes the place of parameters that have the same names.
  void ApplyToEventParameters(ZOREventParameters& argParameters) const;
};

// Remote parameters and ads. A game without ads is the usual case here: each request for one then ends at once in its
// last callback, so that whoever waits goes on. One class in several files: each section below names its own.
class ZORAdManager : public ZORSingletonManagerBehaviour<ZORAdManager> {
 public:
  // --- Remote parameters, set-up: ZORAdManager.cpp ---

  // The default counts for what isn't set, until the parameters have arrived, and where there is no ad manager.
  static int32_t GetAdParamInt(const std::string& key, int32_t defaultValue);
  static std::string GetAdParamString(const std::string& key, const std::string& defaultValue);
  static bool GetAdParamBool(const std::string& key, bool defaultValue);
  static std::vector<std::string> GetAdParamArray(const std::string& key);
  static bool adParamsReceived();
  // Runs it once: now when the parameters are here, else when they arrive. Registered twice, it still runs once.
  static void RegisterOnAdParamsReadyCB(engine::Callback<> argCallback);

  // Does nothing the second time, unless new parameters are wanted.
  void InitializeAds(bool forceNewAdParams);
  std::string GetAdParamsFileName() const;

  virtual bool AreAdsEnabled(bool checkNullAdController) const;
  bool AreAdsEnabled() const { return AreAdsEnabled(true); }
  virtual bool AreInterstitialAdsEnabled() const { return AreAdsEnabled(); }
  virtual bool AreRewardedVideoAdsEnabled() const { return AreAdsEnabled(); }
  virtual bool AreBannerAdsEnabled() const { return AreAdsEnabled(); }
  virtual bool RequireInternetForRewardedHouseAds() const { return true; }

  void DoFirstUpdate() override;

  // --- Interstitials: ZORAdManager_Display.cpp ---

  // Shows one. The first two callbacks run when it starts and when it is gone, the third when none is shown. The
  // function tells how many seconds should lie between two ads. True when an ad started.
  bool DisplayAd(engine::Callback<> onStarted = nullptr, engine::Callback<> onFinished = nullptr,
                 engine::Callback<> onNoAd = nullptr, engine::Function<int32_t()> timeBetweenAds = nullptr);
  // Not right after a rewarded video.
  bool ShouldShowInterstitial();
  int64_t SecondsSinceLastReward() const;
  int64_t SecondsSinceLastInterstitial() const;

  bool isShowingAd() const { return _isShowingAd; }
  // The ad is a view of the game, not the library's.
  bool isShowingUIManagerAd() const { return _isShowingUIManagerAd; }
  bool IsRetryAfterPriorIncompleteAd() const;
  bool IsAdDisplayOrRewardProcessing() const;
  // Touches are for the ad.
  bool ShouldIgnoreInputBelowAd() const;
  // A touch that reaches the game ends an ad that the library never ended.
  void OnTouchCheckCancelAdShowing();
  virtual void OnAdNoLongerShowing();
  // The screen that waits for an ad makes room for it.
  void StopLoadingScreen();

  // Asks the library for an ad, but not before the remote parameters have arrived.
  void RequestNativeAd();
  std::unique_ptr<NativeAd> RetrieveNativeAd();  // none when none is ready
  void NativeAdClick();
  void DismissNativeAD();
  void NativeAdPrivacyClick();

  // Why the last deal had an ad or none, for the event that tells of the deal.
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

  // An offer: the player watches a video and is rewarded. Without ads it is a gift, which comes in the next frame.
  struct RewardedVideoRequest {
    engine::Callback<> onAdShowStarted;
    engine::Callback<> onAdRewarded;
    engine::Callback<> onAdSkipped;  // without one, a message tells why there is no reward
    engine::Callback<> onNoAdShown;  // without one, a message tells of it
    std::optional<ZORRewardedAdEventParams> adEventParams;
    bool allowHouseAdFallback = true;  // the library's own video, where no network has one
    std::string tierName;              // empty for any
  };
  //   ads->DisplayRewardedVideo({.onAdRewarded = {this, &X::GivePieces}, .adEventParams = {{"results", "pieces", 3}}});
  //
  // True when a video is showing; then onAdRewarded, onAdSkipped or onNoAdShown follows. False when there is none; then
  // onNoAdShown runs. No callback runs while videos are switched off, offline (a message tells) or after a double tap.
  bool DisplayRewardedVideo(RewardedVideoRequest argRequest);
  bool IsIncentivizedAdAvailable() const;
  // A video of any kind, for callers that give nothing for it.
  bool DisplayedIncentivizedAd(engine::Callback<> onStarted = nullptr, engine::Callback<> onFinished = nullptr,
                               engine::Callback<> onNoAd = nullptr);
  virtual bool AreInternalRewardedVideosEnabled() const { return true; }
  void SetAdEventHandler(std::shared_ptr<ZORRewardedAdEventHandler> handler) {
    rewardedAdEventHandler = std::move(handler);
  }
  // For callers that go on after the message.
  void ShowAdNotAvailableMessage(engine::Callback<> onConfirm = nullptr);
  void ShowNoSkippingAdMessage(engine::Callback<> onConfirm = nullptr);

  // Has the library load a video for each kind of reward that it names.
  void ActivateRewardedAds();
  // False without the internet; the tier then waits for it.
  bool ActivateRewardedAdTier(const std::string& tierName);

  // Of the latest video; "InternalVideo" for the library's own.
  const std::string& lastRewardedAdNetwork();
  const std::string& lastRewardedAdSource();
  int32_t rvsWatchedInCurrentSession() const { return _rvsWatchedInCurrentSession; }
  void rvsWatchedInCurrentSession(int32_t count) { _rvsWatchedInCurrentSession = count; }

  // --- Banners, and what the library reports of every ad: ZORAdManager_Banners.cpp ---

  using BannerAdPosition = ZORAdManagerBannerAdPosition;
  void ShowBannerAd(BannerAdPosition position);
  void DismissBannerAd();
  // The library has sent one since the last dismissal.
  bool hasReceivedBannerAd() const { return _hasReceivedBannerAd; }
  ZOREvent<> onBannerAdReady;
  // In points, of which an inch has 160.
  static int32_t GetBannerAdHeight();
  // What analytics hear of the latest ads; the second ones also name the last networks.
  ZOREventParameters GetLastAdFlurryParams();
  ZOREventParameters GetLastAdTreasureParams();

  // --- What the library knows of the player: ZORAdManager_Identity.cpp ---

  // An address that may not be asked for is forgotten instead.
  void SetUserEmail(std::string_view email);
  static void DeleteUserEmail();
  // Only where players have that choice.
  void SetCCPAOptOutStatus(bool optedOut);
  void EnableDemographicAds(bool enable);
  bool demoAdsEnabled() const { return _demoAdsEnabled; }  // the player allows questions about age and gender
  void SetAdAudioEnabled(bool enabled);
  // The player's id across the maker's apps. When it is empty, onKSXIDCached tells it later, or an empty one after a
  // while.
  const std::string& GetKSXID();
  engine::CallbackList<const std::string&> onKSXIDCached;
  static void SetUASource(const std::string& source);

  // The question of some phones, whether apps may track their player. This kind has none, so nothing shows and nobody
  // answers. A callback runs once, after the answer.
  void ShowTrackingPopup() {}
  void RegisterOnTrackingPopupCompleteCB(engine::Callback<> callback);
  void OnTrackingPopupComplete();  // from any thread

  // What the player has told the library; empty until then.
  const std::string& GetDemographicGender();
  const std::string& GetDemographicAgeRange();
  // Answers to the game's own questions. The library takes none from outside.
  virtual void SetDemographicGender(const std::string& answer) {}
  virtual void SetDemographicAgeRange(const std::string& answer) {}

  // For support and analytics; empty without a library.
  const std::string& GetAdControlVersion();
  std::string GetLastAdNets() const;
  std::string GetCachedAdInfo() const;
  int32_t GetMediationType();
  // All that support asks for first.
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
  // A game with ads of its own shows one here where the library has none, and calls back when it is gone.
  virtual bool CanShowCustomHouseAd() const { return false; }
  virtual void ShowCustomHouseAd(engine::Callback<> onAdDismissed);
  void SetInternalAdsEnabled(bool enable);
  // The cycle of every full-screen ad. Without a way to display one, ads of that kind are off.
  virtual bool DisplayAd(const engine::Function<bool()>& display, engine::Callback<> onStarted,
                         engine::Callback<> onFinished, engine::Callback<> onNoAd);

  std::shared_ptr<AdControl> adController;

 private:
  // What the library's own video counts as.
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

  RewardedVideoPtr videoInPlay;   // the library has yet to tell how it went
  bool hasRewardOutcome = false;  // while its reward is being given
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
