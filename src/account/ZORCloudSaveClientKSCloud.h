#pragma once

#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace ZOR {

// Saves to the maker's own cloud.
class ZORCloudSaveClientKSCloud : public engine::Object {
 public:
  static bool IsFeatureAvailable() { return false; }
  static engine::Ref<ZORCloudSaveClientKSCloud> instance() { return nullptr; }
  virtual bool isPerformingMerge() const = 0;
  // Brings what other devices have saved.
  virtual void LoadLatestCloud() = 0;
  virtual bool AttemptToShowCloudSaveNewFeaturePopup() = 0;
  virtual bool AttemptToShowCloudSaveAfterGamePopup() = 0;
};

}  // namespace ZOR
