#pragma once

#include <cstdint>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace ZOR {

enum class ResultsTrayOpenAnimType : int32_t { None = 0, Scroll = 1, Bounce = 2 };

// The panel of other games below the results.
class ZORCrossPromoResultScreenTray : public engine::Component {
 public:
  virtual void SetupCrossPromoTray() = 0;
  virtual bool IsResultScreenTrayReady() const = 0;
  virtual bool IsAttached() const = 0;
  virtual void AttachCrossPromoTray() = 0;
  virtual void DetachCrossPromoTray() = 0;
  virtual float GetResultsTrayHeight(bool argWithToolbarOffset) const = 0;
  virtual void UpdateTrayOpenedPosition(bool argIsAboveToolbar) = 0;
  virtual void OpenCrossPromoTray(bool argAnimateToggle) = 0;
  virtual void CloseCrossPromoTray(bool argAnimateToggle) = 0;
  virtual void UpdateCrossPromoTrayVisibility(bool argHasRoom) = 0;
  virtual void SetTrayOpenAnimTypeSelector(engine::Function<ResultsTrayOpenAnimType()> argSelector) = 0;
  virtual void SetCrossPromoTrayAutoScrolling(bool argIsScrolling) = 0;
};

}  // namespace ZOR
