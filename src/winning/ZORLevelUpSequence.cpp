#include "winning/ZORLevelUpSequence.h"

#include "goals/progression/ZORProgressionManager.h"
#include "ui/game/progression/ZORLevelUpController.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

void ZORLevelUpSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  const auto ui = ZAVUIManager::instance();
  const std::string reward = ZORProgressionManager::instance()->GetRewardTextForPlayerLevel(newLevel, previousLevel);
  // Shows the experience bar, which is hidden if the player has skipped an earlier step.
  ui->ShowProgressionUI(true);
  ui->ShowLevelUpDialog(newLevel, reward, WhileItLasts([this] { HandleLevelUpDonePressed(); }));
  ui->SetProgressUIInteractable(true);
  if (ui->progressionBarController) {
    ui->progressionBarController->SetOnTitleListShown({ui, [ui] {
                                                         if (ui->levelUpController) {
                                                           ui->levelUpController->TitleListShown();
                                                         }
                                                       }});
  }
  if (ui->IsTapToSkipWinAnimEnabled()) ui->SetTapToSkipVisibility(false, false, 0.0f);
}

void ZORLevelUpSequence::HandleLevelUpDonePressed() {
  const auto ui = ZAVUIManager::instance();
  const auto progression = ZORProgressionManager::instance();
  if (hideProgressionUIAfterClose) ui->HideProgressionUI();
  const ZORTitleData* title = progression->GetRewardForPlayerLevel(newLevel, previousLevel);
  const bool hasTwoWordings = title && !ZORProgressionManager::TitlesForLevelAreGenderNeutral(*title);
  if (progression->GetTitleGenderSelected() != ZORGender::Unknown || !hasTwoWordings) return Complete();
  ui->ShowGenderPickerDialog(WhileItLasts([this] { Complete(); }));
}

}  // namespace ZOR
