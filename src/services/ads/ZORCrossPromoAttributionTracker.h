#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "foundation/ZAVISaveable.h"
#include "foundation/ZORTimeVals.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// Looks five minutes after players have seen or tapped another game whether they have installed it.
class ZORCrossPromoAttributionTracker final : public virtual ZAVISaveable {
 public:
  // Of a game that isn't there yet. The same check begins anew.
  void QueueInstallCheck(const std::string& eventOrigin, const std::string& eventToSend,
                         const std::string& androidBundleId, const std::string& analyticsAppName);
  void CheckForInstalls(ZORTimeVals timeVals);

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  struct InstallCheck {
    std::string eventOrigin;
    std::string eventToSend;
    std::string androidBundleId;
    int64_t eventTimeStamp = 0;  // milliseconds since 1970
    std::string analyticsAppName;

    void Fields(engine::FieldVisitor& fields);
    bool IsSameAs(const InstallCheck& other) const;
  };
  struct InstallCheckList {
    std::vector<InstallCheck> items;

    void Fields(engine::FieldVisitor& fields);
  };

  InstallCheckList installCheckList;
  float checkInstallTimer = 0.0f;
};

}  // namespace ZOR
