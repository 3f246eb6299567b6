#pragma once

#include <string>

#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "ui/game/header/ZORHeaderFTUEOverlayElements.h"

namespace ZOR {

// Points at one of the header's buttons and says what it is for, until the player taps anywhere. Whoever teaches a
// button opens it and dismisses it in the callback:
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
  // Those added before stay.
  void SetDismissCallback(const engine::Callback<>& action);
  void EnableSpecificOverlay(Elements::OverlayType type) { ForEachLayout(&Elements::EnableSpecificOverlay, type); }

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  // The player shall read it.
  bool HandleBackButtonPressed() override { return true; }
};

}  // namespace ZOR
