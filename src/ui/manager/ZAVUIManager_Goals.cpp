#include "care/ZORSmartNotificationScheduler.h"
#include "events/core/ZOREventKinds.h"
#include "events/core/ZORObjectiveEventManagerBase.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "goals/ZORGoalsManager.h"
#include "goals/screens/ZORGoalsController.h"
#include "goals/screens/ZORGoalsTutorialController.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {

namespace {

void LogPopup(const char* name) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::POPUP_SHOWN,
                                {{"parameter_popup_name", name}});
}

// The callback runs when the player has closed the tutorial.
void ShowTutorial(const engine::Ref<ZAVUIManager>& ui, const engine::Ref<ZORPaginatedPopupController>& tutorial,
                  const char* name, const engine::Callback<>& onDone) {
  if (!tutorial) return onDone();
  tutorial->SetOnCloseButtonPressed({tutorial, [ui, tutorial, onDone] {
                                       if (ui->DismissView(tutorial)) onDone();
                                     }});
  LogPopup(name);
  ui->ShowView(tutorial);
}

}  // namespace

// --- Screens ---

void ZAVUIManager::ShowGoalsUI(engine::Callback<> argOnDone, bool argShouldAwardGoals) {
  const auto goals = Available<ZORGoalsManager>();
  if (!goals || IsShowingUI<ZORGoalsController>()) return argOnDone();
  goals->EvaluateGoals();
  // The screen shows the new goals, so their toast isn't needed.
  DismissToastsOfType(ZORToastManagerToastType::NewGoals);
  LogPopup("goals_popup");
  if (!argShouldAwardGoals && ZORSmartNotificationScheduler::Static_IsCapabilityEnabled()) {
    ZORSmartNotificationScheduler::instance()->IncrementHistoryForTag(ZORSmartNotificationTag::Goals);
  }
  goalController = InstantiateMultiLayoutUI<ZORGoalsController>(
      goals->isPremiumGoalEnabled() ? prefabDefs().fourSlotGoalsMainMenuPath : prefabDefs().goalsMainMenuPath);
  if (!goalController) return argOnDone();
  goalController->delOnDoneButtonPressed = std::move(argOnDone);
  goalController->shouldAwardGoalsIfNeeded = argShouldAwardGoals;
  ShowView(goalController);
}

void ZAVUIManager::ShowGoalsTutorialPopup(engine::Callback<> argOnDone) {
  const auto tutorial = InstantiateMultiLayoutUI<ZORGoalsTutorialController>(prefabDefs().goalsTutorialPopupPath);
  if (tutorial) tutorial->SetGoalDescText(ZORLocalization::Get(LocKey::ZOR::GOAL_INFO_POPUP_EXAMPLE));
  ShowTutorial(this, tutorial, "daily_goals_info_panel", argOnDone);
}

void ZAVUIManager::ShowGoalsAchievementsTutorialPopup(engine::Callback<> argOnDone) {
  const auto tutorial =
      InstantiateMultiLayoutUI<ZORAchievementsTutorialController>(prefabDefs().goalsAchievementsTutorialPopupPath);
  ShowTutorial(this, tutorial, "achievement_info_panel", argOnDone);
}

void ZAVUIManager::DismissAllSagaMaps() {
  for (const auto& event : AllEventManagersOf<ZORObjectiveEventManagerBase>()) event->DismissSagaMap();
}

bool ZAVUIManager::DoSimpleSkipOfGoalsAnimationsSequence() {
  if (!goalController) return false;
  goalController->CloseWithoutAwards();
  return true;
}

// --- The badge on the goals' button ---

int32_t ZAVUIManager::GetAmountShouldShowOnGoalsBadge() const {
  const auto goals = Available<ZORGoalsManager>();
  return goals && (goals->hasOldGoals() || !goals->hasEverShownGoalsTutorial()) ? 1 : 0;
}

bool ZAVUIManager::ShouldShowBadgeOnGoalsButton() const {
  const auto goals = Available<ZORGoalsManager>();
  return goals && goals->goalAnimationsEnabled() && GetAmountShouldShowOnGoalsBadge() > 0;
}

// While a toast for new goals is waiting, there is no badge yet: the toast's animation adds the badge.
void ZAVUIManager::UpdateGoalsButtonBadgeIfNeeded() {
  const auto goals = Available<ZORGoalsManager>();
  if (goals && toolBar) BadgeGoalsButton(ShouldShowBadgeOnGoalsButton() && !goals->isNewGoalsToastQueued());
}

// --- Before another deal ends the present one ---

void ZAVUIManager::WhenDealMayEnd(engine::Callback<> deal, const ZORDealDescription& next) {
  const bool endsStreak = !GetPriceOfAnotherDeal().empty() && !ZORGameLogic::instance()->IsInPlay(next);
  endsStreak ? ShowDealForfeitPopup(std::move(deal), false) : deal();
}

void ZAVUIManager::ShowDealForfeitPopup(engine::Callback<> argDealAction, bool argShowGoalsRedeal) {
  const auto logic = ZORGameLogic::instance();
  const bool isBegun = logic->IsGameInProgress() && logic->logicStateBase().movesMade > 0;
  const bool isLost = !argShowGoalsRedeal && logic->IsDealAtStake();  // the same cards again are no loss
  if (!isBegun && !isLost) return argDealAction();
  using enum LocKey::ZOR;
  const ZORPrompt prompt{.title = DEAL_IN_PROGRESS_TITLE,
                         .text = argShowGoalsRedeal ? GOAL_DEAL_IN_PROGRESS_MESSAGE : DEAL_IN_PROGRESS_MESSAGE,
                         .image = "Message Box Images/Img_Popup_Icon_MessageBox_Warning_",
                         .button1 = {CANCEL, ZORMessageBoxButtonColor::Red},
                         .button2 = {argShowGoalsRedeal ? REDEAL : NEW_DEAL, ZORMessageBoxButtonColor::Blue}};
  const auto box = ShowPrompt(prompt, nullptr, std::move(argDealAction));
  if (!argShowGoalsRedeal) box->SetMainText(ZORLocalization::JoinSentences(prompt.text.Get(), GetPriceOfAnotherDeal()));
}

}  // namespace ZOR
