#pragma once

#include "tween/ZORColorTweener.h"

namespace engine {
class Material;
}  // namespace engine

namespace ZOR {

// Colours a material.
// This game doesn't use the class.
class ZORMaterialColorTweener final
    : public ZORTargetTweener<ZORMaterialColorTweener, ZORColorTweener, engine::Material> {
 public:
  using ZORTargetTweener::ZORTargetTweener;

 protected:
  void Write(engine::Material& target, engine::Color value) override;
};

}  // namespace ZOR
