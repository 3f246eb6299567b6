#include "ui/game/playmenu/ZORPlayMenuController.h"

#include "app/ZORGameManagerBase.h"
#include "engine/render/Sprite.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORAvailable.h"
#include "goals/progression/ZORProgressionManager.h"
#include "services/ads/ZORCrossPromoPlayMenuManager.h"
#include "services/ads/ZORNativeAdsDisplay.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/views/ZORPresentationParams.h"
#include "ui/game/playmenu/ZORPlayMenuHeaderManager.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr const char* HEADER_LOCATION = ZORPlayMenuHeaderManager::PLAY_MENU_HEADER;
constexpr float STEP_ASIDE_SECONDS = 0.15f;

}  // namespace

ENGINE_COMPONENT(ZORPlayMenuController)

void ZORPlayMenuController::SetPlayMenuButtonCallback(PlayMenuButtons button, const engine::Callback<>& action) {
  if (button == PlayMenuButtons::Close) cancelCallBack = action;
  ForEachLayout(&Elements::SetPlayMenuButtonCallback, button, action);
}

void ZORPlayMenuController::AddDealButton(const std::string& id, const LocString& text,
                                          const engine::Callback<>& deal) {
  ForEachLayout(&Elements::AddDealButton, id, text, engine::Callback<>(this, [deal] {
    const auto ui = ZAVUIManager::instance();
    ui->DismissPlayMenu();
    ui->WhenDealMayEnd(deal);
  }));
}

// --- Coming and going ---

void ZORPlayMenuController::ViewWillBeShown() {
  const auto ui = ZAVUIManager::instance();
  const auto group = GetComponent<engine::CanvasGroup>();
  ZORTweenManager::instance()->RemoveTweenersForTarget(group, false, false);
  group->alpha(1.0f);
  ui->ShowProgressionUI(true);

  const auto displayed = currentlyDisplayedElement();
  ForEachLayout([&](Elements& view) {
    if (displayed != &view) PutInPlace(view);
    const bool hasNativeAd = view.CanFitNativeAd() && ZORNativeAdsDisplay::shouldDisplay() && view.DisplayNativeAd();
    if (!hasNativeAd) view.HideNativeAd();
    view.ShowWidgetIfNeeded();
    view.AttachPlayMenuHeaderIfNeeded();
    view.AttachCrossPromoButtonIfNeeded();
    if (displayed->playMenuType() == Elements::PlayMenuType::Simple) view.UpdateSimpleMenuSprites();
  });
  displayed->HandleDailyChallengeButtonBadging();
  RecenterVerticallyInAvailableSpace();
  SetPuzzlePieceIconsEnabledOrDisabled();
  ShowEvent();
  RefreshCloudSaveButton();
}

// Puts a hidden layout where the shown layout will stand after the animation, in case the player turns the device.
void ZORPlayMenuController::PutInPlace(Elements& view) const {
  const engine::Ref<ZORPresentationParams> params = view.GetPresentationParams();
  if (!params) return;
  const auto tween = ZAVUIManager::instance()->CreateTweener(view.GetPresentationTarget(), params->presentParameters());
  if (tween) tween->SampleTween(1.0f, true);
}

void ZORPlayMenuController::ViewWillBeDismissed() {
  ZAVUIManager::instance()->HideProgressionUI();
  UpdatePlayMenuAfterResume();
  if (const auto promotions = Available<ZORCrossPromoPlayMenuManager>()) promotions->DetachCrossPromoButton();
  if (const auto tabs = Available<ZORPlayMenuHeaderManager>()) tabs->DetachPlayMenuHeader(HEADER_LOCATION);
}

void ZORPlayMenuController::StepAside(bool isAside) {
  const auto group = GetComponent<engine::CanvasGroup>();
  ZORTweenManager::instance()->RemoveTweenersForTarget(group, false, false);
  ZORCanvasGroupAlphaTweener::GetPooledTween(group->alpha(), isAside ? 0.0f : 1.0f, group,
                                             {.duration = STEP_ASIDE_SECONDS})
      ->Start();
}

void ZORPlayMenuController::UpdatePlayMenuAfterResume() {
  if (ZORNativeAdsDisplay::nativeAdWasClicked()) ForEachLayout(&Elements::HandleDismissingNativeAds);
}

// The menu closes in its next update. So it closes only once, even if the key is pressed several times in a frame.
bool ZORPlayMenuController::HandleBackButtonPressed() {
  dismissOnUpdate = true;
  return true;
}

void ZORPlayMenuController::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMultiLayoutScreen::DoUpdate(argTimeVals);
  if (std::exchange(dismissOnUpdate, false)) cancelCallBack();
}

void ZORPlayMenuController::ViewDismissedByClickingDimmer() {
  currentlyDisplayedElement()->FakeClickCloseButton();
}

void ZORPlayMenuController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  if (object()->isActiveInTree()) currentlyDisplayedElement()->HandleDailyChallengeButtonBadging();
  RecenterVerticallyInAvailableSpace();
  ForEachLayout(&Elements::HandleScreenSizeChanged, currentLayout);
}

// Centres the menu in the space below the progression bar.
void ZORPlayMenuController::RecenterVerticallyInAvailableSpace() {
  if (currentlyDisplayedElement()->playMenuType() == Elements::PlayMenuType::Simple) return;
  if (!ZORProgressionManager::instance()) return;
  const auto bar = ZAVUIManager::instance()->progressionBarController;
  const float height = bar && bar->visible() ? bar->GetHeight() : 0.0f;
  RectTransformExtensions::SetSizeDeltaY(*rectTransform(), -height);
  RectTransformExtensions::SetAnchoredPositionY(*rectTransform(), -height / 2.0f);
}

void ZORPlayMenuController::SetPuzzlePieceIconsEnabledOrDisabled() {
  const auto app = ZORGameManagerBase::instance();
  const auto puzzles = Available<ZORPuzzleManager>();
  const bool isWanted = app && app->PuzzleFeaturesEnabled() &&
                        ZAVUIManager::instance()->shouldShowPuzzlePieceBadgeOnPlayMenu && puzzles &&
                        puzzles->CanAwardNewPieceNow() && puzzles->ShouldShowPuzzlePieceVisuals();
  ForEachLayout(&Elements::SetPuzzlePieceIconsEnabled, isWanted);
}

void ZORPlayMenuController::ShowEvent() {
  const auto hub = Available<ZOREventsHubManager>();
  if (!hub) return UpdateWeeklyEventsBadgeImage();
  const std::shared_ptr<engine::Texture> icon = hub->GetPlayfieldButtonIcon();
  SetEventsBadge(icon != nullptr, icon);
}

void ZORPlayMenuController::UpdateWeeklyEventsBadgeImage() {
  std::shared_ptr<engine::Texture> badge;
  const auto weekly = Available<ZORWeeklyEventsManager>();
  if (weekly && !weekly->eventCompleted()) badge = weekly->GetBadgeTexture();
  SetEventsBadge(badge != nullptr, badge);
}

}  // namespace ZOR
