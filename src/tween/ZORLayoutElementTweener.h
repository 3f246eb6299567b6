#pragma once

#include "tween/ZORValueTweener.h"

namespace engine {
class LayoutElement;
}  // namespace engine

namespace ZOR {

enum class ZORLayoutElementTweenerProperty : int32_t {
  MinWidth = 0,
  MinHeight = 1,
  PreferredWidth = 2,
  PreferredHeight = 3
};

// Changes one of the sizes that a layout element asks for.
class ZORLayoutElementTweener final : public ZORTargetTweener<ZORLayoutElementTweener, ZORValueTweener<float>,
                                                              engine::LayoutElement, ZORLayoutElementTweenerProperty> {
 public:
  using LayoutElementProperty = ZORLayoutElementTweenerProperty;

  using ZORTargetTweener::ZORTargetTweener;

 protected:
  void Write(engine::LayoutElement& target, float value, const ZORLayoutElementTweenerProperty& property) override;
};

}  // namespace ZOR
