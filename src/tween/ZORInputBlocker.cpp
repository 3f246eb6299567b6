#include "tween/ZORInputBlocker.h"

#include <utility>

#include "engine/scene/Scenes.h"
#include "engine/ui/Graphic.h"
#include "foundation/DelegateExtensions.h"
#include "tween/ZAVUIGraphicColorTweener.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

void ZORInputBlocker::SetEnabled(bool enabled) {
  if (enabled == _enabled) return;
  _enabled = enabled;
  if (enabled) {
    if (_inputBlockerObject) return;
    _inputBlockerObject = engine::Instantiate(_inputBlockerTemplate, ZAVUIManagerBase::instance()->uiRoot);
    _inputBlockerImage = _inputBlockerObject->GetComponent<engine::Graphic>();
    _inputBlockerImage->color(engine::Color::Clear);
  } else if (_dimmed) {
    if (_inputBlockerImage) _inputBlockerImage->takesTouches(false);
    SetDimmed(false, {this, &ZORInputBlocker::RemoveBlocker});
  } else {
    RemoveBlocker();
  }
}

void ZORInputBlocker::SetDimmed(bool dimmed, engine::Callback<> onAnimationCompleteAction) {
  if (dimmed == _dimmed) return;
  _dimmed = dimmed;
  if (const auto running = std::exchange(_dimTweener, nullptr)) running->Remove();

  if (dimmed) {
    const auto finish = [this, onAnimationCompleteAction] {
      _dimTweener = nullptr;
      DelegateExtensions::InvokeNullCheck(onAnimationCompleteAction);
    };
    _dimTweener =
        ZAVUIGraphicColorTweener::GetPooledTween(engine::Color::Clear, DIM_COLOR, _inputBlockerImage,
                                                 {.duration = DIM_ANIM_IN_TIME, .onComplete = {this, finish}});
    _dimTweener->Start();
    return;
  }
  if (_inputBlockerImage) _inputBlockerImage->color(engine::Color::Clear);
  DelegateExtensions::InvokeNullCheck(onAnimationCompleteAction);
}

void ZORInputBlocker::RemoveBlocker() {
  if (_inputBlockerObject) _inputBlockerObject->Destroy();
  _inputBlockerObject = nullptr;
  _inputBlockerImage = nullptr;
}

}  // namespace ZOR
