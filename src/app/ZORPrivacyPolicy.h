#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// A notice of how the game uses data, for those who played before there was one.
class ZORPrivacyPolicy : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual void OnFreshInstall() = 0;
  virtual bool ShouldShowPrivacyPolicyMessageBox() const = 0;
  virtual void ShowPrivacyPolicyMessageBox(engine::Callback<> argOnDismissed) = 0;
};

}  // namespace ZOR
