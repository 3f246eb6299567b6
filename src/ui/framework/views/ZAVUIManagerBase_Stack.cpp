#include <algorithm>
#include <array>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layout.h"
#include "engine/ui/PointerSystem.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/GameObjectExtensions.h"
#include "services/ads/ZORAdManager.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "tween/ZORPositionTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORBackgroundDimmerShared.h"
#include "ui/framework/views/ZORPresentationParams.h"

namespace ZOR {
namespace {

using View = ZAVUIManagerBase::View;

engine::Ref<engine::SceneObject> ObjectOf(const View& view) {
  const engine::Ref<engine::Component> component = view.As<engine::Component>();
  return component ? component->object() : nullptr;
}

void SetActive(const View& view, bool active) {
  if (const auto object = ObjectOf(view)) object->SetActive(active);
}

// Buttons of a view are off while the view opens or closes. So a button of a closing view can't be pressed twice, and a
// double click that opens a view presses nothing in it.
void SetInteractable(const View& view, bool interactable) {
  const auto object = ObjectOf(view);
  if (!object) return;
  auto group = object->GetComponent<engine::CanvasGroup>();
  if (!group && !interactable) group = object->AddComponent<engine::CanvasGroup>();
  if (group) group->interactable(interactable);
}

// When several views open or close in one frame, their sounds play shortly one after another, each a little higher. At
// the same moment they would sound like one loud view.
void PlaySound(bool isIn) {
  struct Latest {
    int64_t frame = 0;
    int count = 0;
  };
  static engine::PerGame<std::array<Latest, 2>> latest;
  constexpr int kMost = 3;
  constexpr float kApart = 0.08f, kHigher = 0.07f;
  const auto hooks = ZORCoreAudioHooks::instance();
  if (!hooks) return;
  auto& [frame, count] = (*latest)[isIn];
  const int64_t now = engine::Clock::frameCount();
  if (std::exchange(frame, now) != now) count = 0;
  if (count == kMost) return;
  const float place = static_cast<float>(count++);
  (isIn ? hooks->windowInSound : hooks->windowOutSound).Play(nullptr, kApart * place, 1, 1.0f + kHigher * place);
}

struct DimmerOfView {
  engine::Ref<ZAVIDimmableView> view;
  engine::Ref<ZORBackgroundDimmer> dimmer;  // null when the view doesn't darken what is behind it
  bool isSpecial = false;
};

DimmerOfView PrepareDimmer(const View& view) {
  const auto dimmable = view.As<ZAVIDimmableView>();
  const auto dimmer = dimmable ? dimmable->dimmer() : nullptr;
  const auto* screen = dynamic_cast<const ZAVIMultiLayoutUI*>(view.get());
  const bool isSpecial = dimmer && screen && screen->ShouldDoSpecialFullscreenDim();
  if (isSpecial) dimmer->SetupSpecialFullscreenDim();
  return {dimmable, dimmer, isSpecial};
}

engine::Ref<engine::Transform> TargetOf(const View& view) {
  if (const engine::Ref<engine::Transform> target = view->GetPresentationTarget()) return target;
  const auto object = ObjectOf(view);
  return object ? object->transform() : nullptr;
}

// Runs a callback of a view. An exception in the callback is logged and doesn't stop the UI manager.
void Tell(const View& view, const char* what, void (ZAVIPresentableUIView::*callback)()) {
  if (view) engine::Guard(what, [&] { (*view.*callback)(); });
}

void Drop(std::vector<View>& views, const View& view) {
  std::erase(views, view);
}

}  // namespace

void ZAVUIManagerBase::ShowView(View argViewToPush, ZORShowViewOptions options) {
  if (!argViewToPush || IsOnStack(argViewToPush)) return;
  // Only one view opens at a time, so the opening animation of the last view ends here. The callback of that view may
  // have opened the new view already.
  FinishMovements(true, false);
  if (IsOnStack(argViewToPush)) return;
  if (eventSystem) eventSystem->ComeUp();
  // The player's next move starts the timer again.
  if (const auto app = ZORGameManagerBase::instance()) app->PauseGameplayTimer();

  // The new view's callback may open further views. These stand above the new view.
  const size_t place = displayedViews.size();
  HandlePushedView(argViewToPush, options.forceInstantDim);
  displayedViews.insert(displayedViews.begin() + static_cast<std::ptrdiff_t>(std::min(place, displayedViews.size())),
                        argViewToPush);

  if (!options.tweener && options.addTweenIfMissing) {
    const engine::Ref<ZORPresentationParams> params = argViewToPush->GetPresentationParams();
    if (params) options.tweener = CreateTweener(argViewToPush, params->presentParameters());
  }
  Move({argViewToPush, std::move(options.tweener), true},
       {this,
        [this, argViewToPush, onComplete = std::move(options.onComplete)] { FinishPush(argViewToPush, onComplete); }},
       options.playDefaultSound);
}

bool ZAVUIManagerBase::IsViewAnimating() const {
  return !movements.empty();
}

void ZAVUIManagerBase::FinishPush(const View& view, const engine::Callback<>& onComplete) {
  if (view) HandleShownView(view);
  onComplete();
}

bool ZAVUIManagerBase::DismissView(View argViewToDismiss, ZORDismissViewOptions options) {
  std::erase_if(displayedViews, [](const View& view) { return !view; });
  if (!IsViewDisplayed(argViewToDismiss)) return false;
  if (!options.ignoreViewState && !IsOnTop(argViewToDismiss)) return false;

  // When the view is still opening, its opening animation ends where it is, and the callbacks for opened views run
  // first. One of these callbacks may have closed the view.
  const auto moving = std::find_if(movements.begin(), movements.end(),
                                   [&](const Movement& movement) { return movement.view == argViewToDismiss; });
  const bool wasMoving = moving != movements.end();
  if (wasMoving) {
    const std::shared_ptr<ZORTweenerBase> tween = moving->tween;
    tween->Remove(false, true);
    if (!IsViewDisplayed(argViewToDismiss)) return false;
  }

  dismissingViews.push_back(argViewToDismiss);
  ClearDimFor(argViewToDismiss);
  Tell(argViewToDismiss, "ViewWillBeDismissed", &ZAVIPresentableUIView::ViewWillBeDismissed);
  SetInteractable(argViewToDismiss, false);
  CheckForUIVisibility();
  CheckIfNeedToShowBannerAd(GetTopDisplayedView());

  if (!options.tweener && options.addTweenIfMissing && argViewToDismiss) {
    const engine::Ref<ZORPresentationParams> params = argViewToDismiss->GetPresentationParams();
    if (params) options.tweener = CreateTweener(argViewToDismiss, params->dismissParameters(), wasMoving);
  }
  Move({argViewToDismiss, std::move(options.tweener), false},
       {this, [this, argViewToDismiss,
               onComplete = std::move(options.onComplete)] { FinishDismissal(argViewToDismiss, onComplete); }},
       options.playDefaultSound);
  return true;
}

void ZAVUIManagerBase::FinishDismissal(const View& view, const engine::Callback<>& onComplete) {
  HandlePoppedView(view);
  Drop(displayedViews, view);
  Drop(dismissingViews, view);
  DelegateExtensions::InvokeNullCheck(onComplete);
  viewDismissedThisFrame = true;
  OnViewDismissed.Trigger();
}

void ZAVUIManagerBase::Move(Movement movement, engine::Callback<> onComplete, bool playDefaultSound) {
  if (!movement.tween) {
    onComplete();
    return;
  }
  if (playDefaultSound) PlaySound(movement.isIn);
  movement.tween->SetOnTweenCompleted(
      {this, [this, view = movement.view, isIn = movement.isIn, onComplete] {
         std::erase_if(movements, [&](const Movement& ended) { return ended.view == view && ended.isIn == isIn; });
         onComplete();
       }});
  const std::shared_ptr<ZORTweenerBase> tween = movement.tween;
  movements.push_back(std::move(movement));
  tween->Start();
}

void ZAVUIManagerBase::FinishMovements(bool in, bool out) {
  const std::vector<Movement> running = movements;
  for (const Movement& movement : running) {
    if (movement.isIn ? in : out) movement.tween->Remove();
  }
}

void ZAVUIManagerBase::FinishCurrOutTweener() {
  FinishMovements(false, true);
}

void ZAVUIManagerBase::DismissViewImmediately(View view) {
  DismissView(view, {.addTweenIfMissing = false});
  // The view may have been closing before. Its closing animation ends at once.
  const std::vector<Movement> running = movements;
  for (const Movement& movement : running) {
    if (movement.view == view) movement.tween->Remove();
  }
}

void ZAVUIManagerBase::DismissToViewImmediately(View view) {
  const std::vector<View> views = displayedViews;
  for (size_t i = views.size(); i-- > 0 && views[i] != view;) DismissView(views[i], {.addTweenIfMissing = false});
  FinishCurrOutTweener();
}

void ZAVUIManagerBase::DismissAllViewsImmediately() {
  const std::vector<View> views = displayedViews;
  for (const View& view : views) DismissView(view, {.addTweenIfMissing = false});
  FinishCurrOutTweener();
}

void ZAVUIManagerBase::HandlePushedView(const View& view, bool forceInstantDim) {
  if (const auto object = ObjectOf(view)) {
    object->SetActive(true);
    object->transform()->SetAsLastSibling();
  }
  const auto screen = view.As<ZORMultiLayoutUIBase>();
  if (screen && !screen->FitsTheScreen()) screen->HandleScreenSizeChanged(currentLayout());
  SetInteractable(view, false);
  DimFor(view, forceInstantDim);
  Tell(view, "ViewWillBeShown", &ZAVIPresentableUIView::ViewWillBeShown);
  CheckIfNeedToShowBannerAd(view);
}

void ZAVUIManagerBase::HandleShownView(const View& view) {
  SetInteractable(view, true);
  CheckForUIVisibility();
  Tell(view, "ViewWasShown", &ZAVIPresentableUIView::ViewWasShown);
}

void ZAVUIManagerBase::HandlePoppedView(const View& view) {
  if (view) SetActive(view, false);
  Tell(view, "ViewWasDismissed", &ZAVIPresentableUIView::ViewWasDismissed);
}

bool ZAVUIManagerBase::IsOnStack(const View& view) const {
  return std::find(displayedViews.begin(), displayedViews.end(), view) != displayedViews.end();
}

bool ZAVUIManagerBase::IsDismissing(const View& view) const {
  return std::find(dismissingViews.begin(), dismissingViews.end(), view) != dismissingViews.end();
}

bool ZAVUIManagerBase::IsViewDisplayed(const View& view) const {
  return view && IsOnStack(view) && !IsDismissing(view);
}

bool ZAVUIManagerBase::IsViewTypeDisplayed(const std::type_info& type) const {
  return std::any_of(displayedViews.begin(), displayedViews.end(), [&](const View& view) {
    const auto* shown = view.get();
    return shown && typeid(*shown) == type;
  });
}

View ZAVUIManagerBase::GetTopmostUI() const {
  return displayedViews.empty() ? nullptr : displayedViews.back();
}

View ZAVUIManagerBase::GetTopDisplayedView() const {
  const auto top = std::find_if(displayedViews.rbegin(), displayedViews.rend(),
                                [this](const View& view) { return view && !IsDismissing(view); });
  return top == displayedViews.rend() ? nullptr : *top;
}

engine::Ref<ZAVIDealPreferenceUI> ZAVUIManagerBase::GetTopmostDealPreferenceUI() const {
  for (size_t i = displayedViews.size(); i-- > 0;) {
    if (const auto view = displayedViews[i].As<ZAVIDealPreferenceUI>()) return view;
  }
  return nullptr;
}

bool ZAVUIManagerBase::CheckForUIVisibility() {
  bool isVisible = true;
  const std::vector<View> views = displayedViews;  // a copy, because a view that is switched on may open another view
  for (size_t i = views.size(); i-- > 0;) {
    const View& view = views[i];
    if (!view || IsDismissing(view)) continue;
    SetActive(view, isVisible);
    const bool isMoving = std::any_of(movements.begin(), movements.end(),
                                      [&](const Movement& movement) { return movement.view == view; });
    const auto* cover = dynamic_cast<const ZAVIFullScreenCover*>(view.get());
    if (cover && !isMoving && cover->IsCovering()) isVisible = false;
  }
  for (const engine::Ref<ZAVIPersistentUI>& part : persistentViews) {
    if (const auto component = part.As<engine::Component>()) component->object()->SetActive(isVisible);
  }
  return isVisible;
}

bool ZAVUIManagerBase::OnAndroidBackButtonPressed() {
  // While touches are ignored, the back key is ignored, too.
  if (eventSystem && (!IsInputEnabled() || eventSystem->IsFirstMoment())) return true;
  const View top = GetTopmostUI();
  return top && !IsViewAnimating() && top->HandleBackButtonPressed();
}

std::shared_ptr<ZORTweenerBase> ZAVUIManagerBase::CreateTweener(const View& view,
                                                                const ZORPresentationParameter& parameter,
                                                                bool fromCurrentPosition) const {
  const engine::Ref<engine::Transform> target = TargetOf(view);
  return target ? CreateTweener(target, parameter, fromCurrentPosition) : nullptr;
}

std::shared_ptr<ZORTweenerBase> ZAVUIManagerBase::CreateTweener(const engine::Ref<engine::Transform>& target,
                                                                const ZORPresentationParameter& parameter,
                                                                bool fromCurrentPosition) const {
  ZORTweenTiming timing{.easing = parameter.tweenEasing};
  if (parameter.easingStyle == ZORPresentationEasingStyle::EngineCurve) timing.animCurve = parameter.tweenCurve;
  if (parameter.animationType == ZORPresentationAnimationType::AnimationClip) {
    const auto player = GameObjectExtensions::AddOrGetComponentIfExists<engine::ClipPlayer>(*target->object());
    return ZOREngineAnimationTweener::GetPooledTween(player, parameter.animClip, timing);
  }

  timing.duration = parameter.tweenDuration;
  // A new view has no size before its first layout.
  if (const auto rectangle = target->rectTransform()) engine::Layout::ForceRebuild(rectangle);
  const glm::vec2 outside = CalculateViewSize(target) / GAP_FROM_ANCHOR_FACTOR;
  const auto placeOf = [&](ZORAnchor anchor) {
    return anchor == ZORAnchor::None ? target->localPosition() : glm::vec3(GetCanvasPosition(anchor, outside), 0.0f);
  };
  const glm::vec3 from = fromCurrentPosition ? target->localPosition() : placeOf(parameter.fromDirection);
  return ZORPositionTweener::GetPooledTween(from, placeOf(parameter.toDirection), target, false, timing);
}

void ZAVUIManagerBase::DimFor(const View& view, bool forceInstantDim) {
  const auto [dimmable, dimmer, isSpecial] = PrepareDimmer(view);
  if (!dimmer) return;
  if (dimmable->onlyDimTablet() && !isSpecial && !isTablet()) {
    dimmer->Clear(Dimming::Instant);
    return;
  }

  ZORBackgroundDimmer::OnBackgroundDimmerClicked onClicked;
  if (dimmable->clickingDimmerDismissesView()) {
    onClicked = {this, [this, dimmable] {
                   if (IsOnTop(dimmable) && !IsViewAnimating()) dimmable->ViewDismissedByClickingDimmer();
                 }};
  }
  const Dimming how = forceInstantDim ? Dimming::Instant : Dimming::Fade;
  const auto sharing = view.As<ZAVIDimmableViewShared>();
  if (!isSpecial && sharing && sharedBackgroundDimmer) {
    sharedBackgroundDimmer->AddUser(sharing, std::move(onClicked), how);
  } else {
    dimmer->onClicked = std::move(onClicked);
    dimmer->Dim(how);
  }
}

void ZAVUIManagerBase::ClearDimFor(const View& view) {
  const auto [dimmable, dimmer, isSpecial] = PrepareDimmer(view);
  if (!dimmer) return;
  if (dimmable->onlyDimTablet() && !isSpecial && !isTablet()) return;

  const auto sharing = view.As<ZAVIDimmableViewShared>();
  if (!isSpecial && sharing && sharedBackgroundDimmer) {
    sharedBackgroundDimmer->RemoveUser(sharing);
  } else {
    dimmer->onClicked = nullptr;
    dimmer->Clear();
  }
}

void ZAVUIManagerBase::SetSharedDimmerViewActive(bool active) {
  if (sharedBackgroundDimmer) sharedBackgroundDimmer->object()->SetActive(active);
}

void ZAVUIManagerBase::CheckIfNeedToShowBannerAd() {
  if (!displayedViews.empty()) CheckIfNeedToShowBannerAd(GetTopDisplayedView());
}

void ZAVUIManagerBase::CheckIfNeedToShowBannerAd(const View& view) {
  const engine::Ref<ZORAdManager> ads = ZORAdManager::instance();
  if (!ads || !DoesGameSupportBannerAdsForDevicePlatform()) return;
  const bool isEnabled = ads->AreBannerAdsEnabled();
  auto* displayer = dynamic_cast<ZAVIBannerAdDisplayer*>(view.get());
  if (displayer && isEnabled && displayer->ShouldShowBannerAd()) {
    ads->ShowBannerAd(displayer->GetBannerAdPosition());
    displayer->ShowBannerAd(nullptr);
  } else {
    ads->DismissBannerAd();
    if (displayer) displayer->HideBannerAd();
  }
}

bool ZAVUIManagerBase::ShouldBannerAdBeShowing() const {
  const View top = GetTopmostUI();
  const auto* displayer = dynamic_cast<const ZAVIBannerAdDisplayer*>(top.get());
  return displayer && displayer->ShouldShowBannerAd();
}

void ZAVUIManagerBase::MoveUIToOverlayCanvas(const engine::Ref<engine::Transform>& view) const {
  view->SetParent(overlayCanvas->transform(), engine::Keep::LocalValues);
}

}  // namespace ZOR
