#pragma once

#include "engine/core/Callback.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/RawImage.h"

namespace ZOR {

// A photo that one finger moves, and two fingers or the wheel of a mouse zoom.
class ZORCustomImageView final : public engine::RawImage,
                                 public virtual engine::PointerDownHandler,
                                 public virtual engine::DragHandler {
 public:
  engine::Callback<> onDown;
  engine::Callback<glm::vec2> onPan;  // by shares of its size
  engine::Callback<float> onScale;    // positive makes it larger

  void OnPointerDown(engine::PointerEvent& event) override;
  void OnBeginDrag(engine::PointerEvent& event) override { onDown(); }
  void OnDrag(engine::PointerEvent& event) override;

 protected:
  void OnFrame() override;
};

}  // namespace ZOR
