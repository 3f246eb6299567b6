#include "tween/ZORLayoutElementTweener.h"

#include "engine/ui/LayoutElement.h"

namespace ZOR {

void ZORLayoutElementTweener::Write(engine::LayoutElement& target, float value,
                                    const ZORLayoutElementTweenerProperty& property) {
  switch (property) {
    case LayoutElementProperty::MinWidth:
      target.minWidth(value);
      break;
    case LayoutElementProperty::MinHeight:
      target.minHeight(value);
      break;
    case LayoutElementProperty::PreferredWidth:
      target.preferredWidth(value);
      break;
    case LayoutElementProperty::PreferredHeight:
      target.preferredHeight(value);
      break;
  }
}

}  // namespace ZOR
