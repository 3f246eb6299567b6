#include "gamelogic/ZORGameLogic.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

void ZORGameLogic::ShowCongrats(const std::shared_ptr<ZORGameWonResult>&) {
  OnResultsScreenSkipped(true);
}

void ZORGameLogic::OnEndGameFlowFinished() {
  const auto ui = ZAVUIManager::instance();
  ui->DismissResultsUI();
  ui->SetUIForAfterGame();
}

}  // namespace ZOR
