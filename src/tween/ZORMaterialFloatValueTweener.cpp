#include "tween/ZORMaterialFloatValueTweener.h"

#include "engine/render/Material.h"

namespace ZOR {

void ZORMaterialFloatValueTweener::Write(engine::Material& target, float value,
                                         const engine::ShaderProperty& property) {
  target.SetFloat(property, value);
}

}  // namespace ZOR
