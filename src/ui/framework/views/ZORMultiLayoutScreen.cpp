#include "ui/framework/views/ZORMultiLayoutScreen.h"

#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"

namespace ZOR {

void ZORViewManners::DismissView(ZORDismissViewOptions options) {
  ZAVUIManagerBase::instance()->DismissView(this, std::move(options));
}

void ZORViewManners::ReadManners(engine::FieldVisitor& fields) {
  fields("dimmer", _dimmer);
  fields("onlyDimTablet", _onlyDimTablet);
  fields("clickingDimmerDismissesView", _clickingDimmerDismissesView);
}

}  // namespace ZOR
