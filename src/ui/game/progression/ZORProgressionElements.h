#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <vector>

#include "engine/animation/Curve.h"
#include "tween/ZORTweenerBaseEnums.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"
#include "ui/game/progression/ZORProgressionCycle.h"
#include "ui/game/progression/ZORProgressionParticles.h"

namespace engine {
class CanvasGroup;
class ClipPlayer;
class Graphic;
class Image;
class Label;
class Material;
}  // namespace engine

namespace ZOR {

class LocalizeText;
class ZAVIProgressionElementsDataSource;
class ZORButton;
class ZORCanvasGroupAlphaTweener;
class ZORDailyStreakUITracker;
class ZORHorizontalFill;
class ZORTitleScrollList;
enum class ZORGender : int32_t;
struct ZORTitleData;

// The progression bar in one layout, with the list of titles that opens below the bar.
class ZORProgressionElements : public ZORPresentedElement {
 public:
  void Init(engine::Ref<ZAVIProgressionElementsDataSource> argDataSource);
  void ReloadViewData();
  void ShowCurrentTitle();
  void SetInteractable(bool isInteractable);
  void SetGenderSelectionAvailable(bool isAvailable);
  void UpdateDailyStreakUITracker();
  // The badge tells that the screen of the daily streak has something new.
  void SetUITrackerBadge(bool isShown);
  engine::Ref<ZORDailyStreakUITracker> dailyStreakUITracker() const { return dailyStreakContainer; }
  // Places the bar: 0 is above the screen, 1 is at its place.
  void SetShownShare(float share);
  // Places the bar yOffset below the upper edge of the screen. With useSafeArea, the height of a notch is added to the
  // bar's height.
  void SetHeaderOffset(float yOffset, bool useSafeArea);
  glm::vec2 GetFinalAnchorPosition();
  // Chooses between the normal and the transparent background.
  void SetProgressionBarBackground(bool isDefault);
  // Adds the height of a notch to the bar's height.
  void UpdateSizesForSafeArea();
  float GetHeight() const;
  engine::Ref<engine::RectTransform> GetCoinIconTransform() const;

  // --- The award ---

  void StartProgressAnimation(const ZORProgressionParticles::Origins& argOrigins, uint32_t argAmount);
  void AnimationUpdate(ZORTimeVals argTimeVals);
  void CancelAnimations() { AnimationCompleted(true); }
  bool isAnimating() const { return currentAnimationState != AnimState::Done; }

  // --- The titles ---

  // Called when the player taps the title.
  void ToggleShowHideTitlesList();
  void ShowTitlesView(bool isAnimated);
  void HideTitlesView(bool isAnimated);

  // The gradient darkens the cards behind the bar.
  void FadeShortenedAnimationGradient(float to, bool isAnimated);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override { ReloadViewData(); }

 private:
  enum class AnimState : uint8_t { Done, Start, Award, Ending };

  void SetLevelLabel(uint32_t level);
  void SetXP(uint32_t exp, uint32_t expToNextLevel);
  void UpdateTitleBadge();

  void StartAwardAnimation();
  void AnimateAward(float delta);
  void EndAward();
  void ReachLevel(uint32_t level);
  void FadeStripes(float delta);
  void AnimationCompleted(bool isCancelled);
  bool FrameRateBlocker() const { return isAnimating(); }
  bool TitlesListFrameRateBlocker() const;

  void Fade(std::shared_ptr<ZORCanvasGroupAlphaTweener>& tween, engine::Ref<engine::CanvasGroup> group, float to,
            bool isAnimated, engine::Callback<> onComplete = nullptr);
  void OnTitlesHidden();
  void HandleTitleViewItemSelected(const ZORTitleData& title);
  void HandleTitleGenderSelected(ZORGender gender);

  engine::Ref<engine::CanvasGroup> showHideCanvasGroup;
  float showHideYOffset = 0.0f;
  float topOffset = 0.0f;
  bool useTopSafeArea = true;
  engine::Ref<engine::RectTransform> barContainer;
  engine::Ref<engine::Label> textCurrentTitle;
  engine::Ref<ZORButton> titleButton;
  engine::Ref<engine::RectTransform> titleBadge;
  engine::Ref<LocalizeText> barLvlLabel;
  engine::Ref<LocalizeText> barXPLabel;
  std::vector<engine::Ref<engine::Image>> interactableGraphics;  // shown only while a tap opens the list of titles
  engine::Ref<ZORHorizontalFill> sliderXP;
  engine::Ref<ZORProgressionParticles> experienceParticles;
  engine::Ref<engine::ClipPlayer> levelUpAnim;
  std::shared_ptr<engine::Material> progressBarMaterial;  // draws moving stripes on the bar
  engine::Ref<engine::Graphic> xpProgressCoinIcon;
  engine::Curve progressBarFadeAnimation;  // the alpha of the stripes
  float progressBarFadeDurationSeconds = 0.3f;
  engine::Ref<engine::ClipPlayer> xpCoinAnimation;
  engine::Ref<engine::CanvasGroup> titlesCanvasGroup;
  float titlesShowHideDuration = 0.2f;
  ZORTweenerBaseTweenEasing titlesShowHideAlphaTween = ZORTweenerBaseTweenEasing::Linear;
  engine::Ref<ZORTitleScrollList> titleList;
  engine::Ref<ZORButton> titlesDarkeningBG;  // covers the screen; a tap closes the list
  engine::Ref<engine::CanvasGroup> shortenedAnimationGradient;
  engine::Ref<ZORDailyStreakUITracker> dailyStreakContainer;
  engine::Ref<engine::SceneObject> defaultBackground;
  engine::Ref<engine::SceneObject> transparentBackground;

  engine::Ref<ZAVIProgressionElementsDataSource> dataSource;
  float originalElementsHeight = 0.0f;  // the bar's height without a notch
  std::vector<ZORProgressionCycle> cycles;
  size_t currentCycle = 0;
  float cycleTime = 0.0f;
  float stripeAlphaTime = 0.0f;
  std::shared_ptr<engine::Material> editableProgressMaterial;
  AnimState currentAnimationState = AnimState::Done;
  bool hasShownTitlesList = false;
  std::shared_ptr<ZORCanvasGroupAlphaTweener> titlesFade;
  std::shared_ptr<ZORCanvasGroupAlphaTweener> gradientFade;
};

}  // namespace ZOR
