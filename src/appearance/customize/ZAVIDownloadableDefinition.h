#pragma once

#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZOREvent.h"

namespace ZOR {

// A look whose full-size picture is downloaded before it can be used.
class ZAVIDownloadableDefinition : public virtual ZAVIUpdatable {
 public:
  virtual bool needsMainAssetDownload() const = 0;
  virtual bool isDownloading() const = 0;
  virtual bool shouldShowTapToView() const = 0;       // it has just arrived
  virtual float downloadProgress() const = 0;         // 0 to 1
  virtual ZOREvent<float>& onDownloadProgress() = 0;  // the same as it grows; 1 also after a failure
  virtual void MarkAsViewed() = 0;
};

}  // namespace ZOR
