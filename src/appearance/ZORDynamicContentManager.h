#pragma once

#include <cstdint>

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZAVIDownloadableDefinition;
class ZORBackgroundDefinition;

// Looks that are fetched from the maker.
class ZORDynamicContentManager : public ZORSingletonManagerBehaviour<ZORDynamicContentManager> {
 public:
  // Missing unless its picture is here.
  virtual engine::Ref<ZORBackgroundDefinition> GetBackgroundForId(int32_t argId) = 0;
  virtual void StartDownload(engine::Ref<ZAVIDownloadableDefinition> argItem) = 0;
  virtual bool AttemptToShowDlcPromo() = 0;
};

}  // namespace ZOR
