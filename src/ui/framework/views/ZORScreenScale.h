#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// Scales a piece of the interface by the kind of screen that it is on.
class ZORScreenScale final : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override { OnFrame(); }
  void OnFrame() override;

 private:
  float tablet = 1.0f;
  float wide = 1.0f;  // where the window is at least 1.6 times as wide as high
};

}  // namespace ZOR
