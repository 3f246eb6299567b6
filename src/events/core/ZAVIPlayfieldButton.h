#pragma once

#include <glm/vec2.hpp>

#include "engine/core/Ref.h"
#include "foundation/ZAVIUpdatable.h"

namespace engine {
class Camera;
}

namespace ZOR {

class ZORLayout;

// The button of an event that stands on the toolbar and goes down and up with it.
class ZAVIPlayfieldButton : public virtual ZAVIUpdatable {
 public:
  // Shows only while the event has something to offer.
  virtual void SetButtonVisible(bool visible) = 0;
  virtual void SetButtonInteractable(bool interactable) = 0;
  virtual void OnToolbarToggled(bool isToolbarShowing) = 0;
  virtual float GetHeightAboveToolbar() const = 0;
  // Beside the board's own button, from the lower edge of the screen; negative for its usual place.
  virtual void SetHeightOnTable(float height) = 0;
  virtual bool BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const = 0;
  virtual void HandleScreenSizeChanged(const ZORLayout& layout) = 0;
};

}  // namespace ZOR
