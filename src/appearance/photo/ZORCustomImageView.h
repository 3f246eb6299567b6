#pragma once

#include "engine/core/Callback.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/RawImage.h"

namespace ZOR {

// A photo that the player moves with one finger, and zooms with two fingers or the mouse wheel.
class ZORCustomImageView final : public engine::RawImage,
                                 public virtual engine::PointerDownHandler,
                                 public virtual engine::DragHandler {
 public:
  engine::Callback<> onDown;
  engine::Callback<glm::vec2> onPan;  // the movement as a fraction of the view's size
  engine::Callback<float> onScale;    // positive values enlarge the photo

  void OnPointerDown(engine::PointerEvent& event) override;
  void OnBeginDrag(engine::PointerEvent& event) override { onDown(); }
  void OnDrag(engine::PointerEvent& event) override;

 protected:
  void OnFrame() override;
};

}  // namespace ZOR
