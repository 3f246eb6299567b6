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

// Shows the maker's other games: in the tray of the toolbar, with the results, and in a prompt. A document on the
// maker's server says which; its address is a remote parameter. The latest one is kept, so that its prompts can come
// with the next start, while trays fill as soon as the server has answered.
//
// Places for games have tags. Each tag has one game at a time, and buttons show that of their tag.
class ZORCrossPromoManager final : public ZORSingletonManagerBehaviour<ZORCrossPromoManager> {
 public:
  ZOREvent<const std::string&> CrossPromoAdReady;  // another game has that place
  ZOREvent<> CrossPromoImagesCachedEvent;          // all places have their game, or none

  // --- The document: ZORCrossPromoManager.cpp ---

  bool cpxBurstConfigured() const { return _cpxBurstConfigured; }
  bool ShouldUseKSXTray() const { return _cachedUseCPXForTray; }

  // --- Places: ZORCrossPromoManager_Spots.cpp ---

  struct Promo {
    std::shared_ptr<const ZORCrossPromoSpotData> data;
    std::shared_ptr<engine::Texture> image;
  };
  // Null while the place has none.
  const Promo* GetPromo(const std::string& argTag) const;
  bool IsCrossPromoAdReady(const std::string& argTag) const { return GetPromo(argTag); }
  // The next game in turn, for the place with that tag.
  void ReloadCrossPromoAd(const std::string& argTag);

  // The document may have a new order for each opening. It then begins at its first game again.
  void OnTrayWillOpen(bool isForResultsScreen);
  bool ShouldTrayResetScrollPositionOnOpen(bool isForResultsScreen) const;
  int32_t GetNumberOfHighPriorityPromos() const { return numHighPriorityPromos; }
  // Call these when players see a tray. The second one also reports how the tray came in.
  void TrayOpenImpression();
  void ResultsTrayOpenImpression(std::string_view openAnimation);
  void CrossPromoSpotImpression(const std::string& argTag);
  void CrossPromoAdClick(const std::string& argTag);

  // Checks later whether a promotion has led to an install. It comes from a prompt, a place or the play menu.
  template <class AnyPromo>
  void TrackCrossPromoAttribution(const std::string& origin, const std::string& event, const AnyPromo& promo) {
    if (attributionTracker) attributionTracker->QueueInstallCheck(origin, event, promo);
  }

  bool ShouldBadgeCrossPromoTray() const;
  void ClearCrossPromoBadge();
  // For links that stand in assets.
  static void TryPopulateAndSendHardcodedKSXLink(std::string argUrl);

  bool useAlternateResultScreenUIForCrossPromoTray() const { return _useAlternateResultScreenUIForCrossPromoTray; }
  float resultsScreenTrayMinAspectRatioPhone() const { return _resultsScreenTrayMinAspectRatioPhone; }

  // --- Prompts: ZORCrossPromoManager_GetX.cpp ---

  // Each one once, in its days, while the player hasn't that game.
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
  // One of the two kinds of trays.
  struct Tray {
    SpotList promos;  // what the player hasn't got, then the rest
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
  std::vector<std::string> crossPromoAdTags;  // in the order in which they get their games
  bool resultsScreenTrayEnabled = false;      // else the results have one button, where they take turns
  bool midSessionTrayVariationSupported = false;
  bool shouldTrackCrossPromoInstalls = false;
  bool _useAlternateResultScreenUIForCrossPromoTray = false;
  float _resultsScreenTrayMinAspectRatioPhone = 1.75f;

  // Remote parameters. Those of the last run hold until new ones arrive.
  std::string _cachedEndpointUrl;
  bool _cachedUseCPXForTray = false;
  bool _cachedAnimatedPromosEnabled = false;  // for other editions of the game: this one shows still pictures
  bool regionalAppTitleEnabled = true;

  bool receivedAdParams = false;
  bool receivedAdvertisingId = false;
  engine::DateTime lastAttemptedSync;
  engine::DateTime lastSuccessfulSync;
  std::string cpxConfigFilepath;
  std::string ksCrossPromoConfigMD5;
  std::string validationId;  // of the document that was read last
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
  std::vector<std::string> seenGetXOrdered;  // the oldest first
};

}  // namespace ZOR
