#pragma once

#include "engine/core/Ref.h"

namespace ZOR {

class ZORBackgroundDefinition;
class ZORCardBackDefinition;
class ZORCardFaceDefinition;

// The background, card face and card back that the table shows together. Any of them may be missing.
struct ZORLooks {
  engine::Ref<ZORBackgroundDefinition> background;
  engine::Ref<ZORCardFaceDefinition> cardFace;
  engine::Ref<ZORCardBackDefinition> cardBack;

  bool operator==(const ZORLooks& other) const {
    return background == other.background && cardFace == other.cardFace && cardBack == other.cardBack;
  }
};

}  // namespace ZOR
