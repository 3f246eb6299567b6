#include "tween/ZORMaterialColorTweener.h"

#include "engine/render/Material.h"

namespace ZOR {

void ZORMaterialColorTweener::Write(engine::Material& target, engine::Color value) {
  target.color(value);
}

}  // namespace ZOR
