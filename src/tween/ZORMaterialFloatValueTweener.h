#pragma once

#include "engine/render/Shader.h"
#include "tween/ZORValueTweener.h"

namespace engine {
class Material;
}  // namespace engine

namespace ZOR {

// Changes a number property of a material, given by its name.
// This game doesn't use the class.
class ZORMaterialFloatValueTweener final : public ZORTargetTweener<ZORMaterialFloatValueTweener, ZORValueTweener<float>,
                                                                   engine::Material, engine::ShaderProperty> {
 public:
  using ZORTargetTweener::ZORTargetTweener;

 protected:
  void Write(engine::Material& target, float value, const engine::ShaderProperty& property) override;
};

}  // namespace ZOR
