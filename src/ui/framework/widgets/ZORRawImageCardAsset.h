#pragma once

#include "cards/ZORCardValues.h"
#include "engine/scene/Component.h"

namespace engine {
class RawImage;
}

namespace ZOR {

// Shows a card with the look that the player has chosen for the cards.
// This game doesn't use the class.
class ZORRawImageCardAsset : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  engine::Ref<engine::RawImage> targetRawImage;  // by default the raw image of the same object
  ZORCardSide side = ZORCardSide::Front;
  ZORCardSuit suit = ZORCardSuit::None;
  ZORCardRank rank = ZORCardRank::None;
};

}  // namespace ZOR
