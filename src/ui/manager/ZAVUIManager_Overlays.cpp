#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/LinearLayout.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORTimers.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/framework/popups/ZORLoadingScreenBackgroundDummy.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/game/header/ZORDealNumberLabelController.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORVictoryAnimation.h"

namespace ZOR {

void ZAVUIManager::SetTapToSkipVisibility(bool visibility, bool forceTopLayer, float delayStart) {
  const auto logic = ZORGameLogic::instance();
  if (visibility && !(logic && logic->IsDoingWinningSequence())) return;
  if (delaytapToSkipStartTimer) delaytapToSkipStartTimer->Stop();
  if (!tapToSkipClone && visibility) {
    if (const auto prefab = prefabDefs().tapToSkipUIPath.LoadFromResources<engine::SceneObject>()) {
      tapToSkipClone = engine::Instantiate(prefab, uiRoot);
      if (delayStart > 0.0f) tapToSkipClone->SetActive(false);
    }
  }
  if (!tapToSkipClone) return;
  delaytapToSkipStartTimer = ZORTimerManager::instance()->StartCountdownTimer(
      delayStart, {this, [this, visibility, forceTopLayer] { ApplyTapToSkipVisibility(visibility, forceTopLayer); }});
}

void ZAVUIManager::ApplyTapToSkipVisibility(bool visibility, bool forceTopLayer) {
  tapToSkipClone->SetActive(visibility);
  if (!visibility) return;
  // On an upright screen, the goals have buttons at the lower edge, so the skip button stands higher.
  const bool isOverFoot = goalController && !isLandscape();
  if (const auto row = tapToSkipClone->GetComponentInChildren<engine::HorizontalLayout>()) {
    // When the text after a win stands beside the cards, the skip button stands below that text.
    const auto beside = tapToSkipClone->transform()->Find("Beside");
    const bool isBeside = beside && !goalController && ZORVictoryAnimation::StandsBesideCards();
    const float x = isBeside ? beside->localPosition().x + ZORVictoryAnimation::GetSideMargin() : 0.0f;
    row->rectTransform()->anchoredPosition({x, isOverFoot ? tapToSkipHeightOverGoals : tapToSkipHeight});
  }
  if (forceTopLayer || !isLandscape()) tapToSkipClone->transform()->SetAsLastSibling();
  if (tapToSkipUITimerSafeHideDelay <= 0.0f) return;
  if (tapToSkipUITimer) tapToSkipUITimer->Stop();
  tapToSkipUITimer = ZORTimerManager::instance()->StartCountdownTimer(
      tapToSkipUITimerSafeHideDelay, {this, [this] { tapToSkipClone->SetActive(false); }});
}

void ZAVUIManager::ShowLoadingScreenBackgroundDummy() {
  if (!loadingScreenBackgroundDummy) {
    const auto prefab = prefabDefs().loadingScreenBackgroundDummy.LoadFromResources<ZORLoadingScreenBackgroundDummy>();
    if (!prefab) return;
    loadingScreenBackgroundDummy = engine::Instantiate(prefab, GetOverlayCanvasRoot());
  }
  loadingScreenBackgroundDummy->Show();
}

void ZAVUIManager::DismissLoadingScreenBackgroundDummy(bool dismissImmediately, engine::Callback<> onDismissed) {
  if (!loadingScreenBackgroundDummy) return onDismissed();
  loadingScreenBackgroundDummy->Dismiss(dismissImmediately, {this, [this, onDismissed = std::move(onDismissed)] {
                                                               loadingScreenBackgroundDummy->object()->Destroy();
                                                               loadingScreenBackgroundDummy = nullptr;
                                                               onDismissed();
                                                             }});
}

bool ZAVUIManager::IsLoadingScreenBackgroundDummyVisible() const {
  return loadingScreenBackgroundDummy && loadingScreenBackgroundDummy->isVisible();
}

void ZAVUIManager::StartPlayButtonGlow() {
  if (toolBar) toolBar->StartPlayButtonGlow();
}

void ZAVUIManager::StopPlayButtonGlow() {
  if (toolBar) toolBar->StopPlayButtonGlow();
}

void ZAVUIManager::FadeTableauBackgrounds(bool argShowHUD) {
  if (argShowHUD) {
    UpdateDealNumberLabelToggleVisibility(true);
  } else if (dealNumberLabelController) {
    dealNumberLabelController->SetToggleVisibility(false, false, true);
  }
}

}  // namespace ZOR
