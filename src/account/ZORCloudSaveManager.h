#pragma once

#include "account/CloudSaveType.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORLayout;

// Keeps the saved game in the cloud.
class ZORCloudSaveManager : public ZORSingletonManagerBehaviour<ZORCloudSaveManager> {
 public:
  static bool IsFeatureAvailable() { return false; }
  // The player comes from the other edition of the game.
  virtual bool IsPerformingFreeTransferMerge() const = 0;
  virtual void OnAppResume() = 0;
  virtual void OnFreshInstall() = 0;
  virtual void PostFirstUpdateAfterUIManagers() = 0;
  virtual void HandleScreenSizeChanged(const ZORLayout& layout) = 0;
  virtual void LoadFilesFromDisk() = 0;
  virtual void LoadLatestAndSaveToCloud(CloudSaveType argType) = 0;
  virtual void DeleteAllCachedAndSubmittedDataOnDisk() = 0;
};

}  // namespace ZOR
