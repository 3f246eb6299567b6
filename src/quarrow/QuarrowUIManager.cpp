#include "quarrow/QuarrowUIManager.h"

#include "engine/scene/Fields.h"
#include "quarrow/QuarrowLazyLoadingDefinitions.h"

namespace ZOR {

ENGINE_COMPONENT(QuarrowUIManager)

const ZORLazyLoadingDefinitions& QuarrowUIManager::prefabDefs() const {
  return *definitions;
}

void QuarrowUIManager::Fields(engine::FieldVisitor& fields) {
  ZAVUIManager::Fields(fields);
  fields("definitions", definitions);
}

}  // namespace ZOR
