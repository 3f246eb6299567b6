#include "ui/framework/widgets/ZORHotSwapTextGraphicPair.h"

#include "ui/framework/widgets/ZORTextGraphicPair.h"

namespace ZOR {

ENGINE_COMPONENT(ZORHotSwapTextGraphicPair)

engine::Ref<ZORTextGraphicPair> ZORHotSwapTextGraphicPair::targetTextGraphicPair() {
  if (!_targetTextGraphicPair) _targetTextGraphicPair = GetComponent<ZORTextGraphicPair>();
  return _targetTextGraphicPair;
}

void ZORHotSwapTextGraphicPair::SwapTo(int32_t index) {
  if (!targetTextGraphicPair()) return LogCannotSwapTo(index);
  if (!CanSwapTo(index)) return;
  _targetTextGraphicPair->SetImageAndText((*_bank)[index]);
  currentHotSwapIndex = index;
}

void ZORHotSwapTextGraphicPair::Fields(engine::FieldVisitor& fields) {
  ZORHotSwapper::Fields(fields);
  fields("targetTextGraphicPair", _targetTextGraphicPair);
}

}  // namespace ZOR
