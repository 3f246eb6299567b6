#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Geometry.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Button;
class CanvasGroup;
class Graphic;
class Label;
class RectTransform;
class ScrollView;
}  // namespace engine

namespace ZOR {

class ZORGoalCell;
class ZORGoalView;
class ZORTweenerBase;

// One layout of the goals screen. Different shapes of screen have different layouts.
class ZORGoalsElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> textCountdownTimer;
  std::vector<engine::Ref<ZORGoalCell>> goalCells;  // a strip of cells, one for each goal that counts for the bonus
  engine::Ref<ZORGoalCell> bonusCell;               // the last cell of the strip
  std::vector<engine::Ref<engine::Label>> bonusAmountTexts;
  engine::Ref<engine::RectTransform> bonusCoinIconTransform;
  std::vector<engine::Ref<ZORGoalView>> goalViews;
  engine::Ref<engine::Button> buttonDone;
  engine::Ref<engine::Button> infoButton;
  engine::Ref<engine::Button> buttonNewGoals;

  // The buttons don't work while something is celebrated. They don't turn grey, since they work again in a moment.
  void SetAllButtonsInteractable(bool interactable);
  // Runs the callback when the goal is in view, or when another scroll replaces this one.
  void ScrollToGoalAtIndex(int32_t index, const engine::Callback<>& onCompleted);
  bool IsScrolling() const { return scrollTweener != nullptr; }
  // Fades the title out while the experience bar takes its place. `share` is 0 without the bar and 1 when the bar has
  // arrived.
  void MakeRoomForBar(float share);
  // Moves the star, the prize for all goals of the day, to the middle of the space that the last goal leaves free.
  void PlacePrize();
  // Show by bonusCell and by other colours whether all goals of the day were reached.
  void SetBonusAchieved(bool isAchieved);
  void FadeBonusTo(bool isAchieved);
  // Lets goalCells pulse one after another, and then shows the bonus as reached.
  void AnimateBonusAchieved();
  // Jumps to the end of all animations.
  void StopAnimations();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDisable() override { StopAnimations(); }

 private:
  void ShowBonusColors(float share);
  void AnimateGlowFX(size_t index, float seconds, float delay);
  void Flash(const engine::Ref<engine::Graphic>& glow, float from, float to, float growth, float fade, float delay,
             float fadeDelay);
  void Play(std::shared_ptr<ZORTweenerBase> tween);

  engine::Ref<engine::ScrollView> goalScrollRect;
  // The glows behind goalCells. The last glow is behind bonusCell.
  std::vector<engine::Ref<engine::Graphic>> radialGlows;
  std::vector<engine::Ref<engine::Graphic>> starGlows;
  engine::Ref<engine::CanvasGroup> bonusIncompleteBackground;
  engine::Ref<engine::RectTransform> prize;  // springs up when all goals are reached; may be missing
  glm::vec2 prizeBesideOpenGoal{0.0f};       // the prize's place while the last goal is still open
  engine::Ref<engine::Graphic> goalProgressBarBackground;
  engine::Color bonusCompleteTimerTextAndProgressBarColor = engine::Color::White;
  engine::Ref<engine::CanvasGroup> heading;

  // The original place and colours from the screen's file, since animations change them.
  std::optional<glm::vec2> prizePlace;
  std::optional<engine::Color> bonusIncompleteTimerTextColor;
  engine::Color goalProgressBarBackgroundColor;
  float bonusShare = 0.0f;
  std::shared_ptr<ZORTweenerBase> bonusColorTweener;
  std::shared_ptr<ZORTweenerBase> scrollTweener;
  std::vector<std::shared_ptr<ZORTweenerBase>> bonusTweeners;
};

}  // namespace ZOR
