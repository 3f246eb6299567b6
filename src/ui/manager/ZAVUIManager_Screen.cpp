#include <algorithm>

#include "account/ZORCloudSaveManager.h"
#include "app/DealInPlay.h"
#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBase.h"
#include "cards/playfield/ZORPlayfield.h"
#include "daily/challenges/ZORDailyChallengeVictoryAnimation.h"
#include "events/core/ZOREventKinds.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "events/minigames/ZORMiniGameManager.h"
#include "events/sagamap/ZORSagaMapEventManagerBase.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORCrossPromoResultScreenTray.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/header/ZORDealNumberLabelController.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/game/replay/ZORReplayController.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORCoordinatesUtil.h"
#include "ui/manager/toasts/ZORToastManager.h"

namespace ZOR {

// Tells all parts of the UI that are not on the view stack about the new size, in a fixed order.
void ZAVUIManager::HandleScreenResize() {
  ZAVUIManagerBase::HandleScreenResize();
  const ZORLayout& layout = currentLayout();
  const auto tell = [&layout](const engine::Ref<ZAVIMultiLayoutUI>& part) {
    if (part) part->HandleScreenSizeChanged(layout);
  };
  // Views that are shrinking into a button disappear at once, because the button has moved.
  for (const auto& genie : std::exchange(activeGenieEffectTweeners, {})) {
    ZORTweenManager::instance()->RemoveTweener(genie, false);
  }
  tell(progressionBarController);
  if (toastManager) toastManager->HandleScreenSizeChanged();
  tell(playMenu);
  tell(toolBar);
  tell(inGameHeader);
  tell(replayController);
  if (dailyChallengeVictoryAnimation) dailyChallengeVictoryAnimation->HandleScreenSizeChanged(layout);
  ForEachPlayfieldButton([&layout](ZAVIPlayfieldButton& button) { button.HandleScreenSizeChanged(layout); });
  for (const auto& event : AllEventManagersOf<ZORSagaMapEventManagerBase>()) tell(event->sagaMapScreen());
  if (const auto cloud = Available<ZORCloudSaveManager>()) cloud->HandleScreenSizeChanged(layout);

  UpdatePlayfieldBannerAdSpace();
  if (CurrentGameStateAllowsPlayfieldBannerAds()) {
    TryToShowPlayfieldBannerAd();
    if (!IsPlayfieldBannerAdObjectActive()) ZORAdManager::instance()->DismissBannerAd();
  }
  if (toolBar) toolBar->UpdateCrossPromoTrayOpenedPosition();
  if (resultsScreenCrossPromoTray) resultsScreenCrossPromoTray->SetupCrossPromoTray();
  if (inGameHeader) inGameHeader->ToggleHeaderIfVisible();
  onScreenSizeChanged.Trigger(layout);
  tell(dealNumberLabelController);
}

// Called after HandleScreenResize, when the table has its new size.
void ZAVUIManager::UpdateUIForPlayfieldChange() {
  ZAVUIManagerBase::UpdateUIForPlayfieldChange();
  if (const auto miniGames = Available<ZORMiniGameManager>()) miniGames->HandleScreenSizeChanged();
  const auto logic = ZORGameLogic::instance();
  const auto playfield = logic ? logic->playfieldBase() : nullptr;
  if (!playfield || !inGameHeader) return;
  const glm::vec2 place = playfield->GetUIButtonPlayfieldPosition();
  inGameHeader->SetFloatingButtonPosition(ZORCoordinatesUtil::ScreenPointToWorldPoint({place.x, -place.y}),
                                          playfield->GetUIButtonPlayfieldPivot());
}

// Switches the table off while a view covers it.
bool ZAVUIManager::CheckForUIVisibility() {
  const bool isGameVisible = ZAVUIManagerBase::CheckForUIVisibility();
  const auto logic = ZORGameLogic::instance();
  if (const auto playfield = logic ? logic->playfieldBase() : nullptr) playfield->object()->SetActive(isGameVisible);
  return isGameVisible;
}

// --- Heights at the lower edge ---

float ZAVUIManager::GetBottomBarHeight() const {
  float height = toolBar ? toolBar->GetHeight() : 0.0f;
  const auto timedEvents = Available<ZORTimedEventLibraryManager>();
  if (timedEventToolbar && timedEvents && timedEvents->ShouldShowToolbar()) {
    height += timedEventToolbar->GetHeightAboveToolbar();
  }
  const auto hubButton = EventsHubButton();
  if (hubButton && ZOREventsHubManager::instance()->ShouldShowPlayfieldButton()) {
    return height + hubButton->GetHeightAboveToolbar();
  }
  const auto weekly = Available<ZORWeeklyEventsManager>();
  if (weeklyEventsPlayfieldButton && weekly && weekly->ShouldShowPlayfieldButton()) {
    return height + weeklyEventsPlayfieldButton->GetHeightAboveToolbar();
  }
  return height;
}

float ZAVUIManager::GetMiniBottomBarHeight() const {
  if (!dealNumberLabelController || !IsDealNumberLabelFeatureAvailable()) return 0.0f;
  const std::shared_ptr<ZORDealBase> deal = DealInPlay();
  return deal && ShouldDealTypeShowDealNumberLabel(deal->type()) ? dealNumberLabelController->GetLabelHeight() : 0.0f;
}

float ZAVUIManager::GetToastVerticalOffset() const {
  const auto displayed = toolBar ? toolBar->currentlyDisplayedElement() : nullptr;
  if (!displayed || !displayed->BannerAdSpaceActive() || toolBar->GetBannerAdSpaceHeight() <= 0.0f) return 0.0f;
  return GetBottomBarHeight() + TOOLBAR_BANNER_AD_TOAST_OFFSET;
}

void ZAVUIManager::OnBottomBarHeightChanged() {
  toolBar->UpdateCrossPromoTrayOpenedPosition();
}

// --- Pictures of other games ---

glm::vec2 ZAVUIManager::GetCrossPromoGetXImagePixelSize() const {
  return UIToScreenSpace(messageBoxUIPrefab->GetMainImageSizeForLayout(supportedLayouts().device));
}

glm::vec2 ZAVUIManager::GetCrossPromoTrayImagePixelSize() const {
  return UIToScreenSpace(toolBar->GetCrossPromoTrayImageSize(supportedLayouts().device));
}

bool ZAVUIManager::IsCrossPromoTrayClosed() const {
  const auto displayed = toolBar ? toolBar->currentlyDisplayedElement() : nullptr;
  return !displayed || displayed->IsCrossPromoTrayClosed();
}

}  // namespace ZOR
