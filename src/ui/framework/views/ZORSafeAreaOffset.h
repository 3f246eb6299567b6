#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Component.h"
#include "ui/framework/views/ZORSafeAreaSides.h"

namespace ZOR {

class ZORLayout;

// Moves the edges of its rectangle out of the way of notches, rounded corners and bars of the system.
class ZORSafeAreaOffset : public engine::Component {
 public:
  using OffsetOptions = ZORSafeAreaSides;

  virtual void UpdateSafeArea(const ZORLayout& currentLayout);
  // Seen from the middle of the canvas.
  virtual engine::Rect GetSafeAreaRectInCanvasSpace() const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  OffsetOptions offsetOptions = OffsetOptions::None;
  OffsetOptions invertOffset = OffsetOptions::None;
  // Each edge moves only as far as it lies outside.
  bool useOverlapMode = false;

  glm::vec2 startOffsetMin{0.0f};
  glm::vec2 startOffsetMax{0.0f};
};

}  // namespace ZOR
