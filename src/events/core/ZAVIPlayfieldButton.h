#pragma once

#include <glm/vec2.hpp>

#include "engine/core/Ref.h"
#include "foundation/ZAVIUpdatable.h"

namespace engine {
class Camera;
}

namespace ZOR {

class ZORLayout;

// The button of an event on the table. The button usually stands on the toolbar, and moves down and up with the
// toolbar.
class ZAVIPlayfieldButton : public virtual ZAVIUpdatable {
 public:
  // A button whose event has nothing to offer stays hidden.
  virtual void SetButtonVisible(bool visible) = 0;
  virtual void SetButtonInteractable(bool interactable) = 0;
  virtual void OnToolbarToggled(bool isToolbarShowing) = 0;
  virtual float GetHeightAboveToolbar() const = 0;
  // Puts the button beside the shuffle button, at this height above the lower edge of the screen. A negative height
  // puts the button back on the toolbar.
  virtual void SetHeightOnTable(float height) = 0;
  virtual bool BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const = 0;
  virtual void HandleScreenSizeChanged(const ZORLayout& layout) = 0;
};

}  // namespace ZOR
