#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/DateTime.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/ads/ZORCrossPromoAttributionTracker.h"
#include "services/ads/ZORCrossPromoData.h"
#include "services/network/AnalyticsServices.h"

namespace engine {
class Json;
class Texture;
}  // namespace engine

namespace ZOR {

class ZAVRESTResponse;
class ZORWebImageCache;

// Recommends the maker's other games: in a tray at the toolbar, with the results, and in a prompt. A document from the
// maker's server lists them; its address is a remote parameter.
//
// Each button for another game has a tag, and the manager assigns a game to each tag.
class ZORCrossPromoManager final : public ZORSingletonManagerBehaviour<ZORCrossPromoManager> {
 public:
  ZOREvent<const std::string&> CrossPromoAdReady;  // a game was chosen for the button with this tag
  ZOREvent<> CrossPromoImagesCachedEvent;          // games were chosen anew for all buttons

  // --- The document: ZORCrossPromoManager.cpp ---

  bool cpxBurstConfigured() const { return _cpxBurstConfigured; }
  bool ShouldUseKSXTray() const { return _cachedUseCPXForTray; }

  // --- Places: ZORCrossPromoManager_Spots.cpp ---

  struct Promo {
    std::shared_ptr<const ZORCrossPromoSpotData> data;
    std::shared_ptr<engine::Texture> image;
  };
  // Returns the game that the button with this tag shows, or null.
  const Promo* GetPromo(const std::string& argTag) const;
  bool IsCrossPromoAdReady(const std::string& argTag) const { return GetPromo(argTag); }
  // Chooses the next game for the button with this tag.
  void ReloadCrossPromoAd(const std::string& argTag);

  // The server can send several orders for the games of a tray. Each time the tray opens, the next order is used, and
  // the tray begins at the first game.
  void OnTrayWillOpen(bool isForResultsScreen);
  bool ShouldTrayResetScrollPositionOnOpen(bool isForResultsScreen) const;
  int32_t GetNumberOfHighPriorityPromos() const { return numHighPriorityPromos; }
  // Call these when the player sees a tray or a game in it. openAnimation is reported to analytics.
  void TrayOpenImpression();
  void ResultsTrayOpenImpression(std::string_view openAnimation);
  void CrossPromoSpotImpression(const std::string& argTag);
  void CrossPromoAdClick(const std::string& argTag);

  // Plans a check whether the player installs a game after seeing or tapping its promotion.
  template <class AnyPromo>
  void TrackCrossPromoAttribution(const std::string& origin, const std::string& event, const AnyPromo& promo) {
    if (attributionTracker) attributionTracker->QueueInstallCheck(origin, event, promo);
  }

  bool ShouldBadgeCrossPromoTray() const;
  void ClearCrossPromoBadge();
  // Requests a link that is written in the assets, after replacing its placeholders.
  static void TryPopulateAndSendHardcodedKSXLink(std::string argUrl);

  bool useAlternateResultScreenUIForCrossPromoTray() const { return _useAlternateResultScreenUIForCrossPromoTray; }
  float resultsScreenTrayMinAspectRatioPhone() const { return _resultsScreenTrayMinAspectRatioPhone; }

  // --- Prompts: ZORCrossPromoManager_GetX.cpp ---

  // Recommends another game if a prompt is due on this date. Each prompt is shown once, and only if the player doesn't
  // have the game.
  bool DisplayGetXPromotionForDate(engine::DateTime argDate);

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnPause(bool isPaused) override;

 private:
  using SpotList = std::vector<std::shared_ptr<const ZORCrossPromoSpotData>>;
  // The games of the toolbar's tray or of the results' tray.
  struct Tray {
    SpotList promos;  // games that aren't installed come first
    std::vector<std::vector<int32_t>> promotionOrderings;
    size_t nextOrdering = 0;
    std::string ksxPromotionOrderTracker;
  };

  void HandleAdParamsReady();
  void HandleAdvertisingIDReady();
  void DownloadCacheNextCpxConfig();
  std::string ReplaceEndpointQueryParameters() const;
  void OnConfigReceived(const ZAVRESTResponse& response);
  bool StoreConfig(const std::string& content);
  bool ReadConfig(engine::Json& config);
  void ForgetConfig();
  SpotList ReadPromotions(const engine::Json& section, Tray& tray) const;
  void LoadTrays();
  void ParseActiveGetXFromConfig(const engine::Json& config);
  void AttemptToRecordConfiguredBurstsForLoadingScreenCPX() const;
  std::vector<ZORCrossPromoGetXData> ReadOffers(const engine::Json& config) const;
  std::shared_ptr<engine::Texture> LoadImage(const std::string& url) const;

  void ReassignAllKsxAdTags();
  void AssignKsxAdForTag(const std::string& tag);
  bool TryAssign(const std::string& tag, const std::shared_ptr<const ZORCrossPromoSpotData>& data);
  bool IsAssigned(const ZORCrossPromoSpotData& data) const;
  Tray& TrayOf(bool isForResultsScreen) { return isForResultsScreen ? resultsTray : toolbarTray; }
  const Tray& TrayOf(bool isForResultsScreen) const { return isForResultsScreen ? resultsTray : toolbarTray; }
  bool UsesOrderings(const Tray& tray) const;
  void SendOrderTracker(bool isForResultsScreen) const;
  ZOREventParameters GetCrossPromoTrayAnalyticParameters(bool isForResultsScreen) const;

  bool ShouldGetXPromoBeDisplayed(const ZORCrossPromoGetXData& offer, engine::DateTime date) const;
  bool DisplayGetXPromo(const ZORCrossPromoGetXData& offer);
  void OnGetXAccepted(const ZORCrossPromoGetXData& offer);

  // Set in the scene.
  std::vector<std::string> crossPromoAdTags;  // one for each button; games are chosen in this order
  bool resultsScreenTrayEnabled = false;  // otherwise the results have a single button, on which the games take turns
  bool midSessionTrayVariationSupported = false;
  bool shouldTrackCrossPromoInstalls = false;
  bool _useAlternateResultScreenUIForCrossPromoTray = false;
  float _resultsScreenTrayMinAspectRatioPhone = 1.75f;

  // Remote parameters. The values of the last run are used until new ones arrive.
  std::string _cachedEndpointUrl;
  bool _cachedUseCPXForTray = false;
  bool _cachedAnimatedPromosEnabled = false;  // saved only for other editions of the game
  bool regionalAppTitleEnabled = true;

  bool receivedAdParams = false;
  bool receivedAdvertisingId = false;
  engine::DateTime lastAttemptedSync;
  engine::DateTime lastSuccessfulSync;
  std::string cpxConfigFilepath;
  std::string ksCrossPromoConfigMD5;
  std::string validationId;  // id of the latest configuration from the server
  std::shared_ptr<ZORWebImageCache> crossPromoImageCache;

  std::map<std::string, Promo, std::less<>> assignedPromos;
  Tray toolbarTray;
  Tray resultsTray;
  int32_t numHighPriorityPromos = 0;
  std::string ksxTrayOpenTracker;
  std::string currentTrayBadgeId;
  std::string lastUsedTrayBadgeId;
  std::string lastResultsId;
  int32_t currentResultPromoIndex = 0;
  bool clickActionLock = false;
  std::unique_ptr<ZORCrossPromoAttributionTracker> attributionTracker;

  bool _cpxBurstConfigured = false;
  std::vector<ZORCrossPromoGetXData> activeGetX;
  std::vector<std::string> seenGetXOrdered;  // sorted by time, the oldest first
};

}  // namespace ZOR
