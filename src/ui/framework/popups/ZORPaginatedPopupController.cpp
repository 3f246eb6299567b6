#include "ui/framework/popups/ZORPaginatedPopupController.h"

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"

namespace ZOR {

ENGINE_COMPONENT(ZORPaginatedPopupController)

using Elements = ZORPaginatedPopupElements;

void ZORPaginatedPopupController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  ForEachLayout([this](Elements& element) {
    element.Init({this, &ZORPaginatedPopupController::OnCloseButtonPressed},
                 {this, &ZORPaginatedPopupController::OnNextButtonPressed},
                 {this, &ZORPaginatedPopupController::OnPreviousButtonPressed});
  });
}

void ZORPaginatedPopupController::SetHeader(const std::string& text) {
  ForEachLayout([&](Elements& element) { element.SetHeaderText(text); });
}

bool ZORPaginatedPopupController::CanBeDismissed() const {
  const auto closeButton = currentlyDisplayedElement()->GetCloseButton();
  return !closeButton || closeButton->interactable();
}

void ZORPaginatedPopupController::SetCloseButtonInteractable(bool interactable) {
  ForEachLayout([interactable](Elements& element) { element.SetCloseButtonInteractable(interactable); });
}

void ZORPaginatedPopupController::ShowPage(int32_t index) {
  ForEachLayout([index](Elements& element) { element.ShowPage(index); });
}

void ZORPaginatedPopupController::SetPageRangesToShow(int32_t first, int32_t last) {
  ForEachLayout([first, last](Elements& element) { element.SetPageRangesToShow(first, last); });
}

void ZORPaginatedPopupController::OnCloseButtonPressed() {
  if (CanBeDismissed()) onCloseButtonPressed.Trigger();
}

void ZORPaginatedPopupController::OnNextButtonPressed() {
  Turn(&Elements::ShowNextPage, onNextButtonPressed);
}

void ZORPaginatedPopupController::OnPreviousButtonPressed() {
  Turn(&Elements::ShowPreviousPage, onPrevButtonPressed);
}

void ZORPaginatedPopupController::Turn(void (Elements::*showPage)(), const engine::Callback<>& action) {
  if (currentlyDisplayedElement()->IsAnimatingNextPage()) return;
  ForEachLayout([showPage](Elements& element) { (element.*showPage)(); });
  action();
  if (const ZORAudioHook* const sound = GetArrowButtonPressedAudio()) sound->Play();
}

const ZORAudioHook* ZORPaginatedPopupController::GetArrowButtonPressedAudio() const {
  const auto hooks = ZORCoreAudioHooks::instance();
  return hooks ? &hooks->defaultButtonTapSound : nullptr;
}

void ZORPaginatedPopupController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("rootGroup", rootGroup);
}

}  // namespace ZOR
