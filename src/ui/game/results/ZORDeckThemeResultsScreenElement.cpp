#include "ui/game/results/ZORDeckThemeResultsScreenElement.h"

#include <utility>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORTimers.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/game/results/ZORDeckThemeProgressContainer.h"

namespace ZOR {

ENGINE_COMPONENT(ZORDeckThemeResultsScreenElement)

void ZORDeckThemeResultsScreenElement::Configure(const ZORDeckThemeResultsFlow& flow) {
  _flow = flow;
  if (isActiveAndEnabled()) OnEnable();
}

void ZORDeckThemeResultsScreenElement::OnEnable() {
  if (!_flow.getDisplayParams) return;
  RunInitFromCallbacks();
  _flow.subscribeToProgressUpdates({this, &ZORDeckThemeResultsScreenElement::RefreshFromCallbacks});
}

void ZORDeckThemeResultsScreenElement::CallOffFlow() {
  flowRequested = false;
  if (const auto timer = std::exchange(flowDelayTimer, nullptr)) timer->Stop();
}

void ZORDeckThemeResultsScreenElement::OnDisable() {
  CallOffFlow();
  container->CancelAnimationAndForceEndState();
  _flow.unsubscribeFromProgressUpdates({this, &ZORDeckThemeResultsScreenElement::RefreshFromCallbacks});
}

void ZORDeckThemeResultsScreenElement::RunInitFromCallbacks() {
  const ZORDeckThemeResultsDisplayParams params = _flow.getDisplayParams();
  container->SetDeckTheme(params.deckThemeID);
  container->SetProgressBarFill(params.shouldStartFlow ? params.flowStartProgressPercentage
                                                       : params.progressPercentage);
  container->SetRemainingProgressText(params.shouldStartFlow ? params.flowStartRemainingGames : params.remainingGames);
  container->SetGodRaysEnabled(params.shouldStartFlow);
  flowRequested = params.shouldStartFlow;
}

void ZORDeckThemeResultsScreenElement::RefreshFromCallbacks() {
  const ZORDeckThemeResultsDisplayParams params = _flow.getDisplayParams();
  object()->SetActive(params.showProgress);
  if (!params.showProgress) return;
  container->SetDeckTheme(params.deckThemeID);
  container->SetProgressBarFill(params.progressPercentage);
  container->SetRemainingProgressText(params.remainingGames);
}

bool ZORDeckThemeResultsScreenElement::IsNothingInTheWay() {
  const auto logic = ZORGameLogic::instance();
  return (!logic || logic->haveResultsCheckedPrompts()) &&
         ZAVUIManagerBase::instance()->GetTopmostUI().As<ZORResultsController>();
}

void ZORDeckThemeResultsScreenElement::DoUpdate(ZORTimeVals) {
  if (!flowRequested || !IsNothingInTheWay()) return;
  flowRequested = false;
  const OnTimerCompleteCallback run{this, [this] {
                                      flowDelayTimer = nullptr;
                                      // A popup may have opened during the delay. Then the animation waits until the
                                      // popup has closed.
                                      flowRequested = !IsNothingInTheWay();
                                      if (!flowRequested) _flow.runFlow(container);
                                    }};
  flowDelayTimer = engine::Make<ZORCountdownTimer>(DECK_THEME_FLOW_DELAY, run);
  flowDelayTimer->Start();
}

void ZORDeckThemeResultsScreenElement::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("container", container);
}

}  // namespace ZOR
