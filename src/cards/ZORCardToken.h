#pragma once

#include "cards/ZORCardValues.h"
#include "engine/scene/Component.h"

namespace ZOR {

class ZORCard;

// A mark on one side of a card. The token moves, shows and hides with the card.
class ZORCardToken : public engine::Component {
 public:
  engine::Ref<ZORCard> attachedCard() const { return _attachedCard; }

  // A token that is on another card leaves that card first.
  virtual void Attach(engine::Ref<ZORCard> argAttachedCard, ZORCardSide argSide = ZORCardSide::Back);
  // Leaves the card. The token stays at the same place of the table.
  virtual void Detach();
  virtual void Disable();

 protected:
  // The distance between the token and the surface of its card.
  virtual float tokenOffset() const { return 0.0001f; }
  // Classes that override these functions must call the base class's version first.
  virtual void Cleanup();
  virtual void OnAnimationsCancelled() {}

  virtual void OnAttachedCardVisibilityChanged(bool argVisible);
  void OnDestroyed() override;

 private:
  engine::Ref<ZORCard> _attachedCard;
};

}  // namespace ZOR
