#include "daily/multiplayer/ZORMultiplayerGhostMatchReplayer.h"
#include "events/core/ZAVIDealEventManager.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

constexpr float AUTOCOMPLETE_INTERVAL_TIME = 0.15f;

}  // namespace

bool ZORGameLogic::AttemptToShowAutoCompletePopUp() {
  if (_isAutoCompleteRunning || _declinedAutoComplete || HasGameBeenWon() || IsGameBeingReplayed()) return false;
  const auto event = GetEventOfCurrentDeal();
  if (event && !event->ShouldAutoCompleteForCurrDealObjective()) return false;
  if (!IsGameReadyForAutoComplete()) return false;
  OnAutoCompleteReady();
  return true;
}

void ZORGameLogic::OnAutoCompleteReady() {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::AUTO_COMPLETE,
                                 .text = LocKey::ZOR::AUTO_COMPLETE_PROMPT,
                                 .image = "Message Box Images/Img_Popup_Icon_AutoComplete_",
                                 .button1 = {LocKey::ZOR::CANCEL, ZORMessageBoxButtonColor::Grey},
                                 .button2 = {LocKey::ZOR::COMPLETE}};
  const engine::Callback<> decline{this, [this] { SetDeclinedAutoComplete(true); }};
  ZAVUIManagerBase::instance()
      ->ShowPrompt(kPrompt, decline, {this, &ZORGameLogic::StartAutoComplete})
      ->SetCancelAction(decline);
}

void ZORGameLogic::SetDeclinedAutoComplete(bool argDeclinedAutoComplete) {
  _declinedAutoComplete = argDeclinedAutoComplete;
  if (argDeclinedAutoComplete) StartGameplayTimerIfNeeded();
}

void ZORGameLogic::RevalidateAutoComplete() {
  if (_declinedAutoComplete && !IsGameReadyForAutoComplete()) _declinedAutoComplete = false;
}

void ZORGameLogic::StartAutoComplete() {
  if (_isAutoCompleteRunning || !IsGameReadyForAutoComplete()) return;
  ZAVUIManagerBase::instance()->DismissToastsOfType(ZORToastManagerToastType::GoalProgress);
  StartGameplayTimerIfNeeded();
  _isAutoCompleteRunning = true;
  autoCompleteMoveTimer = ZORTimerManager::instance()->StartIntervalTimer(AUTOCOMPLETE_INTERVAL_TIME,
                                                                          {this, &ZORGameLogic::AdvanceAutoComplete});
}

void ZORGameLogic::AdvanceAutoComplete() {
  if (HasGameBeenWon() || (multiplayerReplayer && !multiplayerReplayer->IsPlayingMatch())) StopAutoComplete();
}

void ZORGameLogic::StopAutoComplete() {
  if (autoCompleteMoveTimer) autoCompleteMoveTimer->Stop();
  autoCompleteMoveTimer = nullptr;
  _declinedAutoComplete = false;
  _isAutoCompleteRunning = false;
}

}  // namespace ZOR
