#pragma once

#include "cards/ZORCardStack.h"
#include "cards/ZORCardValues.h"

namespace ZOR {

// Cards side by side, the top one on the stack's own spot and those below it further to the left.
// This game doesn't use the class.
class ZORSplayedCardStack : public ZORCardStack {
 public:
  static constexpr float CARDS_Z_ORDER_OFFSET = 0.1f;

  float cardXOffset() const { return _cardXOffset; }
  void cardXOffset(float cardXOffset) { _cardXOffset = cardXOffset; }

  glm::vec3 GetPositionForCardIndex(int32_t indexInStack) const override;
  ZORCardSide GetSideForCard(engine::Ref<ZORCard> argCard) const { return GetSideForCardIndex(GetCardIndex(argCard)); }
  virtual ZORCardSide GetSideForCardIndex(int32_t argIndex) const = 0;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  float _cardXOffset = 0.0f;
};

}  // namespace ZOR
