#include "engine/ui/TouchArea.h"

namespace engine {

ENGINE_COMPONENT(TouchArea)

}  // namespace engine
