#include "goals/ZORObjectiveAchievedSequence.h"

#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

void ZORObjectiveAchievedSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  if (delaySeconds > 0.0f) {
    After(delaySeconds, [this] { PlayAnimation(); });
  } else {
    PlayAnimation();
  }
}

void ZORObjectiveAchievedSequence::PlayAnimation() {
  const auto ui = ZAVUIManager::instance();
  const auto header = ui->inGameHeader;
  if (!header) return Complete();
  header->SetObjectiveDisplayAchievedState(true);
  header->PlayObjectiveCompleteAnimation(WhileItLasts([this, ui, header] {
    ui->HidePlayfieldBannerAds(true);
    header->CleanUpObjectiveCompleteAnimation();
    header->SetObjectiveContainerVisibility(false);
    Complete();
  }));
}

}  // namespace ZOR
