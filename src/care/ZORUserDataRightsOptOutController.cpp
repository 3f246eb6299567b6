#include "care/ZORUserDataRightsOptOutController.h"

#include "care/ZORUserDataRightsFlags.h"
#include "care/ZORUserDataRightsManager.h"
#include "engine/ui/Toggle.h"
#include "services/ads/ZORAdManager.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORUserDataRightsOptOutController)
ENGINE_COMPONENT(ZORUserDataRightsOptOutElements)

void ZORUserDataRightsOptOutController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORUserDataRightsScreen::Init(currentLayout, supportedLayouts);
  Keep(&ZORUserDataRightsOptOutElements::optOutButton, currentlyOptedOut);
  WireButton(&ZORUserDataRightsOptOutElements::doneButton, {this, &ZORUserDataRightsOptOutController::Leave});
}

void ZORUserDataRightsOptOutController::ViewWillBeShown() {
  initiallyOptedOut = ZORUserDataRightsFlags::CCPA_HasUserOptedOut();
  Set(currentlyOptedOut, initiallyOptedOut);
}

void ZORUserDataRightsOptOutController::ShowState(ZORUserDataRightsOptOutElements& layout) {
  layout.optOutButton->SetIsOnWithoutNotify(currentlyOptedOut);
}

void ZORUserDataRightsOptOutController::Leave() {
  if (std::exchange(initiallyOptedOut, currentlyOptedOut) != currentlyOptedOut) {
    currentlyOptedOut ? ZORUserDataRightsFlags::CCPA_UserOptOut() : ZORUserDataRightsFlags::CCPA_UserOptIn();
    ZORAdManager::instance()->SetCCPAOptOutStatus(currentlyOptedOut);
    if (const auto rights = ZORUserDataRightsManager::instance()) rights->OnCaliforniaRightsSettingChanged();
  }
  DismissView();
}

void ZORUserDataRightsOptOutElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("optOutButton", optOutButton);
  fields.Needs("doneButton", doneButton);
}

}  // namespace ZOR
