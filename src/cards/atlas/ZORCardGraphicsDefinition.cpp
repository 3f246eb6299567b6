#include "cards/atlas/ZORCardGraphicsDefinition.h"

#include "engine/assets/DefinitionType.h"

namespace ZOR {

ENGINE_DEFINITION(ZORCardGraphicsDefinition)

void ZORCardDimensionsDefinition::Fields(engine::FieldVisitor& fields) {
  fields("cardWidthHeightRatio", cardWidthHeightRatio);
  fields("cardShadowHeight", cardShadowHeight);
  fields("cardShadowWidthHeightRatio", cardShadowWidthHeightRatio);
  fields("targetLayout", targetLayout);
}

const ZORCardDimensionsDefinition& ZORCardGraphicsDefinition::GetCardDimensionsForLayout(
    const ZORLayout& argLayoutToMatch) const {
  for (const ZORCardDimensionsDefinition& dimensions : cardDimensionDefinitions) {
    if (ZORLayout::IsMatch(dimensions.targetLayout, argLayoutToMatch)) return dimensions;
  }
  return cardDimensionDefinitions.back();
}

void ZORCardGraphicsDefinition::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("cardFaces", cardFaces);
  fields("cardBacks", cardBacks);
  fields("shadows", shadows);
  fields("cardDimensionDefinitions", cardDimensionDefinitions);
}

}  // namespace ZOR
