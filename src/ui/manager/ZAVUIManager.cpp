#include "ui/manager/ZAVUIManager.h"
#include "daily/challenges/ZORDailyChallengeVictoryAnimation.h"

#include "account/ZORCloudSaveManager.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "app/ZORUserSettings.h"
#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"
#include "events/core/ZAVIPlayfieldButton.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZORTimedEventToolbarController.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintManager.h"
#include "goals/ZORGoalsManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/ads/ZORCrossPromoResultScreenTray.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/game/header/ZORDealNumberLabelController.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/game/playmenu/ZORPlayMenuHeaderManager.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/game/results/ZORResultsController.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/toasts/ZORToastManager.h"
#include "winning/ZORQuickVictoryAnimation.h"
#include "winning/ZORVictoryExperienceAnimation.h"
#include "winning/ZORWinningAnimationPreview.h"
#include "winning/ZORWinningSequenceQueue.h"

namespace ZOR {
namespace {

constexpr int32_t TOOLBAR_SIBLING_INDEX = 1;
constexpr int32_t HEADER_SIBLING_INDEX = 2;
constexpr float FRONT_CAMERA_DEPTH = 1.0f;

bool HidesHUD(const ZAVUIManagerBase::View& view) {
  return view && view->HidesHUD();
}

}  // namespace

void ZAVUIManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  CheckCurrentLayout();
  ZORLinkManager::RegisterLinkHandler(
      this, LinkType::DeepLink, WELCOME_BACK_POPUP_LINK_KEY,
      HandlingContext::AfterStartupPrompts | HandlingContext::ViewDismissed | HandlingContext::LinkReceived,
      LinkUsageLimit::OncePerSession);
}

engine::Ref<ZAVUIManagerBase> ZAVUIManagerBase::instance() {
  return ZAVUIManager::instance();
}

// --- The first update, which may be tried again: what is there already stays ---

template <class T>
engine::Ref<T> ZAVUIManager::CreateHUDPart(const ZORStringBackedAsset& path, int32_t siblingIndex) {
  const auto prefab = path.LoadFromResources<T>();
  if (!prefab) return nullptr;
  const engine::Ref<T> part = engine::Instantiate(prefab, uiRoot);
  part->transform()->SetSiblingIndex(siblingIndex);
  part->object()->SetActive(true);
  persistentViews.Add(part);
  return part;
}

void ZAVUIManager::DoFirstUpdate() {
  ZAVUIManagerBase::DoFirstUpdate();
  const ZORLazyLoadingDefinitions& templates = prefabDefs();
  if (!toolBar) {
    toolBar = CreateHUDPart<ZORToolbarController>(templates.defaultToolbarPath, TOOLBAR_SIBLING_INDEX);
    if (toolBar) toolBar->Init(currentLayout(), supportedLayouts());
  }
  if (backgroundCamera) initialBackgroundCameraDepth = backgroundCamera->depth();
  if (!dealNumberLabelController && IsDealNumberLabelFeatureAvailable()) {
    dealNumberLabelController =
        InstantiateMultiLayoutUI<ZORDealNumberLabelController>(templates.dealNumberLabelControllerPath);
    if (dealNumberLabelController) persistentViews.Add(dealNumberLabelController);
  }
  if (!inGameHeader) {
    inGameHeader = CreateHUDPart<ZORHeaderController>(templates.defaultHeaderPath, HEADER_SIBLING_INDEX);
  }
  if (!playMenu) InitPlayMenu();
  if (dailyChallengeVictoryAnimation) dailyChallengeVictoryAnimation->Init(currentLayout(), supportedLayouts());
  if (!progressionBarController && ZORProgressionManager::instance()) {
    progressionBarController = InstantiateMultiLayoutUI<ZORProgressionController>(templates.progressionBarPath);
  }
  if (!resultsScreenCrossPromoTray && ZORCrossPromoManager::instance()) {
    const auto tray = templates.resultsScreenCrossPromoTrayPath.LoadFromResources<ZORCrossPromoResultScreenTray>();
    if (tray) {
      resultsScreenCrossPromoTray = engine::Instantiate(tray, uiRoot);
      resultsScreenCrossPromoTray->SetupCrossPromoTray();
    }
  }
  if (const auto app = ZORGameManagerBase::instance()) {
    const engine::Callback<ZORHandedness> listener(this, &ZAVUIManager::HandleHandednessChanged);
    app->baseSettings().handedness.onValueChanged() -= listener;
    app->baseSettings().handedness.onValueChanged() += listener;
  }
  if (toastManager) toastManager->DoFirstUpdate();
  if (const auto cloud = Available<ZORCloudSaveManager>()) cloud->PostFirstUpdateAfterUIManagers();
  if (const auto tabs = Available<ZORPlayMenuHeaderManager>()) tabs->DoFirstUpdate();
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZAVUIManager::TryToShowPlayfieldBannerAd});
  if (const auto goals = Available<ZORGoalsManager>()) {
    const engine::Callback<> listener(this, &ZAVUIManager::UpdateGoalsButtonBadgeIfNeeded);
    goals->onNewGoalsReady -= listener;
    goals->onNewGoalsReady += listener;
    UpdateGoalsButtonBadgeIfNeeded();
  }
}

