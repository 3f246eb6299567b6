#include "ui/game/replay/ZORReplayController.h"

#include "ui/framework/widgets/ZORToggle.h"

namespace ZOR {

ENGINE_COMPONENT(ZORReplayController)

void ZORReplayController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutUI::Init(currentLayout, supportedLayouts);
  SelectButton(ButtonType::Play);
}

void ZORReplayController::SetButtonAction(ButtonType type, const engine::Callback<>& action) {
  ForEachLayout([&](ZORReplayElements& element) {
    engine::CallbackList<>& onTap = element.GetButtonByType(type)->onTap;
    onTap.Clear();
    onTap += {this, [this, type, action] {
                SelectButton(type);
                action();
              }};
  });
}

void ZORReplayController::SelectButton(ButtonType type) {
  ForEachLayout(&ZORReplayElements::SelectButton, type);
}

}  // namespace ZOR
