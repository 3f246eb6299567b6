#pragma once

#include <vector>

#include "cards/atlas/ZORCardDefinition.h"
#include "engine/assets/Asset.h"

namespace ZOR {

// How large cards are on one kind of device.
struct ZORCardDimensionsDefinition {
  float cardWidthHeightRatio = 0.0f;
  float cardShadowHeight = 0.0f;
  float cardShadowWidthHeightRatio = 0.0f;
  ZORLayout targetLayout;

  void Fields(engine::FieldVisitor& fields);
};

// The card designs of a game in which players can't choose a background. Other games use ZORCustomizationOptions.
// This game doesn't use the class.
class ZORCardGraphicsDefinition final : public engine::Definition {
 public:
  std::vector<ZORCardFaceDefinition> cardFaces;
  std::vector<ZORCardBackDefinition> cardBacks;
  std::vector<ZORCardShadowDefinition> shadows;
  std::vector<ZORCardDimensionsDefinition> cardDimensionDefinitions;  // at least one

  // Returns the first dimensions that are meant for this layout. Without any, returns the last ones of the list.
  const ZORCardDimensionsDefinition& GetCardDimensionsForLayout(const ZORLayout& argLayoutToMatch) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
