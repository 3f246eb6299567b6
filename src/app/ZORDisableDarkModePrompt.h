#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Tells players who use dark mode by day, once, how to switch it off.
class ZORDisableDarkModePrompt final : public engine::Object, public virtual ZAVISaveable {
 public:
  bool AttemptShowDisableDarkModeMessageBox(bool argIsDarkModeAvailable, bool argHasShownDarkModePrompt,
                                            bool argIsDarkModeEnabled);
  void ShowDisableDarkModeMessageBox(engine::Callback<> onDismissed = nullptr);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  bool hasShownDisableDarkModePrompt = false;
};

}  // namespace ZOR
