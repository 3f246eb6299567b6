#include "cards/ZORSplayedCardStack.h"

#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"

namespace ZOR {

glm::vec3 ZORSplayedCardStack::GetPositionForCardIndex(int32_t indexInStack) const {
  const glm::vec3 place = transform()->localPosition();
  if (indexInStack < 0) return place;
  const int32_t fromTop = static_cast<int32_t>(cards().size()) - 1 - indexInStack;
  return place - glm::vec3(_cardXOffset * static_cast<float>(fromTop), 0.0f,
                           CARDS_Z_ORDER_OFFSET * static_cast<float>(indexInStack));
}

void ZORSplayedCardStack::Fields(engine::FieldVisitor& fields) {
  ZORCardStack::Fields(fields);
  fields("cardXOffset", _cardXOffset);
}

}  // namespace ZOR
