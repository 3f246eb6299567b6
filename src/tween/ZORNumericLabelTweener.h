#pragma once

#include <string>

#include "tween/ZORValueTweener.h"

namespace engine {
class Label;
}  // namespace engine

namespace ZOR {

// Shows a changing number in a label. The formatter turns each value into text.
class ZORNumericLabelTweener final : public ZORTargetTweener<ZORNumericLabelTweener, ZORValueTweener<float>,
                                                             engine::Label, engine::Function<std::string(float)>> {
 public:
  using ValueFormatter = engine::Function<std::string(float)>;

  using ZORTargetTweener::ZORTargetTweener;

 protected:
  void Write(engine::Label& target, float value, const engine::Function<std::string(float)>& formatter) override;
};

}  // namespace ZOR
