#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/toasts/ZORToastConfig.h"
#include "ui/manager/toasts/ZORToastManager.h"

namespace ZOR {

bool ZAVUIManagerBase::EnqueueToast(ToastType argType, std::shared_ptr<ZORToastConfig> argConfig) {
  return toastManager && toastManager->EnqueueToast(argType, std::move(argConfig));
}

bool ZAVUIManagerBase::IsToastOfTypeInToastQueue(ToastType argType) const {
  return toastManager && toastManager->IsToastOfTypeInToastQueue(argType);
}

bool ZAVUIManagerBase::IsToastOfTypeQueuedOrShowing(ToastType argType) const {
  return toastManager && (toastManager->IsToastOfTypeShowing(argType) || IsToastOfTypeInToastQueue(argType));
}

void ZAVUIManagerBase::DismissCurrentToast(bool forceEarlyDismissal) {
  if (toastManager) toastManager->DismissCurrentToast(forceEarlyDismissal);
}

void ZAVUIManagerBase::DismissToastsOfType(ToastType toastTypeToDismiss) {
  if (!toastManager) return;
  toastManager->DismissToastsOfType(toastTypeToDismiss);
  // Also ends a toast that can't be dismissed early.
  if (IsToastOfTypeQueuedOrShowing(toastTypeToDismiss)) DismissCurrentToast(true);
}

void ZAVUIManagerBase::DequeueNextToast() {
  if (toastManager) toastManager->DequeueNextToast();
}

void ZAVUIManagerBase::DequeueAllPendingToasts() {
  if (!toastManager) return;
  const bool hidesNewGoals = IsToastOfTypeInToastQueue(ToastType::NewGoals);
  toastManager->DequeueAllPendingToasts();
  // The dropped toast would have announced new goals. A badge on the goals button does so instead.
  if (hidesNewGoals) UpdateGoalsButtonBadgeIfNeeded();
}

}  // namespace ZOR
