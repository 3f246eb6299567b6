#include "ui/manager/ZAVUIManager.h"

#include "engine/scene/Fields.h"
#include "engine/ui/PointerSystem.h"
#include "ui/framework/popups/ZORLoadingIndicator.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/manager/toasts/ZORToastManager.h"

namespace ZOR {

void ZAVUIManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  CheckCurrentLayout();
}

void ZAVUIManager::DoFirstUpdate() {
  ZAVUIManagerBase::DoFirstUpdate();
  if (loadingIndicator) {
    loadingIndicator->setVisibilityDelegate = {this, &ZAVUIManager::SetLoadingIndicatorVisibility};
  }
}

void ZAVUIManager::HandleScreenResize() {
  ZAVUIManagerBase::HandleScreenResize();
  if (toastManager) toastManager->HandleScreenSizeChanged();
  onScreenSizeChanged.Trigger(currentLayout());
}

void ZAVUIManager::DoUpdate(ZORTimeVals argTimeVals) {
  ZAVUIManagerBase::DoUpdate(argTimeVals);
  if (toastManager) toastManager->DoUpdate(argTimeVals);
}

void ZAVUIManager::DisableInput() {
  eventSystem->object()->SetActive(false);
}

void ZAVUIManager::EnableInput() {
  eventSystem->object()->SetActive(true);
}

bool ZAVUIManager::IsInputEnabled() const {
  return eventSystem->object()->isActive();
}

void ZAVUIManager::Fields(engine::FieldVisitor& fields) {
  ZAVUIManagerBase::Fields(fields);
  fields("messageBoxUIPrefab", messageBoxUIPrefab);
  fields("loadingIndicator", loadingIndicator);
  fields("toastManager", toastManager);
}

}  // namespace ZOR
