#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "foundation/ZORTimeVals.h"

namespace ZOR {

class ZAVIStorageReader;
class ZAVIStorageWriter;
class ZORIFeature;

// All features of the scene, in the scene's order. The app root updates them after all managers that have a row in its
// tables. When a feature fails, the failure is logged once and the other features go on.
class ZORFeatures {
 public:
  void Find();
  void DoFirstUpdate();
  void DoUpdate(ZORTimeVals timeVals);
  void SaveMyData(ZAVIStorageWriter& writer) const;
  void LoadMyData(ZAVIStorageReader& reader) const;
  // Resets those features that start again when another player signs in.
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
