#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// Keeps its rectangle over another one.
class ZORScrollArea final : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnFrame() override;

 private:
  engine::Ref<engine::RectTransform> targetRectTransform;
};

}  // namespace ZOR
