#include "cards/ZORCardToken.h"

#include "cards/ZORCard.h"
#include "engine/scene/SceneObject.h"

namespace ZOR {

void ZORCardToken::Attach(engine::Ref<ZORCard> argAttachedCard, ZORCardSide argSide) {
  Detach();
  _attachedCard = argAttachedCard;
  const bool isFront = argSide == ZORCardSide::Front;
  transform()->SetParent(_attachedCard->transform());
  transform()->localPosition({0.0f, 0.0f, isFront ? -tokenOffset() : tokenOffset()});
  transform()->localScale(glm::vec3(1.0f));
  transform()->localEulerAngles({0.0f, isFront ? 0.0f : 180.0f, 0.0f});
  OnAttachedCardVisibilityChanged(_attachedCard->GetVisibility());
  _attachedCard->onVisibilityChanged += {this, &ZORCardToken::OnAttachedCardVisibilityChanged};
  _attachedCard->onAnimationsCancelled += {this, &ZORCardToken::OnAnimationsCancelled};
}

void ZORCardToken::Detach() {
  Cleanup();
  if (_attachedCard) transform()->SetParent(_attachedCard->transform()->parent());
  _attachedCard = nullptr;
}

void ZORCardToken::Disable() {
  Detach();
  object()->SetActive(false);
}

void ZORCardToken::Cleanup() {
  if (!_attachedCard) return;
  _attachedCard->onVisibilityChanged -= {this, &ZORCardToken::OnAttachedCardVisibilityChanged};
  _attachedCard->onAnimationsCancelled -= {this, &ZORCardToken::OnAnimationsCancelled};
}

void ZORCardToken::OnAttachedCardVisibilityChanged(bool argVisible) {
  object()->SetActive(argVisible);
}

void ZORCardToken::OnDestroyed() {
  Cleanup();
}

}  // namespace ZOR
