#pragma once

#include <string>

#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "ui/game/header/ZORHeaderFTUEOverlayElements.h"

namespace ZOR {

// Points at one of the header's buttons and explains the button. The opener must close the overlay in the callback,
// which runs when the player taps anywhere:
//
//   const auto& path = ui->prefabDefs().ftueHeaderOverlayPath;
//   const auto overlay = ui->InstantiateMultiLayoutUI<ZORHeaderFTUEOverlayController>(path);
//   overlay->SetText(text);
//   overlay->SetDismissCallback({ui, [ui, overlay] { ui->DismissView(overlay); }});
//   ui->ShowView(overlay);
//   overlay->EnableSpecificOverlay(ZORHeaderFTUEOverlayElements::OverlayType::Settings);
class ZORHeaderFTUEOverlayController final : public ZORMultiLayoutScreen<ZORHeaderFTUEOverlayElements> {
 public:
  using Elements = ZORHeaderFTUEOverlayElements;

  void SetText(const std::string& text) { ForEachLayout(&Elements::SetTextOnCurrentOverlay, text); }
  // Adds a callback to those that were added before.
  void SetDismissCallback(const engine::Callback<>& action);
  void EnableSpecificOverlay(Elements::OverlayType type) { ForEachLayout(&Elements::EnableSpecificOverlay, type); }

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  // The back key doesn't close the overlay, so that the player reads the text.
  bool HandleBackButtonPressed() override { return true; }
};

}  // namespace ZOR
