#include "quarrow/QuarrowGoal.h"

#include "engine/assets/DefinitionType.h"

namespace ZOR {

ENGINE_DEFINITION(QuarrowGoal)

}  // namespace ZOR
