#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace engine {
class ClipPlayer;
}

namespace ZOR {

class ZORTweenerBase;

// A watering can that appears over a cell, waters it, and disappears.
class ZORRoyalGardenUseWateringCanEffect final : public engine::Component {
 public:
  // Returns a tween that the caller has to start.
  std::shared_ptr<ZORTweenerBase> GetEffectTween();
  // Ends the animation early and removes the watering can.
  void EndEffect();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::ClipPlayer> animationComponent;
  std::shared_ptr<ZORTweenerBase> animTweener;
};

}  // namespace ZOR
