#pragma once

#include <memory>
#include <string>

#include "appearance/customize/ZAVIDownloadableDefinition.h"
#include "cards/playfield/ZORBackgroundDefinition.h"

namespace engine {
class HttpTransfer;
class Json;
}  // namespace engine

namespace ZOR {

class ZORWebImageCache;

// A downloadable background. Players can choose it when its small picture is on the device, and use it when the large
// picture is there, too.
class ZORDynamicContentBackgroundDefinition final : public ZORBackgroundDefinition, public ZAVIDownloadableDefinition {
 public:
  // Null when the manifest's entry is invalid.
  static std::shared_ptr<ZORDynamicContentBackgroundDefinition> CreateFromJson(const engine::Json& background,
                                                                               std::shared_ptr<ZORWebImageCache> cache);

  void DownloadMainAsset();

  using ZORBackgroundDefinition::IsActive;
  bool IsActive() const override;
  ZORAsset<engine::Texture> LoadDefaultAsset() override;
  ZORAsset<engine::Texture> LoadAsset(const std::string& argAssetName) override;

  bool needsMainAssetDownload() const override;
  bool isDownloading() const override { return _isDownloading; }
  bool shouldShowTapToView() const override { return _shouldShowTapToView; }
  float downloadProgress() const override { return lastUpdateDownloadProgress; }
  ZOREvent<float>& onDownloadProgress() override { return _onDownloadProgress; }
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void MarkAsViewed() override { _shouldShowTapToView = false; }

 private:
  void OnMainAssetDownloaded(const std::string& address, bool isThere);

  std::shared_ptr<ZORWebImageCache> imageCache;
  std::shared_ptr<const engine::HttpTransfer> downloader;
  ZOREvent<float> _onDownloadProgress;
  bool _isDownloading = false;
  bool _shouldShowTapToView = false;
  float secondsSinceDownloadStarted = 0.0f;
  float lastUpdateDownloadProgress = 0.0f;
};

}  // namespace ZOR
