#include "quarrow/QuarrowLazyLoadingDefinitions.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(QuarrowLazyLoadingDefinitions)

void QuarrowLazyLoadingDefinitions::Fields(engine::FieldVisitor& fields) {
  ZORLazyLoadingDefinitions::Fields(fields);
  fields("playMenuPath", playMenuPath);
}

}  // namespace ZOR
