#pragma once

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

class ZORThemeEventSpecifications;

// Offers the look of a season.
class ZORThemeEvents : public engine::Object,
                       public virtual ZAVISaveable,
                       public virtual ZAVICloudSaveable,
                       public virtual ZAVICloudSaveableAccountResettable {
 public:
  virtual void themeEventSpecs(engine::Ref<ZORThemeEventSpecifications> specs) = 0;
  virtual bool inGameNotificationsEnabled() const = 0;
  virtual bool AttemptToShowThemeEventMessageBox() = 0;
};

}  // namespace ZOR
