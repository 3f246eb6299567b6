#include "goals/progression/ZORProgressionManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/game/progression/ZORGenderPickerController.h"
#include "ui/game/progression/ZORLevelUpController.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

// --- The bar ---

void ZAVUIManager::ShowProgressionUI(bool isInteractable, engine::Callback<> argShownCallback) {
  if (!progressionBarController) return argShownCallback();
  progressionBarController->ShowProgressionUI(currentLayout(), isInteractable, std::move(argShownCallback));
}

void ZAVUIManager::HideProgressionUI(engine::Callback<> argHiddenCallback) {
  if (progressionBarController) progressionBarController->HideProgressionUI(std::move(argHiddenCallback));
}

void ZAVUIManager::SetProgressUIInteractable(bool isInteractable) {
  if (!progressionBarController) return;
  progressionBarController->SetInteractable(isInteractable);
  progressionBarController->BringToFront();
}

void ZAVUIManager::ShowProgressionAutomaticTitle() {
  if (progressionBarController) progressionBarController->ShowTitlesUnlocked();
}

void ZAVUIManager::StartProgressionAnimation(const std::vector<engine::Ref<engine::Transform>>& argOrigins,
                                             uint32_t argAmount, engine::Callback<> argOnComplete) {
  if (!progressionBarController) return;
  progressionBarController->StartProgressionAnimation(argOrigins, argAmount, std::move(argOnComplete));
}

void ZAVUIManager::CancelProgressionAnimations(bool argUseOnComplete, bool argCancelCompleteCallback) {
  if (!progressionBarController) return;
  progressionBarController->CancelAnimation(argUseOnComplete);
  if (IsTapToSkipWinAnimEnabled() && argCancelCompleteCallback) {
    progressionBarController->CancelProgressionAnimationCompleteCallback();
  }
}

// --- Levels and titles ---

void ZAVUIManager::ShowLevelUpDialog(uint32_t argNewLevel, const std::string& argRewardText,
                                     engine::Callback<> argOnDone) {
  levelUpController = InstantiateMultiLayoutUI<ZORLevelUpController>(prefabDefs().levelUpPath);
  if (!levelUpController) return argOnDone();
  levelUpController->SetData(argNewLevel, argRewardText, {this, [this, argOnDone] {
                                                            DismissView(levelUpController);
                                                            argOnDone();
                                                          }});
  ShowView(levelUpController);
  LevelUpDialogShown();
}

bool ZAVUIManager::IsLevelUpViewShowing() const {
  return static_cast<bool>(GetTopmostUI().As<ZORLevelUpController>());
}

void ZAVUIManager::ShowGenderPickerDialog(engine::Callback<> argOnDone) {
  const auto picker = InstantiateMultiLayoutUI<ZORGenderPickerController>(prefabDefs().genderPickerPath);
  if (!picker) return argOnDone();
  picker->genderPickedCallback = {
      this, [this, picker, argOnDone](ZORGender gender) {
        const bool isMale = gender == ZORGender::Male;
        const auto hooks = ZORCoreAudioHooks::instance();
        (isMale ? hooks->progressionGenderMalePicked : hooks->progressionGenderFemalePicked).Play();
        ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                      isMale ? ZORAnalyticsKeys::TITLE_KING : ZORAnalyticsKeys::TITLE_QUEEN);
        ZORProgressionManager::instance()->SetTitleGenderSelected(gender);
        DismissView(picker);
        argOnDone();
      }};
  ShowView(picker);
}

}  // namespace ZOR
