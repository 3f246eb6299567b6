#include "events/royalgarden/ZORRoyalGardenResultsDisplay.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace ZOR {

ENGINE_COMPONENT(ZORRoyalGardenResultsDisplay)

void ZORRoyalGardenResultsDisplay::Fields(engine::FieldVisitor& fields) {
  ZORResultsEventDisplay::Fields(fields);
  fields.Needs("royalGardenImage", picture);
  fields.Needs("backgroundContainer", countCarrier);
  fields("backgroundButton", buttons[0]);
  fields("actionButton", buttons[1]);
}

}  // namespace ZOR
