#pragma once

#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"

namespace ZOR {

// Something whose values follow the player to other devices.
class ZAVICloudSaveable {
 public:
  virtual ~ZAVICloudSaveable() = default;

  // Another device has saved since. The previous data is what this one last exchanged with the cloud; there may be
  // none. See ZORDataMergeReader.
  virtual void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) = 0;
  // For the maker's other edition of the game.
  virtual void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) = 0;
};

// Something that begins anew when another player signs in.
class ZAVICloudSaveableAccountResettable {
 public:
  virtual ~ZAVICloudSaveableAccountResettable() = default;

  virtual void ResetPlayerAccountData() = 0;
};

}  // namespace ZOR
