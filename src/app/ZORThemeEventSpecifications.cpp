#include "app/ZORThemeEventSpecifications.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORThemeEventSpecifications)

void ZORThemeEventSpecification::Fields(engine::FieldVisitor& fields) {
  fields("title", title);
  fields("startMonth", startMonth);
  fields("startDay", startDay);
  fields("endMonth", endMonth);
  fields("endDay", endDay);
  fields("backgroundCustomizationId", backgroundCustomizationId);
  fields("cardBackCustomizationId", cardBackCustomizationId);
  fields("messageBoxImage", messageBoxImage);
  fields("messageBoxTextKey", messageBoxTextKey);
  fields("messageBoxShowEventName", messageBoxShowEventName);
}

void ZORThemeEventSpecifications::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("themeEventSpecifications", themeEventSpecifications);
}

}  // namespace ZOR
