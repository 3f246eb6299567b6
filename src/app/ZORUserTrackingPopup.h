#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// The permission to track players across apps. Phones of this kind don't ask for it, so it never shows here.
class ZORUserTrackingPopup final : public engine::Object, public virtual ZAVISaveable {
 public:
  // Whoever hears that nothing shows goes on at once, without the callback.
  bool AttemptToShow(engine::Callback<> argOnDismissed, bool argShowPrePopup) { return false; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  bool hasShownPopup = false;
};

}  // namespace ZOR
