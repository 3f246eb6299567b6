#pragma once

#include <glm/vec2.hpp>
#include <memory>

#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class CanvasGroup;
}

namespace ZOR {

class ZORButton;
class ZORImageFlasher;
class ZORTweenerBase;

// The mini-shuffle button in one screen layout.
class QuarrowMiniShuffleButtonElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZORButton> miniShuffleButton;
  engine::Ref<ZORImageFlasher> miniShuffleButtonFlasher;

  void SetMiniShuffleButtonVisibility(bool visible, bool animate);
  void PerformMiniShufflePerfectWinAnimation();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::CanvasGroup> miniShuffleButtonCanvasGroup;
  std::shared_ptr<ZORTweenerBase> visiblityTweener;
  std::shared_ptr<ZORTweenerBase> miniShuffleScaleTweener;
};

}  // namespace ZOR
