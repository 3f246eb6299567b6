#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "appearance/ZORCustomizationType.h"
#include "engine/core/DateTime.h"
#include "engine/core/Json.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZAVIDownloadableDefinition;
class ZAVRESTResponse;
class ZORBackgroundDefinition;
class ZORCustomizePickerController;
class ZORDynamicContentBackgroundDefinition;
class ZORWebImageCache;

// A box that points players at some of the downloadable tables.
struct ZORDynamicContentPromo {
  std::string promotionId;
  engine::DateTime minDate, maxDate;
  std::string popupTitle, popupBody, popupImageUrl;
  bool badgeSettings = false;
  std::vector<int32_t> targetBackgroundIds;

  // False for one without an id or with wrong dates.
  bool Read(const engine::Json& promo);
};

// Tables that the maker brings out between two editions of the game. A server lists them in a manifest, which is used
// from the next start on, so nothing changes while somebody plays. Small pictures are fetched then; a large one when a
// player taps its table. Remote parameters say where the server is: without them nobody is asked.
class ZORDynamicContentManager final : public ZORSingletonManagerBehaviour<ZORDynamicContentManager> {
 public:
  // Not where its folder can't be made: each download would fail.
  static bool IsFeatureAvailable() { return instance() && instance()->hasFolder; }
  ZOREvent<> onNewItemsChanged;  // there are tables that the player should look at, or none any more
  bool hasNewBackgrounds() const { return !newBgIds.empty(); }

  // Null until the table's large picture is on the device.
  engine::Ref<ZORBackgroundDefinition> GetBackgroundForId(int32_t argId);
  void StartDownload(engine::Ref<ZAVIDownloadableDefinition> argItem);
  // True when a box came up.
  bool AttemptToShowDlcPromo();
  // Leads players to the tables that are new.
  void HandleCustomizationPageWillBeViewed(engine::Ref<ZORCustomizePickerController> picker, ZORCustomizationType type);
  // Deletes everything that was downloaded.
  void DisableSystem();

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 protected:
  void OnWake() override;

 private:
  void OnAdParamsReady();
  void RequestManifest(const std::string& secret);
  void OnManifestReceived(const ZAVRESTResponse& response);
  void LoadLocalManifest();
  void PublishBackgrounds();
  bool CanShow(const ZORDynamicContentPromo& promo) const;
  void ShowPromo(const ZORDynamicContentPromo& promo);

  std::string endpointUrl;
  std::string endpointSecretDigest;  // the secret itself is never kept
  std::string lastManifestMd5;
  engine::DateTime lastManifestRefreshTime;
  std::string manifestAdParamId;
  std::shared_ptr<ZORWebImageCache> dlcImageCache;
  std::string localManifestFilepath;
  bool hasFolder = false;
  bool isManifestLoaded = false;
  std::vector<std::shared_ptr<ZORDynamicContentBackgroundDefinition>> dynamicBackgrounds;
  std::vector<int32_t> downloadedBgIds;
  std::vector<int32_t> newBgIds;
  std::vector<engine::Ref<ZAVIDownloadableDefinition>> downloadingItems;
  std::vector<ZORDynamicContentPromo> promos;
  std::vector<std::string> seenPromos;
  uint32_t numberOfInitiatedDownloads = 0;
};

}  // namespace ZOR
