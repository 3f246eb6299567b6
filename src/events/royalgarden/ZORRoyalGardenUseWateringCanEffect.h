#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace engine {
class ClipPlayer;
}

namespace ZOR {

class ZORTweenerBase;

// A can that waters a cell, and is gone afterwards.
class ZORRoyalGardenUseWateringCanEffect final : public engine::Component {
 public:
  // Not started yet: the board plays it with all that follows from the water.
  std::shared_ptr<ZORTweenerBase> GetEffectTween();
  // As if it had played out.
  void EndEffect();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::ClipPlayer> animationComponent;
  std::shared_ptr<ZORTweenerBase> animTweener;
};

}  // namespace ZOR
