#include "ui/framework/views/ZORCanvasPair.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCanvasScaler)

}  // namespace ZOR
