#pragma once

#include <memory>

#include "engine/core/Geometry.h"
#include "ui/framework/popups/ZORPaginatedPopupController.h"

namespace engine {
class Image;
}

namespace ZOR {

class ZAVUIGraphicColorTweener;

// Explains the rules on several pages. The background fades in and out together with the popup.
class ZAVFTUEHelpController final : public ZORPaginatedPopupController {
 public:
  static constexpr engine::Color BACKGROUND_START_COLOR{0.0f, 0.0f, 0.0f, 0.0f};

  // When true, the close button works only after the last page was seen.
  void SetKeepOpenUntilEnd(bool keepOpen);
  void SetPrevButtonActive(bool active) { ForEachLayout(&ZORPaginatedPopupElements::SetPrevButtonActive, active); }
  void SetNextButtonActive(bool active) { ForEachLayout(&ZORPaginatedPopupElements::SetNextButtonActive, active); }
  void SetPageDotsActive(bool active) { ForEachLayout(&ZORPaginatedPopupElements::SetPageDotsActive, active); }
  void SetLastPageIndex(int32_t index) { SetPageRangesToShow(0, index); }
  void DisablePageTurning() { ForEachLayout(&ZORPaginatedPopupElements::DisablePageTurning); }
  int32_t GetNumberPagesViewedBeforeClosing() const { return numberPagesViewedBeforeClosing; }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeShown() override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;
  void OnCloseButtonPressed() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnNextButtonPressed() override;

 private:
  void FadeBackground(const engine::Color& from, const engine::Color& to);
  void EndFade();

  engine::Ref<engine::Image> backgroundImage;
  engine::Color backgroundEndColor;
  std::shared_ptr<ZAVUIGraphicColorTweener> backgroundTweener;
  int32_t numberPagesViewedBeforeClosing = 1;
};

}  // namespace ZOR
