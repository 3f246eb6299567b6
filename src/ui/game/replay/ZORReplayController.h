#pragma once

#include "engine/core/Callback.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/game/replay/ZORReplayElements.h"

namespace ZOR {

// The bar that takes the toolbar's place while a solution is shown. Exactly the chosen button is lit.
class ZORReplayController final : public ZORMultiLayoutUI<ZORReplayElements>, public virtual ZAVIPersistentUI {
 public:
  using ButtonType = ZORReplayElements::ButtonType;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  // Runs at every tap, also on the button that is lit: a second tap on Pause means one move.
  void SetButtonAction(ButtonType type, const engine::Callback<>& action);
  void SelectButton(ButtonType type);
};

}  // namespace ZOR
