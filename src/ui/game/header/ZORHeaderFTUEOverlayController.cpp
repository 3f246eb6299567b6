#include "ui/game/header/ZORHeaderFTUEOverlayController.h"

#include "engine/ui/Button.h"

namespace ZOR {

ENGINE_COMPONENT(ZORHeaderFTUEOverlayController)

void ZORHeaderFTUEOverlayController::SetDismissCallback(const engine::Callback<>& action) {
  WireButton(&Elements::backgroundButton, action);
}

void ZORHeaderFTUEOverlayController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  ForEachLayout(&Elements::FollowHeader);
}

}  // namespace ZOR
