#pragma once

#include "engine/render/Shader.h"
#include "tween/ZORColorTweener.h"

namespace engine {
class Material;
}  // namespace engine

namespace ZOR {

// Changes a colour property of a material, given by its name.
class ZORMaterialColorNamedTweener final
    : public ZORTargetTweener<ZORMaterialColorNamedTweener, ZORColorTweener, engine::Material, engine::ShaderProperty> {
 public:
  using ZORTargetTweener::ZORTargetTweener;

 protected:
  void Write(engine::Material& target, engine::Color value, const engine::ShaderProperty& property) override;
};

}  // namespace ZOR
