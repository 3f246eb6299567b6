#include "daily/challenges/ZORDailyChallengesController.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintManager.h"
#include "ui/game/results/ZORResultsController.h"
#include "ui/game/toolbar/ZORToolbarButtons.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

// Plays no sound, because the celebration before the results was loud enough.
engine::Ref<ZORResultsController> ZAVUIManager::ShowResultsUI(bool performNewRecordAnimations,
                                                              engine::Callback<> onTweenInComplete) {
  const auto results = InstantiateMultiLayoutUI(resultsUIPrefab);
  results->SetPerformNewRecordAnimations(performNewRecordAnimations);
  ShowView(results, {.onComplete = std::move(onTweenInComplete), .playDefaultSound = false});
  return results;
}

bool ZAVUIManager::IsResultsUIShowing() const {
  return IsShowingUI<ZORResultsController>();
}

void ZAVUIManager::DismissResultsUI() {
  if (const auto results = GetShowingUI<ZORResultsController>()) DismissView(results);
  TryToShowPlayfieldBannerAd();
}

void ZAVUIManager::CloseScreensForDeal() {
  if (!IsResultsUIShowing()) DismissAllViewsImmediately();  // DealGame closes the results
}

void ZAVUIManager::SetUIForAfterGame() {
  SetToolBarButtonsForAfterGame();
  ShowDealBasedUI();
  // Updates the calendar's play button, which shows whether the selected day is being played.
  if (const auto calendar = GetShowingUI<ZORDailyChallengesController>()) calendar->SelectDay(calendar->selectedDay());
  if (const auto hints = ZORGameLogic::instance()->hintManagerBase()) hints->ClearCardHighlights();
}

void ZAVUIManager::SetToolBarButtonsForAfterGame() {
  SetUIButtonInteraction(true);
  SetToolBarButtonInteraction(ZORToolbarButtons::Undo, false);
  SetToolBarButtonInteraction(ZORToolbarButtons::Hint, false);
}

glm::vec2 ZAVUIManager::GetCrossPromoResultsImagePixelSize() const {
  return UIToScreenSpace(resultsUIPrefab->GetResultsPromoImageSize(supportedLayouts().device));
}

}  // namespace ZOR
