#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Canvas;
}

namespace ZOR {

// Asks new players for their consent before anything else happens.
class ZORUserDataRightsConsentHandler : public engine::Component {
 public:
  virtual bool ShouldShowUserDataRightsConsent() const = 0;
  // Opens the popup of the player's region.
  virtual void Init(engine::Ref<engine::Canvas> argCanvas, bool argIsTablet, engine::Callback<> argOnAccepted) = 0;
};

}  // namespace ZOR
