#pragma once

#include "engine/core/Callback.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/game/replay/ZORReplayElements.h"

namespace ZOR {

// The bar with the buttons of a replay. It replaces the toolbar while a solution is shown. The button that was chosen
// last is lit.
class ZORReplayController final : public ZORMultiLayoutUI<ZORReplayElements>, public virtual ZAVIPersistentUI {
 public:
  using ButtonType = ZORReplayElements::ButtonType;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  // The action runs at every tap, even when the button is lit already: another tap on Pause plays one move.
  void SetButtonAction(ButtonType type, const engine::Callback<>& action);
  void SelectButton(ButtonType type);
};

}  // namespace ZOR
