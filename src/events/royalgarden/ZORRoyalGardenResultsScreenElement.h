#pragma once

#include "ui/framework/views/ZORMultiLayoutElementBase.h"
#include "ui/game/results/ZORResultsController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace ZOR {

// The garden among the results: how many cans wait, how long it lasts, and the way there.
class ZORRoyalGardenResultsScreenElement final : public ZORPresentedElement, public virtual ZAVIResultsModularContent {
 public:
  void Init(ZORResultsController& results) override;
  void ContainerWasShown(ZORResultsController&) override {}
  void ContainerWillBeDismissed(ZORResultsController&) override {}
  void ContainerWasDismissed(ZORResultsController&) override {}
  void DoUpdate(ZORTimeVals) override {}

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> wateringCanCounterLabel;
  engine::Ref<engine::Label> eventTimeRemainingLabel;
  engine::Ref<engine::Label> buttonCtaLabel;
  engine::Ref<engine::Button> royalGardenButton;
};

}  // namespace ZOR
