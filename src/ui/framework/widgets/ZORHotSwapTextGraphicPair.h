#pragma once

#include "ui/framework/widgets/ZORHotSwapper.h"

namespace ZOR {

class ZORTextGraphicPair;

// Shows one picture of a bank, which is a list of pictures with captions, together with its caption.
// This game doesn't use the class.
class ZORHotSwapTextGraphicPair : public ZORHotSwapper<ZORHotSwapTextGraphicDefinitionBank> {
 public:
  using ZORHotSwapper::SwapTo;
  void SwapTo(int32_t index) override;

  // By default the ZORTextGraphicPair of the same object.
  engine::Ref<ZORTextGraphicPair> targetTextGraphicPair();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORTextGraphicPair> _targetTextGraphicPair;
};

}  // namespace ZOR
