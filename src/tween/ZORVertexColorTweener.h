#pragma once

#include "tween/ZORColorTweener.h"

namespace engine {
class Mesh;
}  // namespace engine

namespace ZOR {

// Gives all vertices of a mesh the same colour.
class ZORVertexColorTweener final : public ZORTargetTweener<ZORVertexColorTweener, ZORColorTweener, engine::Mesh> {
 public:
  using ZORTargetTweener::ZORTargetTweener;
  void CleanupTweenForReuse() override;

 protected:
  void Write(engine::Mesh& target, engine::Color value) override;
};

}  // namespace ZOR
