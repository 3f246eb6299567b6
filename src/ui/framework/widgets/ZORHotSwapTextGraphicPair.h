#pragma once

#include "ui/framework/widgets/ZORHotSwapper.h"

namespace ZOR {

class ZORTextGraphicPair;

// Shows one of a bank of pictures with their captions.
class ZORHotSwapTextGraphicPair : public ZORHotSwapper<ZORHotSwapTextGraphicDefinitionBank> {
 public:
  using ZORHotSwapper::SwapTo;
  void SwapTo(int32_t index) override;

  // By default the one on its own object.
  engine::Ref<ZORTextGraphicPair> targetTextGraphicPair();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORTextGraphicPair> _targetTextGraphicPair;
};

}  // namespace ZOR
