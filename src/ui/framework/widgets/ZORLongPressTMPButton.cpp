#include "ui/framework/widgets/ZORLongPressTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORLongPressTMPButton)

bool ZORLongPressTMPButton::EndsHold(const engine::PointerEvent& exit) const {
  return exit.delta != glm::vec2(0.0f);
}

}  // namespace ZOR
