#include "tween/ZORMaterialColorNamedTweener.h"

#include "engine/render/Material.h"

namespace ZOR {

void ZORMaterialColorNamedTweener::Write(engine::Material& target, engine::Color value,
                                         const engine::ShaderProperty& property) {
  target.SetColor(property, value);
}

}  // namespace ZOR
