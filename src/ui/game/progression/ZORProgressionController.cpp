#include "ui/game/progression/ZORProgressionController.h"

#include <cmath>

#include "goals/progression/ZORProgressionManager.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

namespace {

using Elements = ZORProgressionElements;

// Shown before the player's progress is loaded.
constexpr uint32_t PREVIEW_XP = 40;
constexpr uint32_t PREVIEW_XP_FOR_LEVEL = 100;
constexpr uint32_t PREVIEW_LEVEL = 1;

}  // namespace

ENGINE_COMPONENT(ZORProgressionController)

void ZORProgressionController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutUI::Fields(fields);
  fields("showHideDuration", showHideDuration);
  fields("tweenPosition", tweenPosition);
}

void ZORProgressionController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  CreateElementsForLayout(currentLayout, supportedLayouts);
  ForEachLayout([this](Elements& view) {
    view.Init(this);
    view.object()->SetActive(false);
  });
}

// --- Coming and going ---

void ZORProgressionController::ShowProgressionUI(const ZORLayout& argLayout, bool argIsInteractable,
                                                 engine::Callback<> argOnShown) {
  if (_visible) {
    if (argIsInteractable != isInteractable) SetInteractable(argIsInteractable);
    return argOnShown();
  }
  _visible = true;
  isInteractable = argIsInteractable;
  BringToFront();
  ShowLayout(argLayout);
  ReloadViewData();
  currentlyDisplayedElement()->UpdateSizesForSafeArea();
  MoveTo(true, std::move(argOnShown));
}

void ZORProgressionController::ReloadViewData() {
  if (!_visible) return;
  const auto view = currentlyDisplayedElement();
  view->ReloadViewData();
  view->UpdateDailyStreakUITracker();
}

void ZORProgressionController::HideProgressionUI(engine::Callback<> argOnHidden) {
  if (!_visible) return;
  _visible = false;
  MoveTo(false, std::move(argOnHidden));
}

void ZORProgressionController::HideAtOnce() {
  HideProgressionUI(nullptr);
  if (const auto leaving = motion) leaving->Remove();
}

void ZORProgressionController::MoveTo(bool isShown, engine::Callback<> onArrived) {
  if (motion) std::exchange(motion, nullptr)->Remove(false, false);
  std::exchange(arrivalCallback, nullptr)();
  arrivalCallback = std::move(onArrived);
  const float from = _shownShare, to = isShown ? 1.0f : 0.0f;
  const auto move = [this, from, to](float factor) {
    _shownShare = from + (to - from) * factor;
    currentlyDisplayedElement()->SetShownShare(_shownShare);
  };
  motion = engine::Make<ZORGenericTweener>(ZORGenericTweener::PerformTweenFunction(this, move),
                                           ZORTweenTiming{.duration = showHideDuration * std::abs(to - from),
                                                          .easing = tweenPosition,
                                                          .onComplete = {this, &ZORProgressionController::OnArrived}});
  motion->Start();
}

void ZORProgressionController::OnArrived() {
  motion = nullptr;
  if (!_visible) {
    titlePopupVisible = false;
    currentlyDisplayedElement()->object()->SetActive(false);
  }
  std::exchange(arrivalCallback, nullptr)();
}

// An award's animation goes on if the layout stays the same. Otherwise the animation ends, and the new layout shows the
// player's experience after the award.
void ZORProgressionController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  const auto before = currentlyDisplayedElement();
  if (!before) return;  // the bar was never shown
  if (before != GetMatchingLayout(currentLayout)) CancelAnimation(true);
  ShowLayout(currentLayout);
  const auto view = currentlyDisplayedElement();
  view->object()->SetActive(_visible || motion);
  view->UpdateSizesForSafeArea();
  view->SetShownShare(_shownShare);
}

float ZORProgressionController::GetHeight() const {
  return currentlyDisplayedElement() ? currentlyDisplayedElement()->GetHeight() : 0.0f;
}

void ZORProgressionController::BringToFront() {
  transform()->SetAsLastSibling();
}

// --- What it shows ---

void ZORProgressionController::ReloadView() {
  if (currentlyDisplayedElement()) currentlyDisplayedElement()->ReloadViewData();
}

