#pragma once

#include <glm/common.hpp>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/Ref.h"
#include "ui/framework/views/ZORLayout.h"

namespace ZOR {

// The largest size that a picture has in any layout for this kind of device. Used to load a picture once for both
// orientations.
template <class Elements>
glm::vec2 LargestOnDevice(const std::vector<engine::Ref<Elements>>& layouts, ZORLayoutDevices device,
                          glm::vec2 (Elements::*size)() const) {
  glm::vec2 largest(0.0f);
  for (const engine::Ref<Elements>& layout : layouts) {
    if (layout->layoutType().IsDeviceMatch(device)) largest = glm::max(largest, ((*layout).*size)());
  }
  return largest;
}

}  // namespace ZOR
