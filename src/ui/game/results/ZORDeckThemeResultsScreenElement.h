#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "ui/game/results/ZORDeckThemeResultsFlow.h"
#include "ui/game/results/ZORResultsController.h"

namespace ZOR {

class ZORTimerBase;

// The next deck theme on the results. Its bar moves once, when nothing lies over the results any more; on a device that
// was turned meanwhile it begins anew.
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

  // False while prompts are open over the results, or may still open. What moves on the results waits for them.
  static bool IsNothingInTheWay();

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void RunInitFromCallbacks();
  void RefreshFromCallbacks();
  void CallOffFlow();

  engine::Ref<ZORDeckThemeProgressContainer> container;  // set in the template
  ZORDeckThemeResultsFlow _flow;
  bool flowRequested = false;
  std::shared_ptr<ZORTimerBase> flowDelayTimer;
};

}  // namespace ZOR
