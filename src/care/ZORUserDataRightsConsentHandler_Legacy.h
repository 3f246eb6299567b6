#pragma once

#include "care/ZORUserDataRightsConsentHandler.h"

namespace ZOR {

// The gate as it was before, with longer texts: it knows the rules of Europe and of California, and all others get the
// latter. A scene that wants it gives it to the loading screen in place of the usual gate.
class ZORUserDataRightsConsentHandler_Legacy final : public ZORUserDataRightsConsentHandler {
 protected:
  const AllTexts& GetTexts() const override;
  UserDataRightsDesignation GetFlow() const override;
};

}  // namespace ZOR
