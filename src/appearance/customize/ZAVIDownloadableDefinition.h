#pragma once

#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZOREvent.h"

namespace ZOR {

// A background whose large picture must be downloaded before the background can be used.
class ZAVIDownloadableDefinition : public virtual ZAVIUpdatable {
 public:
  virtual bool needsMainAssetDownload() const = 0;
  virtual bool isDownloading() const = 0;
  virtual bool shouldShowTapToView() const = 0;       // true after a download, until the background was viewed
  virtual float downloadProgress() const = 0;         // from 0 to 1
  virtual ZOREvent<float>& onDownloadProgress() = 0;  // reports 1 at the end, even after a failure
  virtual void MarkAsViewed() = 0;
};

}  // namespace ZOR
