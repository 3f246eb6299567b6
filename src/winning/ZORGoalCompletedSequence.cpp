#include "winning/ZORGoalCompletedSequence.h"

#include "gamelogic/ZORGameLogic.h"
#include "goals/screens/ZORGoalsController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

void ZORGoalCompletedSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  const auto ui = ZAVUIManager::instance();
  ui->HideProgressionUI();
  ui->ShowGoalsUI(WhileItLasts([this] { Complete(); }), true);
  if (!ui->goalController) return;
  const auto logic = ZORGameLogic::instance();
  ui->goalController->onCloseToDealGoalGame = {logic, [logic] { logic->ForceCancelWinningSequences(false); }};
  if (ui->IsTapToSkipWinAnimEnabled()) ui->SetTapToSkipVisibility(true, false, 0.0f);
}

bool ZORGoalCompletedSequence::PerformTapToSkip() {
  const auto screen = ZAVUIManager::instance()->goalController;
  return screen && screen->SkipAwards();
}

}  // namespace ZOR
