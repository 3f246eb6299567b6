#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORLazyLoadingDefinitions)

void ZORLazyLoadingDefinitions::Fields(engine::FieldVisitor& fields) {
  Definition::Fields(fields);
#define TEMPLATE(name) fields(#name, name);
#define TEMPLATE_LIST(name) fields(#name, name);
#include "ui/framework/views/LazyLoadingDefinitions.inc"
}

}  // namespace ZOR