void ZAVUIManager::DoUpdate(ZORTimeVals argTimeVals) {
  ZAVUIManagerBase::DoUpdate(argTimeVals);
  if (progressionBarController) progressionBarController->DoUpdate(argTimeVals);
  if (toastManager) toastManager->DoUpdate(argTimeVals);
  if (toolBar) toolBar->DoUpdate(argTimeVals);
  ForEachPlayfieldButton([argTimeVals](ZAVIPlayfieldButton& button) { button.DoUpdate(argTimeVals); });
  if (const auto tabs = Available<ZORPlayMenuHeaderManager>()) tabs->DoUpdate(argTimeVals);
  UpdateHUD();
}

// --- Cameras ---

void ZAVUIManager::BringBackgroundCameraToFront() {
  if (backgroundCamera) backgroundCamera->depth(FRONT_CAMERA_DEPTH);
}

void ZAVUIManager::SendBackgroundCameraToBack() {
  if (backgroundCamera) backgroundCamera->depth(initialBackgroundCameraDepth);
}

// --- The head-up display ---

engine::Ref<ZAVIPlayfieldButton> ZAVUIManager::EventsHubButton() const {
  const auto hub = Available<ZOREventsHubManager>();
  return hub ? hub->eventsPlayfieldButton() : nullptr;
}

void ZAVUIManager::ShowPlayfieldButton() {
  ForEachPlayfieldButton([](ZAVIPlayfieldButton& button) { button.SetButtonVisible(true); });
}

void ZAVUIManager::SetupTimedEventToolbar(const ZORStringBackedAsset& argToolbarAsset) {
  if (timedEventToolbar) return;
  const auto original = argToolbarAsset.LoadFromResources<ZORTimedEventToolbarController>();
  if (!original) return;
  const auto toolbar = InstantiateMultiLayoutUI(original, UIBackgroundCanvas->transform());
  toolbar->transform()->SetSiblingIndex(1);  // event screens on this canvas must cover the toolbar
  timedEventToolbar = toolbar;
  ZORGameLogic::instance()->UpdateLayout();  // also moves the new toolbar to its place
}

void ZAVUIManager::UpdateHUD() {
  const bool show = !ShouldHideHUD();
  // The HUD isn't shown while touches are off, because the next screen may be about to open and hide the HUD again.
  if (show != wantsToShowHUD && (!show || IsInputEnabled())) ShowHUD(show);
  // The HUD lies in front of the boards of events, so it doesn't fade while a board comes.
  if (std::ranges::any_of(displayedViews, HidesHUD)) FinishHidingHUD();
}

