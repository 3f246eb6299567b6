#include <algorithm>

#include "app/DealInPlay.h"
#include "cards/ZORDealBase.h"
#include "events/core/ZOREventKinds.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/sagamap/ZORSagaMapEventManagerBase.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/ZORGoalsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/game/header/ZORDealNumberLabelController.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/replay/ZORReplayController.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using DealType = ZORDealBaseType;

}  // namespace

void ZAVUIManager::ShowDealBasedUI() {
  ShowDealBasedToolbarButtons();
  ShowDealBasedHeaderContent();
  ShowPlayfieldButton();
  if (const auto hub = Available<ZOREventsHubManager>()) hub->UpdatePlayfieldButton();
  AttemptToShowDealNumberLabel();
}

void ZAVUIManager::ShowDealBasedToolbarButtons() {
  const std::shared_ptr<ZORDealBase> deal = DealInPlay();
  toolBar->ShowToolbarButton(ZORToolbarButtons::Winning, deal && deal->type() == DealType::Winning);
  toolBar->ShowToolbarButton(ZORToolbarButtons::DailyChallenge, deal && deal->type() == DealType::Daily);
  toolBar->ShowToolbarButton(ZORToolbarButtons::Goals, ZORGoalsManager::IsGoalsEnabled());
  UpdateAutoCompleteToolbarButtonVisibility();
}

void ZAVUIManager::UpdateAutoCompleteToolbarButtonVisibility() {
  const bool hasDeclined = ZORGameLogic::instance()->declinedAutoComplete();
  toolBar->ShowToolbarButton(ZORToolbarButtons::Undo, !hasDeclined);
  toolBar->ShowToolbarButton(ZORToolbarButtons::AutoComplete, hasDeclined);
  if (hasDeclined) toolBar->SetInteractionWithToolbarButton(ZORToolbarButtons::AutoComplete, true);
}

void ZAVUIManager::ShowDealBasedHeaderContent() {
  if (ShouldShowAlternateHeaderContent()) {
    ShowAlternateHeaderContent();
    return;
  }
  inGameHeader->SetHeaderContentMode(IsPlayingObjectiveDeal() ? HeaderContentMode::Objective
                                                              : HeaderContentMode::Stats);
}

bool ZAVUIManager::IsPlayingObjectiveDeal() const {
  const auto events = AllEventManagersOf<ZORSagaMapEventManagerBase>();
  return IsDealGoingOn() &&
         std::any_of(events.begin(), events.end(), [](const auto& event) { return event->IsPlayingObjectiveDeal(); });
}

// --- Sliding the toolbar ---

void ZAVUIManager::SetToolbarShowing(bool argShowToolbar, engine::Callback<> onComplete) {
  if (toolBar && toolBar->IsToolbarShowing() != argShowToolbar) ToggleToolbar(std::move(onComplete));
}

void ZAVUIManager::ToggleToolbar(engine::Callback<> onCompleted) {
  toolBar->ToggleToolbar(std::move(onCompleted), true);
  const bool isShowing = toolBar->IsToolbarShowing();
  ForEachPlayfieldButton([isShowing](ZAVIPlayfieldButton& button) { button.OnToolbarToggled(isShowing); });
  UpdateDealNumberLabelToggleVisibility(true);
}

// --- The label that names the deal ---

void ZAVUIManager::AttemptToShowDealNumberLabel() {
  if (!dealNumberLabelController) return;
  const std::shared_ptr<ZORDealBase> deal = ZORGameLogic::instance()->currDealBase();
  const bool isShowing = ShouldShowDealNumberLabelForCurrentDeal(deal);
  dealNumberLabelController->SetLabelVisibility(isShowing);
  if (!isShowing) return;
  UpdateDealNumberLabelToggleVisibility(false);
  dealNumberLabelController->transform()->SetAsFirstSibling();
  dealNumberLabelController->SetDealNumberText(GetDealNumberLabelText(*deal));
}

// Random deals always have a number, the seed of their shuffle. Other deals may have none.
bool ZAVUIManager::ShouldShowDealNumberLabelForCurrentDeal(const std::shared_ptr<ZORDealBase>& deal) const {
  if (!deal || !prefabDefs().dealNumberLabelControllerPath.IsSet() || replayController) return false;
  if (deal->gameId() < 1 && deal->type() != DealType::Random) return false;
  return ShouldDealTypeShowDealNumberLabel(deal->type());
}

std::string ZAVUIManager::GetDealNumberLabelText(const ZORDealBase& deal) const {
  return ZORLocalization::Get(LocKey::ZOR::DEAL_DATE,
                              deal.type() == DealType::Random ? deal.randomSeed() : deal.gameId());
}

void ZAVUIManager::UpdateDealNumberLabelToggleVisibility(bool argAnimate) {
  if (!dealNumberLabelController) return;
  dealNumberLabelController->SetToggleVisibility(ShouldShowDealNumberLabelOnPortrait(), true, argAnimate);
}

bool ZAVUIManager::ShouldShowDealNumberLabelOnPortrait() const {
  return dealNumberLabelController && !toolBar->IsToolbarShowing();
}

// --- A solution is shown ---

engine::Ref<ZORReplayController> ZAVUIManager::ShowReplayControls() {
  replayController = InstantiateMultiLayoutUI<ZORReplayController>(prefabDefs().smhtwPath);
  if (replayController) persistentViews.Add(replayController);
  return replayController;
}

void ZAVUIManager::HideReplayControls() {
  if (replayController) {
    persistentViews.Remove(replayController);
    replayController->object()->Destroy();
    replayController = nullptr;
  }
  ResetHUDHeaderValues();
}

}  // namespace ZOR
