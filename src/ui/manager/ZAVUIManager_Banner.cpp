#include "app/ZORGameManagerBase.h"
#include "app/ZORLoadingScreenController.h"
#include "engine/core/Clock.h"
#include "engine/scene/Fields.h"
#include "events/minigames/ZORMiniGameManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "services/ads/ZORAdManager.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORToastConfig.h"
#include "ui/manager/toasts/ZORToastManager.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

constexpr float DEBUG_NEXT_LOW_MEMORY_DELAY = 5.0f;
constexpr float LOW_MEMORY_TOAST_SECONDS = 3.0f;

}  // namespace

// --- Views over the game ---

// The new view isn't in the list of displayed views yet. So WillAnyViewBeShowing tells whether another view is open.
void ZAVUIManager::HandlePushedView(const View& view, bool forceInstantDim) {
  if (!WillAnyViewBeShowing()) HidePlayfieldBannerAds(false);
  ZAVUIManagerBase::HandlePushedView(view, forceInstantDim);
  if (!WillAnyViewBeShowing()) HandleFirstViewPushed();
}

void ZAVUIManager::HandleFirstViewPushed() {
  // Drops a card that the player is holding, because otherwise the card could be played below the view.
  if (const auto input = ZORTouchInputManager::instance()) input->CancelTouchingCardGroup();
  StopPlayButtonGlow();
}

void ZAVUIManager::HandlePoppedView(const View& view) {
  ZAVUIManagerBase::HandlePoppedView(view);
  if (!WillAnyViewBeShowing()) HandleLastViewPopped();
}

void ZAVUIManager::HandleLastViewPopped() {
  TryToShowPlayfieldBannerAd();
  if (const auto app = ZORGameManagerBase::instance()) app->OnBlockingViewDismissed();
}

bool ZAVUIManager::OnAndroidBackButtonPressed() {
  if (IsViewAnimating()) return false;
  const auto logic = ZORGameLogic::instance();
  if (logic && logic->IsGameBeingReplayed()) {
    logic->StopReplay();
    return true;
  }
  // The list of titles lies above all views, so the back key closes this list first.
  if (progressionBarController && progressionBarController->visible() &&
      progressionBarController->IsTitlePopupVisible()) {
    progressionBarController->HideTitles();
    return true;
  }
  return ZAVUIManagerBase::OnAndroidBackButtonPressed();
}

bool ZAVUIManager::IsScreenPointBlockedByUI(glm::vec2 screenPos) const {
  return (toastManager && toastManager->BlocksScreenPoint(screenPos)) ||
         (toolBar && toolBar->BlocksScreenPoint(screenPos, uiCamera)) ||
         (inGameHeader && inGameHeader->BlocksScreenPoint(screenPos, uiCamera)) ||
         (timedEventToolbar && timedEventToolbar->BlocksScreenPoint(screenPos, uiCamera));
}

void ZAVUIManager::HandleLowMemoryCallback() {
  if (!debugShowLowMemoryWarnings || !toastManager || engine::Clock::time() <= nextLowMemoryTimestamp) return;
  nextLowMemoryTimestamp = engine::Clock::time() + DEBUG_NEXT_LOW_MEMORY_DELAY;
  EnqueueToast(ToastType::DailyChallenge,
               engine::Make<ZORToastConfig>("LOW MEMORY WARNING", ToastImages::None, LOW_MEMORY_TOAST_SECONDS, nullptr,
                                            nullptr, true));
}

// --- Where the banner has room ---

bool ZAVUIManager::PlayfieldBannerAdsLayoutConfig::BannerAdEnabledForLayout(const ZORLayout& layout) const {
  const bool isPortrait = layout.IsOrientationMatch(ZORLayoutOrientations::Portrait);
  if (layout.IsDeviceMatch(ZORLayoutDevices::Phone)) {
    return isPortrait ? showBannerForPhonePortrait : showBannerForPhoneLandscape;
  }
  if (layout.IsDeviceMatch(ZORLayoutDevices::Tablet)) {
    return isPortrait ? showBannerForTabletPortrait : showBannerForTabletLandscape;
  }
  return false;
}

bool ZAVUIManager::PlayfieldBannerAdsLayoutConfig::BannerAdEnabledForAnyLayout() const {
  return showBannerForPhonePortrait || showBannerForPhoneLandscape || showBannerForTabletPortrait ||
         showBannerForTabletLandscape;
}

void ZAVUIManager::PlayfieldBannerAdsLayoutConfig::Fields(engine::FieldVisitor& fields) {
  fields("showBannerForPhonePortrait", showBannerForPhonePortrait);
  fields("showBannerForPhoneLandscape", showBannerForPhoneLandscape);
  fields("showBannerForTabletPortrait", showBannerForTabletPortrait);
  fields("showBannerForTabletLandscape", showBannerForTabletLandscape);
}

bool ZAVUIManager::IsEnabledByAdParams() const {
  return ZORGameManagerBase::instance()->playfieldBannerAdEnabledByAdParams();
}

