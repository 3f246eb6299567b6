#pragma once

#include "care/ZORUserDataRightsConsentHandler.h"

namespace ZOR {

// An older version of the consent question with longer texts. It treats players outside Europe like players in
// California. To use it, set it in the loading screen instead of the usual handler.
// This game doesn't use the class.
class ZORUserDataRightsConsentHandler_Legacy final : public ZORUserDataRightsConsentHandler {
 protected:
  const AllTexts& GetTexts() const override;
  UserDataRightsDesignation GetFlow() const override;
};

}  // namespace ZOR
