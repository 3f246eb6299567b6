#include "ui/framework/popups/ZORLoadingScreenBackgroundDummy.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "ui/manager/containers/ZOROrientationAnchors.h"

namespace ZOR {

ENGINE_COMPONENT(ZORLoadingScreenBackgroundDummy)

void ZORLoadingScreenBackgroundDummy::Show() {
  object()->SetActive(true);
  _isVisible = true;
  for (const auto& anchors : orientationAnchors) {
    if (anchors) anchors->UpdateOrientationAnchors();
  }
}

void ZORLoadingScreenBackgroundDummy::Dismiss(bool immediately, engine::Callback<> onDismissed) {
  if (immediately) {
    Hide(onDismissed);
    return;
  }
  ZORCanvasGroupAlphaTweener::GetPooledTween(
      1.0f, 0.0f, canvasGroup,
      {.duration = fadeOutTime, .onComplete = {this, [this, onDismissed] { Hide(onDismissed); }}})
      ->Start();
}

void ZORLoadingScreenBackgroundDummy::Hide(const engine::Callback<>& onDismissed) {
  object()->SetActive(false);
  _isVisible = false;
  onDismissed();
}

void ZORLoadingScreenBackgroundDummy::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("canvasGroup", canvasGroup);
  fields("fadeOutTime", fadeOutTime);
  fields("orientationAnchors", orientationAnchors);
}

}  // namespace ZOR
