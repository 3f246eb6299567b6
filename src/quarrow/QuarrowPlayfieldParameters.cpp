#include "quarrow/QuarrowPlayfieldParameters.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(QuarrowPlayfieldParameters)

void QuarrowPlayfieldParameters::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("cardRowWidth", cardRowWidth);
  fields("rowHorizSpacing", rowHorizSpacing);
  fields("rowVertSpacing", rowVertSpacing);
  fields("bottomYOffset", bottomYOffset);
  fields("shuffleButtonWidth", shuffleButtonWidth);
  fields("shuffleButtonHeight", shuffleButtonHeight);
  fields("shuffleButtonXOffset", shuffleButtonXOffset);
  fields("shuffleButtonYOffset", shuffleButtonYOffset);
  fields("hintTextYOffset", hintTextYOffset);
  fields("toastYOffset", toastYOffset);
}

}  // namespace ZOR
