#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// Gives its object the position and size of another rectangle in every frame.
// This game doesn't use the class.
class ZORScrollArea final : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnFrame() override;

 private:
  engine::Ref<engine::RectTransform> targetRectTransform;
};

}  // namespace ZOR