bool ZAVUIManager::ShouldHideHUD() const {
  const auto logic = ZORGameLogic::instance();
  const auto winningStep = logic ? logic->winningSequencesQueue->currWinningSequence() : nullptr;
  return replayController || ZORWinningAnimationPreview::IsTablePrepared() ||
         (winningStep && winningStep->HidesHUD()) || std::ranges::any_of(displayedViews, HidesHUD);
}

void ZAVUIManager::ShowHUD(bool argShowHUD) {
  wantsToShowHUD = argShowHUD;
  engine::Callback<> onHidden;
  if (argShowHUD) {
    inGameHeader->object()->SetActive(true);
    toolBar->object()->SetActive(true);
    persistentViews.Add(inGameHeader);
    persistentViews.Add(toolBar);
    SetTapToSkipVisibility(false, false, 0.0f);  // the skip button stands where the toolbar comes in
  } else {
    onHidden = {this, &ZAVUIManager::FinishHidingHUD};
  }

  if (toolBar->IsToolbarShowing() != argShowHUD) {
    toolBar->ToggleToolbar(onHidden, argShowHUD);
  } else if (!toolBar->IsToolbarShowing() && isLandscape()) {
    inGameHeader->SetStatsContainerVisiblity(argShowHUD, true);
  }
  inGameHeader->SetHeaderVisibility(argShowHUD, true, onHidden);
  FadeTableauBackgrounds(argShowHUD || replayController);
  const auto logic = ZORGameLogic::instance();
  if (const auto hints = logic ? logic->hintManagerBase() : nullptr) hints->SetCardHighlightVisibility(argShowHUD);
  ForEachPlayfieldButton([argShowHUD](ZAVIPlayfieldButton& button) {
    button.SetButtonVisible(true);
    button.OnToolbarToggled(argShowHUD);
  });
}

void ZAVUIManager::FinishHidingHUD() {
  if (wantsToShowHUD) return;
  persistentViews.Remove(inGameHeader);
  persistentViews.Remove(toolBar);
  inGameHeader->object()->SetActive(false);
  toolBar->object()->SetActive(false);
}

void ZAVUIManager::SetHUDButtonInteraction(bool interactable) {
  SetToolBarButtonInteraction(interactable);
  SetHeaderButtonInteraction(interactable);
  ForEachPlayfieldButton([interactable](ZAVIPlayfieldButton& button) { button.SetButtonInteractable(interactable); });
}

void ZAVUIManager::SetToolBarButtonInteraction(bool interactable) {
  if (toolBar) toolBar->SetInteractionWithAllToolbarButtons(interactable);
}

void ZAVUIManager::SetToolBarButtonInteraction(ZORToolbarButtons button, bool interactable) {
  if (toolBar) toolBar->SetInteractionWithToolbarButton(button, interactable);
}

void ZAVUIManager::SetHeaderButtonInteraction(bool interactable) {
  if (inGameHeader) inGameHeader->SetButtonsInteraction(interactable);
}

// --- The play menu ---

void ZAVUIManager::InitPlayMenu() {
  if (!playMenu) return;
  playMenu->Init(currentLayout(), supportedLayouts());
  playMenu->SetPlayMenuButtonCallback(PlayMenuButtons::Close, {this, &ZAVUIManager::DismissPlayMenu});
  playMenu->SetPlayMenuButtonVisible(PlayMenuButtons::Events,
                                     Available<ZORWeeklyEventsManager>() || Available<ZOREventsHubManager>());
  playMenu->object()->SetActive(false);
}

void ZAVUIManager::ShowPlayMenu(engine::Callback<> argOnTweenInComplete) {
  if (!playMenu) return;
  if (!IsViewDisplayed(playMenu)) FinishCurrOutTweener();  // the menu may still be closing
  if (const auto logic = ZORGameLogic::instance()) logic->UpdatePlayMenuOpenedDate();
  if (currentLayout().device == ZORLayoutDevices::Phone) {
    playMenu->currentlyDisplayedElement()->transform()->localPosition({});
  }
  ShowView(playMenu, {.onComplete = std::move(argOnTweenInComplete)});
}

