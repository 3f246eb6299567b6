#pragma once

#include <string>

#include "ui/framework/views/ZORMultiLayoutElementBase.h"
#include "ui/game/results/ZORResultsController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace ZOR {

// The garden's part of the results: the number of unused cans, the event's remaining time, and a button that opens the
// garden.
class ZORRoyalGardenResultsScreenElement final : public ZORPresentedElement, public virtual ZAVIResultsModularContent {
 public:
  // Closes the results and opens the garden, or the list of all events if the garden event is over.
  static void LeaveForGarden(const std::string& entryPoint);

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
