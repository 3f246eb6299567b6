#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// Makes its object larger or smaller on tablets and in wide windows.
class ZORScreenScale final : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override { OnFrame(); }
  void OnFrame() override;

 private:
  float tablet = 1.0f;
  float wide = 1.0f;  // for windows that are at least 1.6 times as wide as high
};

}  // namespace ZOR
