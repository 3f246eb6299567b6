#include "engine/ui/PointerTrigger.h"

namespace engine {

ENGINE_COMPONENT(PointerTrigger)

}  // namespace engine
