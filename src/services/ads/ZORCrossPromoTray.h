#pragma once

#include <glm/vec2.hpp>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "foundation/ZORTimeVals.h"

namespace engine {
class RectTransform;
}

namespace ZOR {

// The panel of other games that slides out from behind the toolbar.
class ZORCrossPromoTray : public engine::Component {
 public:
  virtual void Init(const engine::Callback<>& closeAll) = 0;
  virtual void ToggleCrossPromoTray(float seconds) = 0;
  virtual void ForceCrossPromoTrayClosed() = 0;
  virtual void SetTrayOpenPosition(float x, float y) = 0;
  virtual bool IsTrayOpen() const = 0;  // or moving
  virtual bool IsTrayClosed() const = 0;
  virtual bool IsCrossPromoTrayReady() const = 0;
  virtual engine::Ref<engine::RectTransform> GetBlockingUIRectTransform() const = 0;
  virtual glm::vec2 GetTrayImageIconSize() const = 0;
  virtual void DoUpdate(ZORTimeVals timeVals) = 0;
};

}  // namespace ZOR
