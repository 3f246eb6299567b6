#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "ui/game/results/ZORDeckThemeResultsFlow.h"
#include "ui/game/results/ZORResultsController.h"

namespace ZOR {

class ZORTimerBase;

// Shows the next deck theme on the results screen. The progress bar moves once, as soon as no popup covers the screen.
// When the device is turned while the bar moves, the bar moves again from the start.
class ZORDeckThemeResultsScreenElement final : public engine::Component, public virtual ZAVIResultsModularContent {
 public:
  static constexpr float DECK_THEME_FLOW_DELAY = 0.6f;

  void Configure(const ZORDeckThemeResultsFlow& flow);

  void Init(ZORResultsController&) override {}
  void ContainerWasShown(ZORResultsController&) override {}
  void ContainerWillBeDismissed(ZORResultsController&) override { CallOffFlow(); }
  void ContainerWasDismissed(ZORResultsController&) override {}
  void DoUpdate(ZORTimeVals timeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

  // False while popups are open over the results screen or may still open. Animations of the results screen wait for
  // true.
  static bool IsNothingInTheWay();

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void RunInitFromCallbacks();
  void RefreshFromCallbacks();
  void CallOffFlow();

  engine::Ref<ZORDeckThemeProgressContainer> container;
  ZORDeckThemeResultsFlow _flow;
  bool flowRequested = false;
  std::shared_ptr<ZORTimerBase> flowDelayTimer;
};

}  // namespace ZOR
