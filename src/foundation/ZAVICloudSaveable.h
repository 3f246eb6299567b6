#pragma once

#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"

namespace ZOR {

// Something whose values follow the player to other devices.
class ZAVICloudSaveable {
 public:
  virtual ~ZAVICloudSaveable() = default;

  // Merges what another device has saved in the cloud. `prevDataFromCloud` is what this device last exchanged with the
  // cloud, or null; see ZORDataMergeReader.
  virtual void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) = 0;
  // Writes the values that the maker's other edition of the game reads.
  virtual void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) = 0;
};

// Something that is reset when another player signs in.
class ZAVICloudSaveableAccountResettable {
 public:
  virtual ~ZAVICloudSaveableAccountResettable() = default;

  virtual void ResetPlayerAccountData() = 0;
};

}  // namespace ZOR
