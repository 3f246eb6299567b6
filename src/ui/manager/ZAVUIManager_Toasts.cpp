#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORToastConfig.h"
#include "ui/manager/toasts/ZORToastManager.h"

namespace ZOR {

bool ZAVUIManager::EnqueueToast(ToastType argType, std::shared_ptr<ZORToastConfig> argConfig) {
  return toastManager && toastManager->EnqueueToast(argType, std::move(argConfig));
}

bool ZAVUIManager::IsToastOfTypeInToastQueue(ToastType argType) const {
  return toastManager && toastManager->IsToastOfTypeInToastQueue(argType);
}

void ZAVUIManager::DismissCurrentToast(bool forceEarlyDismissal) {
  if (toastManager) toastManager->DismissCurrentToast(forceEarlyDismissal);
}

void ZAVUIManager::DismissToastsOfType(ToastType toastTypeToDismiss) {
  if (toastManager) toastManager->DismissToastsOfType(toastTypeToDismiss);
}

void ZAVUIManager::DequeueNextToast() {
  if (toastManager) toastManager->DequeueNextToast();
}

void ZAVUIManager::DequeueAllPendingToasts() {
  if (toastManager) toastManager->DequeueAllPendingToasts();
}

}  // namespace ZOR