void ZORProgressionController::SetInteractable(bool argIsInteractable) {
  isInteractable = argIsInteractable;
  ForEachLayout(&Elements::SetInteractable, argIsInteractable);
}

void ZORProgressionController::ShowTitlesUnlocked() {
  ForEachLayout(&Elements::ShowCurrentTitle);
}

void ZORProgressionController::SetGenderSelectionAvailable(bool argAvailable) {
  ForEachLayout(&Elements::SetGenderSelectionAvailable, argAvailable);
}

void ZORProgressionController::UpdateDailyStreakUITracker() {
  ForEachLayout(&Elements::UpdateDailyStreakUITracker);
}

engine::Ref<ZORDailyStreakUITracker> ZORProgressionController::GetDailyStreakUITracker() const {
  const auto view = currentlyDisplayedElement();
  return view ? view->dailyStreakUITracker() : nullptr;
}

void ZORProgressionController::ShowShortenedAnimationGradient(bool argAnimate) {
  ForEachLayout(&Elements::FadeShortenedAnimationGradient, 1.0f, argAnimate);
}

void ZORProgressionController::HideShortenedAnimationGradient(bool argAnimate) {
  ForEachLayout(&Elements::FadeShortenedAnimationGradient, 0.0f, argAnimate);
}

engine::Ref<engine::RectTransform> ZORProgressionController::GetCoinIconTransform() const {
  return currentlyDisplayedElement() ? currentlyDisplayedElement()->GetCoinIconTransform() : nullptr;
}

void ZORProgressionController::SetTitlePopupVisible(bool argVisible) {
  if (argVisible == titlePopupVisible) return;
  titlePopupVisible = argVisible;
  if (argVisible) {
    titlePopupOpened();
  } else {
    titlePopupScroll = -1.0f;
  }
}

// --- The award ---

void ZORProgressionController::StartProgressionAnimation(const Origins& argOrigins, uint32_t argAmount,
                                                         engine::Callback<> argOnComplete) {
  const auto view = currentlyDisplayedElement();
  if (!view || !view->object()->isActive() || view->isAnimating() || argOrigins.empty()) return;
  animationCompleteCallback = std::move(argOnComplete);
  view->StartProgressAnimation(argOrigins, argAmount);
}

void ZORProgressionController::DoUpdate(ZORTimeVals argTimeVals) {
  const auto view = currentlyDisplayedElement();
  if (!view || !view->isAnimating()) return;
  view->AnimationUpdate(argTimeVals);
  if (!view->isAnimating()) std::exchange(animationCompleteCallback, nullptr)();
}

void ZORProgressionController::CancelAnimation(bool argPerformCallback) {
  ForEachLayout([](Elements& view) {
    if (view.isAnimating()) view.CancelAnimations();
  });
  if (argPerformCallback) std::exchange(animationCompleteCallback, nullptr)();
}

// --- What the bar reads ---

std::string ZORProgressionController::GetCurrentTitle() const {
  return ZORProgressionManager::IsInitialized() ? ZORProgressionManager::instance()->GetPlayerTitleWithLevel(false)
                                                : ZORLocalization::Get(LocKey::ZOR::ANONYMOUS);
}

uint32_t ZORProgressionController::GetXpSinceLevel() const {
  return ZORProgressionManager::IsInitialized() ? ZORProgressionManager::instance()->GetDeltaExpSinceLevel()
                                                : PREVIEW_XP;
}

uint32_t ZORProgressionController::GetXpToNextLevel() const {
  return GetXpForLevel(GetCurrentLevel() + 1);
}

uint32_t ZORProgressionController::GetCurrentLevel() const {
  return ZORProgressionManager::IsInitialized() ? ZORProgressionManager::instance()->GetDeltaCurrentLevel()
                                                : PREVIEW_LEVEL;
}

uint32_t ZORProgressionController::GetXpForLevel(uint32_t argLevel) const {
  return ZORProgressionManager::IsInitialized() ? ZORProgressionManager::instance()->GetExpThresholdForLevel(argLevel)
                                                : PREVIEW_XP_FOR_LEVEL;
}

}  // namespace ZOR
