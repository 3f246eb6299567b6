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

// A message that advertises some of the downloadable backgrounds.
struct ZORDynamicContentPromo {
  std::string promotionId;
  engine::DateTime minDate, maxDate;
  std::string popupTitle, popupBody, popupImageUrl;
  bool badgeSettings = false;
  std::vector<int32_t> targetBackgroundIds;

  // Returns false when the promotion has no id or no valid dates.
  bool Read(const engine::Json& promo);
};

// Downloads backgrounds that the maker publishes between two versions of the game. A server lists the backgrounds in a
// manifest, which is used from the next start on. Small pictures are downloaded at once, and a large picture when the
// player taps its background. Without the server's address in the remote parameters nothing is downloaded.
class ZORDynamicContentManager final : public ZORSingletonManagerBehaviour<ZORDynamicContentManager> {
 public:
  // False when the folder for downloads can't be created.
  static bool IsFeatureAvailable() { return instance() && instance()->hasFolder; }
  ZOREvent<> onNewItemsChanged;  // triggered when backgrounds become new, or stop being new
  bool hasNewBackgrounds() const { return !newBgIds.empty(); }

  // Null until the background's large picture is on the device.
  engine::Ref<ZORBackgroundDefinition> GetBackgroundForId(int32_t argId);
  void StartDownload(engine::Ref<ZAVIDownloadableDefinition> argItem);
  // Returns whether a message is shown.
  bool AttemptToShowDlcPromo();
  // Scrolls the picker to the new backgrounds, or marks their tab with a badge.
  void HandleCustomizationPageWillBeViewed(engine::Ref<ZORCustomizePickerController> picker, ZORCustomizationType type);
  // Deletes all downloaded files.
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
  std::string endpointSecretDigest;  // only a digest of the secret is saved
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