bool ZAVUIManager::PlayfieldBannerAdsAvailable() const {
  const auto logic = ZORGameLogic::instance();
  const auto ads = ZORAdManager::instance();
  return logic && logic->IsPlayfieldBannerAdFeatureSupported() && ads && ads->AreBannerAdsEnabled();
}

bool ZAVUIManager::HeaderPlayfieldBannerAdEnabled() const {
  return IsEnabledByAdParams() && headerBannerAdConfig.BannerAdEnabledForLayout(currentLayout());
}

bool ZAVUIManager::ToolbarPlayfieldBannerAdEnabled() const {
  return IsEnabledByAdParams() && toolBarBannerAdConfig.BannerAdEnabledForLayout(currentLayout());
}

bool ZAVUIManager::ArePlayfieldBannerAdsEnabledForAnyLayout() const {
  return headerBannerAdConfig.BannerAdEnabledForAnyLayout() || toolBarBannerAdConfig.BannerAdEnabledForAnyLayout();
}

bool ZAVUIManager::CurrentGameStateAllowsPlayfieldBannerAds() const {
  const auto logic = ZORGameLogic::instance();
  const auto miniGames = Available<ZORMiniGameManager>();
  return logic && logic->IsPlayfieldBannerAdFeatureSupported() && IsEnabledByAdParams() &&
         !ZORLoadingScreenController::isLoadingScreenVisible() && !logic->IsDoingWinningSequence() &&
         !GetTopDisplayedView() && !(miniGames && miniGames->IsMiniGameActive());
}

bool ZAVUIManager::IsPlayfieldBannerAdObjectActive() const {
  return (HeaderPlayfieldBannerAdEnabled() && inGameHeader && inGameHeader->IsBannerAdGameObjectActive()) ||
         (ToolbarPlayfieldBannerAdEnabled() && toolBar && toolBar->IsBannerAdGameObjectActive());
}

// --- Opening, filling and closing the room ---

void ZAVUIManager::UpdatePlayfieldBannerAdSpace() {
  if (!PlayfieldBannerAdsAvailable()) {
    HidePlayfieldBannerAds(true);
    return;
  }
  if (inGameHeader) inGameHeader->ToggleBannerAdGameObject(HeaderPlayfieldBannerAdEnabled());
  if (toolBar) toolBar->ToggleBannerAdSpace(ToolbarPlayfieldBannerAdEnabled());
  const auto logic = ZORGameLogic::instance();
  if (!logic->IsDoingWinningSequence() && logic->gameState() != ZORGameLogic::State::Dealing) logic->UpdateLayout();
}

void ZAVUIManager::TryToShowPlayfieldBannerAd() {
  UpdatePlayfieldBannerAdSpace();
  if (!PlayfieldBannerAdsAvailable() || !IsEnabledByAdParams()) return;
  const bool isReplaying = ZORGameLogic::instance()->IsGameBeingReplayed();
  if (!isReplaying && HeaderPlayfieldBannerAdEnabled()) {
    if (CurrentGameStateAllowsPlayfieldBannerAds()) ShowHeaderPlayfieldBannerAd();
  } else if (!isReplaying && ToolbarPlayfieldBannerAdEnabled()) {
    if (CurrentGameStateAllowsPlayfieldBannerAds()) ShowToolbarPlayfieldBannerAd();
  } else {
    HidePlayfieldBannerAds(true);
  }
}

void ZAVUIManager::ShowHeaderPlayfieldBannerAd() {
  const auto ads = ZORAdManager::instance();
  if (!inGameHeader) return;
  inGameHeader->ToggleBannerAdGameObject(true);
  ads->ShowBannerAd(inGameHeader->GetBannerAdPosition());
  if (!ads->hasReceivedBannerAd()) inGameHeader->ShowEmptyBannerSpace();
}

void ZAVUIManager::ShowToolbarPlayfieldBannerAd() {
  const auto ads = ZORAdManager::instance();
  if (!toolBar) return;
  toolBar->ToggleBannerAdSpace(true);
  ads->ShowBannerAd(toolBar->GetBannerAdPosition());
  if (!ads->hasReceivedBannerAd()) toolBar->ShowBannerAd(nullptr);
}

void ZAVUIManager::HidePlayfieldBannerAds(bool collapseSpace) {
  const auto logic = ZORGameLogic::instance();
  const auto ads = ZORAdManager::instance();
  if (ads && logic && logic->IsPlayfieldBannerAdFeatureSupported()) ads->DismissBannerAd();
  CollapseHeaderPlayfieldBannerAdSpace(collapseSpace);
  HideToolbarInternalPlayfieldBannerAd(collapseSpace);
}

void ZAVUIManager::CollapseHeaderPlayfieldBannerAdSpace(bool collapseSpace) {
  if (!inGameHeader) return;
  if (collapseSpace) {
    inGameHeader->ToggleBannerAdGameObject(false);
  } else {
    inGameHeader->HideBannerAd();
  }
}

void ZAVUIManager::HideToolbarInternalPlayfieldBannerAd(bool collapseSpace) {
  if (!toolBar) return;
  toolBar->HideBannerAd();
  if (collapseSpace) toolBar->ToggleBannerAdSpace(false);
}

}  // namespace ZOR
