#include "ui/manager/toasts/ZORToastController.h"

#include "ui/framework/views/ZORPresentationParams.h"

namespace ZOR {

ENGINE_COMPONENT(ZORToastController)

void ZORToastController::ConfigToast(const ZORToastConfig& config) {
  ForEachLayout([&config](ZORToastElement& element) { element.ConfigToast(config); });
}

void ZORToastController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutUI::HandleScreenSizeChanged(currentLayout);
  currentlyDisplayedElement()->UpdateToastYPosition();
}

engine::Ref<ZORPresentationParams> ZORToastController::GetPresentationParams() {
  return currentlyDisplayedElement()->GetPresentationParams();
}

engine::Ref<engine::Transform> ZORToastController::GetPresentationTarget() {
  return currentlyDisplayedElement()->GetPresentationTarget();
}

}  // namespace ZOR
