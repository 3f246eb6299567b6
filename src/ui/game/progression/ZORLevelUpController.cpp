#include "ui/game/progression/ZORLevelUpController.h"

#include "app/ZORGameManagerBase.h"
#include "engine/ui/Label.h"
#include "foundation/ZORTimerManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORButton.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZORLevelUpController)

void ZORLevelUpController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("delayBeforeAutoProgressionRefresh", delayBeforeAutoProgressionRefresh);
  fields("levelUpPopupOffset", levelUpPopupOffset);
}

void ZORLevelUpController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORLevelUpElements::doneButton, {this, &ZORLevelUpController::Leave});
}

void ZORLevelUpController::SetData(uint32_t argLevel, const std::string& argRewardText, engine::Callback<> argOnDone) {
  level = argLevel;
  rewardText = argRewardText;
  handleDismissedCallback = std::move(argOnDone);
  // Uses the level that is shown. The player's real level may be higher already.
  Set(isSignificantLevel, ZORProgressionManager::instance()->IsSignificantLevel(argLevel));
}

void ZORLevelUpController::ShowState(ZORLevelUpElements& layout) {
  layout.txtLevel->SetOverrideId(LocKey::ZOR::YOUVE_REACHED_LEVEL_X,
                                 {LocalizationExtensions::ToDelimitedString(level)});
  layout.txtReward->object()->SetActive(!rewardText.empty());
  layout.txtReward->text(rewardText);
  layout.significantLevelObject->SetActive(isSignificantLevel);
  // On an upright phone, the card moves down to leave space for the progression bar.
  const ZORLayout& screen = ZAVUIManager::currentLayout();
  const auto bar = ZAVUIManager::instance()->progressionBarController;
  const bool makesWay = screen.device == ZORLayoutDevices::Phone &&
                        screen.orientation == ZORLayoutOrientations::Portrait && bar && bar->visible();
  const glm::vec3 place = layout.card->localPosition();
  layout.card->localPosition({place.x, makesWay ? levelUpPopupOffset : 0.0f, place.z});
}

void ZORLevelUpController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  StateChanged();
}

void ZORLevelUpController::TitleListShown() {
  Set(isSignificantLevel, false);
}

void ZORLevelUpController::ViewWillBeShown() {
  StateChanged();
  ZORGameManagerBase::instance()->AddFrameRateLimiterBlocker({this, &ZORLevelUpController::FrameRateBlocker});
}

void ZORLevelUpController::ViewWasShown() {
  countdownNewTitle = ZORTimerManager::instance()->StartCountdownTimer(delayBeforeAutoProgressionRefresh,
                                                                       {this, [this] { HandleRefreshUITitle(); }});
}

void ZORLevelUpController::HandleRefreshUITitle() {
  ZAVUIManager::instance()->ShowProgressionAutomaticTitle();
  const auto hooks = ZORCoreAudioHooks::instance();
  if (!hooks) return;
  hooks->progressionLevelUpPopup.Play();
  if (isSignificantLevel) hooks->progressionLevelUpPopupCelebration.Play();
}

void ZORLevelUpController::ViewWillBeDismissed() {
  if (countdownNewTitle) countdownNewTitle->Stop();
}

void ZORLevelUpController::ViewWasDismissed() {
  ZORGameManagerBase::instance()->RemoveFrameRateLimiterBlocker({this, &ZORLevelUpController::FrameRateBlocker});
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
