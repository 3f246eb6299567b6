#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "foundation/ZORTimeVals.h"

namespace ZOR {

class ZAVIStorageReader;
class ZAVIStorageWriter;
class ZORIFeature;

// All features of the scene, in its order. The app root drives them after whatever has a row in its orders. They stand
// for themselves: one that fails to start or in a frame is logged, once, and the others go on.
class ZORFeatures {
 public:
  void Find();
  void DoFirstUpdate();
  void DoUpdate(ZORTimeVals timeVals);
  void SaveMyData(ZAVIStorageWriter& writer) const;
  void LoadMyData(ZAVIStorageReader& reader) const;
  // Resets the features that begin anew for another player.
  void ResetPlayerAccountData() const;

 private:
  struct Feature {
    engine::Ref<ZORIFeature> manager;
    bool isRunning = false;
    bool isFailing = false;
  };
  std::vector<Feature> features;
};

}  // namespace ZOR
