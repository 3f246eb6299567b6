#include "ui/framework/popups/ZORLoadingIndicator.h"

#include <algorithm>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "ui/framework/views/ZORPresentationParams.h"

namespace ZOR {

ENGINE_COMPONENT(ZORLoadingIndicator)

void ZORLoadingIndicator::OnWake() {
  cancelButton->onClick += {this, &ZORLoadingIndicator::CancelLoading};
  if (!operations.empty()) return;
  SetVisualsActive(false);
  SetInputBlockerActive(false);
}

uint32_t ZORLoadingIndicator::StartLoading(OnLoadingCancelled onLoadingCancelled, float showDelay, bool cancelable,
                                           bool isAdPlacement) {
  object()->SetActive(true);
  transform()->SetAsLastSibling();
  if (operations.empty()) {
    showDelayTimer = ZORTimerManager::instance()->StartCountdownTimer(isAdPlacement ? 0.0f : showDelay,
                                                                      {this, &ZORLoadingIndicator::ShowIfStillLoading});
    SetInputBlockerActive(true);
    if (const auto app = ZORGameManagerBase::instance()) {
      app->AddFrameRateLimiterBlocker({this, &ZORLoadingIndicator::LoadingFrameRateBlocker});
    }
  }
  operations.push_back({operationId, cancelable, std::move(onLoadingCancelled)});
  cancelButton->object()->SetActive(IsCancelable());
  return operationId++;
}

void ZORLoadingIndicator::ShowIfStillLoading() {
  showDelayTimer = nullptr;
  if (!operations.empty()) setVisibilityDelegate(true);
}

bool ZORLoadingIndicator::StopLoading(uint32_t operationId) {
  const auto ended = std::find_if(operations.begin(), operations.end(),
                                  [operationId](const Operation& operation) { return operation.id == operationId; });
  if (ended == operations.end()) return false;
  const OnLoadingCancelled onEnded = std::move(ended->onEnded);
  operations.erase(ended);
  if (operations.empty()) HandleAllEnded();
  cancelButton->object()->SetActive(IsCancelable());
  onEnded();
  return true;
}

void ZORLoadingIndicator::CancelLoading() {
  if (!IsCancelable()) return;
  const std::vector<Operation> cancelled = std::exchange(operations, {});
  HandleAllEnded();
  for (const Operation& operation : cancelled) operation.onEnded();
}

void ZORLoadingIndicator::HandleAllEnded() {
  if (showDelayTimer) showDelayTimer->Stop();
  showDelayTimer = nullptr;
  SetInputBlockerActive(false);
  setVisibilityDelegate(false);  // called last, because this callback may start another operation
}

bool ZORLoadingIndicator::IsCancelable() const {
  return std::all_of(operations.begin(), operations.end(),
                     [](const Operation& operation) { return operation.cancelable; });
}

bool ZORLoadingIndicator::HandleBackButtonPressed() {
  CancelLoading();
  return true;
}

void ZORLoadingIndicator::SetVisualsActive(bool active) {
  visuals->SetActive(active);
}

void ZORLoadingIndicator::SetInputBlockerActive(bool active) {
  inputBlocker->SetActive(active);
}

void ZORLoadingIndicator::ViewWillBeShown() {
  if (safeAreaContainer) ZORUtil::UpdateFullscreenRectTransformToSafeAreaSize(*safeAreaContainer);
  SetVisualsActive(true);
}

void ZORLoadingIndicator::ViewWillBeDismissed() {
  SetVisualsActive(false);
  SetInputBlockerActive(false);
}

void ZORLoadingIndicator::ViewWasDismissed() {
  // Another operation may have begun while the spinner was fading out.
  if (!operations.empty()) object()->SetActive(true);
}

void ZORLoadingIndicator::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("inputBlocker", inputBlocker);
  fields.Needs("visuals", visuals);
  fields("optionalTextLabel", optionalTextLabel);
  fields("safeAreaContainer", safeAreaContainer);
  fields.Needs("cancelButton", cancelButton);
  fields("presentationTarget", presentationTarget);
  fields("presentationParams", presentationParams);
}

}  // namespace ZOR
