#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Shows a notice about the use of data, once, to players who installed the game before it had such a notice.
class ZORPrivacyPolicy : public engine::Object, public virtual ZAVISaveable {
 public:
  void OnFreshInstall() { hasShown = true; }
  bool ShouldShowPrivacyPolicyMessageBox() const { return !hasShown; }
  void ShowPrivacyPolicyMessageBox(engine::Callback<> argOnDismissed);

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  bool hasShown = false;
};

}  // namespace ZOR
