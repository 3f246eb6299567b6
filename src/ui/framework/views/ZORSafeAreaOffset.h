#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Component.h"
#include "ui/framework/views/ZORSafeAreaSides.h"

namespace ZOR {

class ZORLayout;

// Moves the edges of its rectangle inwards, away from notches, rounded corners and the system's bars.
class ZORSafeAreaOffset : public engine::Component {
 public:
  using OffsetOptions = ZORSafeAreaSides;

  virtual void UpdateSafeArea(const ZORLayout& currentLayout);
  // Measured from the middle of the canvas.
  virtual engine::Rect GetSafeAreaRectInCanvasSpace() const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  OffsetOptions offsetOptions = OffsetOptions::None;
  OffsetOptions invertOffset = OffsetOptions::None;
  // When true, an edge moves only as far as it lies outside the safe area.
  bool useOverlapMode = false;

  glm::vec2 startOffsetMin{0.0f};
  glm::vec2 startOffsetMax{0.0f};
};

}  // namespace ZOR
