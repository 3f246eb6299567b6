#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"

namespace ZOR {

// A piece of scenery for one tile of a map. This component stands on the root of the template.
class ZORSagaMapPropsZone final : public engine::Component {
 private:
  friend class ZORSagaMapPropsPool;
  engine::Ref<ZORSagaMapPropsZone> original;
};

// Keeps pieces of scenery that have left the screen, so that other tiles of the map can use them again.
class ZORSagaMapPropsPool {
 public:
  engine::Ref<ZORSagaMapPropsZone> Fetch(const engine::Ref<ZORSagaMapPropsZone>& original,
                                         const engine::Ref<engine::Transform>& parent);
  void Return(const engine::Ref<ZORSagaMapPropsZone>& zone);
  // How far the screen reaches to either side of the map's middle.
  void SetView(float halfWidth) { seenHalfWidth = halfWidth; }

 private:
  void PreparePictures(const ZORSagaMapPropsZone& zone) const;

  std::vector<engine::Ref<ZORSagaMapPropsZone>> waiting;
  float seenHalfWidth = 0.0f;
};

}  // namespace ZOR
