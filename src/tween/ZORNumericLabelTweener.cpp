#include "tween/ZORNumericLabelTweener.h"

#include "engine/ui/Label.h"

namespace ZOR {

void ZORNumericLabelTweener::Write(engine::Label& target, float value,
                                   const engine::Function<std::string(float)>& formatter) {
  target.text(formatter(value));
}

}  // namespace ZOR
