#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"

namespace ZOR {

// A piece of land with all that stands on it, for one tile of a map. On the root of its template.
class ZORSagaMapPropsZone final : public engine::Component {
 private:
  friend class ZORSagaMapPropsPool;
  engine::Ref<ZORSagaMapPropsZone> original;
};

// Keeps the zones of a map that are out of view, to be used again. They go with the map.
class ZORSagaMapPropsPool {
 public:
  engine::Ref<ZORSagaMapPropsZone> Fetch(const engine::Ref<ZORSagaMapPropsZone>& original,
                                         const engine::Ref<engine::Transform>& parent);
  void Return(const engine::Ref<ZORSagaMapPropsZone>& zone);
  // How far the player sees to either side.
  void SetView(float halfWidth) { seenHalfWidth = halfWidth; }

 private:
  void PreparePictures(const ZORSagaMapPropsZone& zone) const;

  std::vector<engine::Ref<ZORSagaMapPropsZone>> waiting;
  float seenHalfWidth = 0.0f;
};

}  // namespace ZOR