void ZAVUIManager::DismissPlayMenu() {
  const auto app = ZORGameManagerBase::instance();
  const bool isImmediate = ShouldDismissPlayMenuImmediately();
  if (isImmediate) {
    DismissViewImmediately(playMenu);
    if (app) app->OnBlockingViewDismissed();
  } else {
    DismissView(playMenu, {.onComplete = {app, &ZORGameManagerBase::OnBlockingViewDismissed}});
  }
  const auto logic = ZORGameLogic::instance();
  if (logic && logic->ShouldGlowPlayButton()) StartPlayButtonGlow();
}

// --- Badges ---

void ZAVUIManager::SetSettingsButtonBadgeVisible(bool visible) {
  isSettingsBadged = visible;
  if (inGameHeader && inGameHeader->GetSettingsButton()) {
    inGameHeader->SetBadgeVisibleForSettingsButton(visible);
  } else if (toolBar && visible) {
    toolBar->AttachBadgeToSettings();
  } else if (toolBar) {
    toolBar->RemoveBadgeFromSettings();
  }
  onSettingsBadgeChanged.Trigger(visible);
}

void ZAVUIManager::BadgeGoalsButton(bool visible) {
  isGoalsBadged = visible;
  if (visible) {
    toolBar->AttachBadgeToGoalsButton(GetAmountShouldShowOnGoalsBadge());
  } else {
    toolBar->RemoveBadgeFromGoalsButton();
  }
  onGoalsBadgeChanged.Trigger(visible);
}

void ZAVUIManager::AddSettingsBadgeListener(const engine::Callback<bool>& listener) {
  onSettingsBadgeChanged -= listener;
  onSettingsBadgeChanged += listener;
  listener(isSettingsBadged);
}

void ZAVUIManager::AddGoalsBadgeListener(const engine::Callback<bool>& listener) {
  onGoalsBadgeChanged -= listener;
  onGoalsBadgeChanged += listener;
  listener(isGoalsBadged);
}

void ZAVUIManager::PlayGoalsButtonWiggleAnimation() {
  toolBar->PlayGoalsButtonWiggleAnimation();
}

void ZAVUIManager::Fields(engine::FieldVisitor& fields) {
  ZAVUIManagerBase::Fields(fields);
  fields("shouldShowPuzzlePieceTimerOnResultsScreen", shouldShowPuzzlePieceTimerOnResultsScreen);
  fields("shouldShowPuzzlePieceBadgeOnPlayMenu", shouldShowPuzzlePieceBadgeOnPlayMenu);
  fields("backgroundCamera", backgroundCamera);
  fields.Needs("resultsUIPrefab", resultsUIPrefab);
  fields("headerBannerAdConfig", headerBannerAdConfig);
  fields("toolBarBannerAdConfig", toolBarBannerAdConfig);
  fields("reduceHeaderIntroAnimSpeedByPercentage", _reduceHeaderIntroAnimSpeedByPercentage);
  fields("defaultAllowTapToSkip", defaultAllowTapToSkip);
  fields("tapToSkipUITimerSafeHideDelay", tapToSkipUITimerSafeHideDelay);
  fields("tapToSkipHeight", tapToSkipHeight);
  fields("tapToSkipHeightOverGoals", tapToSkipHeightOverGoals);
  fields("debugShowLowMemoryWarnings", debugShowLowMemoryWarnings);
  fields("youWinVictoryAnimation", youWinVictoryAnimation);
  fields("quickYouWinVictoryAnimation", quickYouWinVictoryAnimation);
  fields("experienceVictoryAnimation", experienceVictoryAnimation);
  fields("dailyChallengeVictoryAnimation", dailyChallengeVictoryAnimation);
  fields("useQuickVictoryAnimation", _useQuickVictoryAnimation);
  fields("quickVictoryCardAnimationDelay", _quickVictoryCardAnimationDelay);
  fields("youWinStandardFontSize", youWinStandardFontSize);
  fields("youWinSmallerFontSize", youWinSmallerFontSize);
  fields("quickVictoryYouWinFontSize", quickVictoryYouWinFontSize);
}

}  // namespace ZOR
