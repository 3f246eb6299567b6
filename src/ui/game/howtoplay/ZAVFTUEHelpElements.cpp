#include "ui/game/howtoplay/ZAVFTUEHelpElements.h"

#include "engine/scene/Fields.h"
#include "foundation/ZORTimerManager.h"
#include "ui/framework/popups/ZORPaginatedPopupPage.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORImageFlasher.h"

namespace ZOR {

ENGINE_COMPONENT(ZAVFTUEHelpElements)

void ZAVFTUEHelpElements::SetKeepOpenUntilEnd(bool keepOpen) {
  keepOpenUntilEnd = keepOpen;
  UpdateNavigation();
}

void ZAVFTUEHelpElements::UpdateNavigation() {
  ZORPaginatedPopupElements::UpdateNavigation();
  reachedFinalPage |= GetCurrentPageIndex() + 1 == static_cast<int32_t>(GetPages().size());
  SetCloseButtonInteractable(!keepOpenUntilEnd || reachedFinalPage);
  if (!keepOpenUntilEnd) return;
  StopFlashing();
  flashCountdownTimer = ZORTimerManager::instance()->StartCountdownTimer(
      FLASH_COUNTDOWN_DURATION, {this, &ZAVFTUEHelpElements::FlashWhatLeadsOn});
}

void ZAVFTUEHelpElements::FlashWhatLeadsOn() {
  if (!keepOpenUntilEnd) return;
  const auto button = GetPageButton();
  flashing = button             ? button->GetComponent<ZORImageFlasher>()
             : reachedFinalPage ? closeButtonFlasher
                                : nextButtonFlasher;
  if (flashing) flashing->SetFlashing(true, {.fullIntensityValue = 0.8f});
}

void ZAVFTUEHelpElements::StopFlashing() {
  if (flashCountdownTimer) flashCountdownTimer->Stop();
  if (flashing) flashing->SetFlashing(false);
}

void ZAVFTUEHelpElements::OnViewDismissed() {
  StopFlashing();
}

void ZAVFTUEHelpElements::Fields(engine::FieldVisitor& fields) {
  ZORPaginatedPopupElements::Fields(fields);
  fields("nextButtonFlasher", nextButtonFlasher);
  fields("closeButtonFlasher", closeButtonFlasher);
}

}  // namespace ZOR
