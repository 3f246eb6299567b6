#include "tween/ZORVertexColorTweener.h"

#include "engine/render/Mesh.h"

namespace ZOR {

void ZORVertexColorTweener::CleanupTweenForReuse() {
  ZORTargetTweener::CleanupTweenForReuse();
  target(nullptr);
}

void ZORVertexColorTweener::Write(engine::Mesh& target, engine::Color value) {
  target.colors().assign(target.vertices().size(), value);
}

}  // namespace ZOR
