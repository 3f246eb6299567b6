#pragma once

#include "cards/ZORCardValues.h"
#include "engine/scene/Component.h"

namespace ZOR {

class ZORCard;

// A mark on one side of a card, which goes where the card goes and is seen when the card is.
class ZORCardToken : public engine::Component {
 public:
  engine::Ref<ZORCard> attachedCard() const { return _attachedCard; }

  // Leaves the card that it was on.
  virtual void Attach(engine::Ref<ZORCard> argAttachedCard, ZORCardSide argSide = ZORCardSide::Back);
  // It stays beside the card.
  virtual void Detach();
  virtual void Disable();

 protected:
  // From the card's face.
  virtual float tokenOffset() const { return 0.0001f; }
  // Overrides of these call the base's first.
  virtual void Cleanup();
  virtual void OnAnimationsCancelled() {}

  virtual void OnAttachedCardVisibilityChanged(bool argVisible);
  void OnDestroyed() override;

 private:
  engine::Ref<ZORCard> _attachedCard;
};

}  // namespace ZOR
