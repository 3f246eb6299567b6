#pragma once

#include <vector>

#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/game/progression/ZAVIProgressionElementsDataSource.h"
#include "ui/game/progression/ZORProgressionElements.h"

namespace ZOR {

class ZORGenericTweener;

// The bar at the upper edge that shows the player's title, level and experience. The UI manager has it; whoever wants
// it shows and hides it, as often and as fast as they like: it turns round where it is.
//
// While awards wait in the progression manager's queue, the bar shows the state before them. StartProgressionAnimation
// adds the first one.
class ZORProgressionController final : public ZORMultiLayoutUI<ZORProgressionElements>,
                                       public virtual ZAVIProgressionElementsDataSource {
 public:
  using Origins = ZORProgressionParticles::Origins;

  // The callbacks run when the bar has arrived, or earlier if it turns round. Showing it when it shows already calls
  // back at once. Hiding it when it is hidden never calls back.
  void ShowProgressionUI(const ZORLayout& argLayout, bool argIsInteractable, engine::Callback<> argOnShown);
  void HideProgressionUI(engine::Callback<> argOnHidden);
  void HideAtOnce();  // something else takes its place
  bool visible() const { return _visible; }
  // Of its way onto the screen.
  float shownShare() const { return _shownShare; }
  float GetHeight() const;

  void ReloadView();
  void SetInteractable(bool argIsInteractable);
  void BringToFront();
  void ShowTitlesUnlocked();
  void HideTitles() { currentlyDisplayedElement()->HideTitlesView(true); }
  void SetGenderSelectionAvailable(bool argAvailable);
  // Whenever the list of titles opens.
  void SetOnTitleListShown(engine::Callback<> argOnShown) { titlePopupOpened = std::move(argOnShown); }
  void UpdateDailyStreakUITracker();
  void AttachBadgeToUITracker() { ForEachLayout(&ZORProgressionElements::SetUITrackerBadge, true); }
  void RemoveUITrackerBadge() { ForEachLayout(&ZORProgressionElements::SetUITrackerBadge, false); }
  engine::Ref<ZORDailyStreakUITracker> GetDailyStreakUITracker() const;
  engine::Ref<engine::RectTransform> GetCoinIconTransform() const;

  // Lets experience fly from the origins to the bar. While the bar is hidden or another award runs, it does nothing and
  // never calls back.
  void StartProgressionAnimation(const Origins& argOrigins, uint32_t argAmount, engine::Callback<> argOnComplete);
  void StartProgressionAnimation(engine::Ref<engine::Transform> argOrigin, uint32_t argAmount,
                                 engine::Callback<> argOnComplete) {
    StartProgressionAnimation(Origins{argOrigin}, argAmount, std::move(argOnComplete));
  }
  void CancelAnimation(bool argPerformCallback);
  void CancelProgressionAnimationCompleteCallback() { animationCompleteCallback = nullptr; }

  // Behind the bar, when it shows over the cards.
  void ShowShortenedAnimationGradient(bool argAnimate);
  void HideShortenedAnimationGradient(bool argAnimate);

  std::string GetCurrentTitle() const override;
  uint32_t GetXpSinceLevel() const override;
  uint32_t GetXpToNextLevel() const override;
  uint32_t GetCurrentLevel() const override;
  uint32_t GetXpForLevel(uint32_t argLevel) const override;
  // Call it when another account or device has changed the player's level. The bar also does so when it comes in.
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
