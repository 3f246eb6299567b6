#pragma once

#include "engine/core/Ref.h"

namespace ZOR {

class ZORBackgroundDefinition;
class ZORCardBackDefinition;
class ZORCardFaceDefinition;

// Table, card face and card back: what players choose one by one and see only together. Any may be missing.
struct ZORLooks {
  engine::Ref<ZORBackgroundDefinition> background;
  engine::Ref<ZORCardFaceDefinition> cardFace;
  engine::Ref<ZORCardBackDefinition> cardBack;

  bool operator==(const ZORLooks& other) const {
    return background == other.background && cardFace == other.cardFace && cardBack == other.cardBack;
  }
};

}  // namespace ZOR
