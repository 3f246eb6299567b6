#pragma once

#include <vector>

#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/game/progression/ZAVIProgressionElementsDataSource.h"
#include "ui/game/progression/ZORProgressionElements.h"

namespace ZOR {

class ZORGenericTweener;

// The progression bar at the upper edge of the screen, with the player's title, level and experience.
//
// Awards wait in the queue of the progression manager until the bar has shown them. Until then, the bar shows the
// experience from before these awards. StartProgressionAnimation shows the first award.
class ZORProgressionController final : public ZORMultiLayoutUI<ZORProgressionElements>,
                                       public virtual ZAVIProgressionElementsDataSource {
 public:
  using Origins = ZORProgressionParticles::Origins;

  // Slide the bar in or out. The callback runs when the slide has ended or is reversed by another call. When the bar is
  // shown already, argOnShown runs at once. When the bar is hidden already, argOnHidden never runs.
  void ShowProgressionUI(const ZORLayout& argLayout, bool argIsInteractable, engine::Callback<> argOnShown);
  void HideProgressionUI(engine::Callback<> argOnHidden);
  void HideAtOnce();  // hides the bar without an animation
  bool visible() const { return _visible; }
  // How far the bar has slid in: 0 is hidden, 1 is at its place.
  float shownShare() const { return _shownShare; }
  float GetHeight() const;

  void ReloadView();
  void SetInteractable(bool argIsInteractable);
  void BringToFront();
  void ShowTitlesUnlocked();
  void HideTitles() { currentlyDisplayedElement()->HideTitlesView(true); }
  void SetGenderSelectionAvailable(bool argAvailable);
  // The callback runs each time that the list of titles opens.
  void SetOnTitleListShown(engine::Callback<> argOnShown) { titlePopupOpened = std::move(argOnShown); }
  void UpdateDailyStreakUITracker();
  void AttachBadgeToUITracker() { ForEachLayout(&ZORProgressionElements::SetUITrackerBadge, true); }
  void RemoveUITrackerBadge() { ForEachLayout(&ZORProgressionElements::SetUITrackerBadge, false); }
  engine::Ref<ZORDailyStreakUITracker> GetDailyStreakUITracker() const;
  engine::Ref<engine::RectTransform> GetCoinIconTransform() const;

  // Shows an award: experience flies from the origins to the bar. When the bar is hidden or still shows another award,
  // nothing happens and the callback never runs.
  void StartProgressionAnimation(const Origins& argOrigins, uint32_t argAmount, engine::Callback<> argOnComplete);
  void StartProgressionAnimation(engine::Ref<engine::Transform> argOrigin, uint32_t argAmount,
                                 engine::Callback<> argOnComplete) {
    StartProgressionAnimation(Origins{argOrigin}, argAmount, std::move(argOnComplete));
  }
  void CancelAnimation(bool argPerformCallback);
  void CancelProgressionAnimationCompleteCallback() { animationCompleteCallback = nullptr; }

  // The gradient darkens the cards behind the bar.
  void ShowShortenedAnimationGradient(bool argAnimate);
  void HideShortenedAnimationGradient(bool argAnimate);

  std::string GetCurrentTitle() const override;
  uint32_t GetXpSinceLevel() const override;
  uint32_t GetXpToNextLevel() const override;
  uint32_t GetCurrentLevel() const override;
  uint32_t GetXpForLevel(uint32_t argLevel) const override;
  // Call this when the player's progress was changed by another account or device.
  void ReloadViewData();
  bool IsTitlePopupVisible() const override { return titlePopupVisible; }
  bool CanTitleBeChanged() const override { return isInteractable; }
  void SetTitlePopupVisible(bool argVisible) override;
  void SetTitlesScrollPercent(float argPercent) override { titlePopupScroll = argPercent; }
  float GetTitlesScrollPercent() const override { return titlePopupScroll; }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  void MoveTo(bool isShown, engine::Callback<> onArrived);
  void OnArrived();

  float showHideDuration = 0.3f;
  ZORTweenerBaseTweenEasing tweenPosition = ZORTweenerBaseTweenEasing::Linear;

  bool _visible = false;
  float _shownShare = 0.0f;
  std::shared_ptr<ZORGenericTweener> motion;
  engine::Callback<> arrivalCallback;

  engine::Callback<> titlePopupOpened;
  bool titlePopupVisible = false;
  float titlePopupScroll = -1.0f;
  bool isInteractable = false;
  engine::Callback<> animationCompleteCallback;
};

}  // namespace ZOR
