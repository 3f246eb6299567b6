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

// The goals screen as it is drawn on some shapes of screen.
class ZORGoalsElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> textCountdownTimer;
  std::vector<engine::Ref<ZORGoalCell>> goalCells;  // the strip: one for each goal that counts for the bonus
  engine::Ref<ZORGoalCell> bonusCell;               // its end
  std::vector<engine::Ref<engine::Label>> bonusAmountTexts;
  engine::Ref<engine::RectTransform> bonusCoinIconTransform;
  std::vector<engine::Ref<ZORGoalView>> goalViews;
  engine::Ref<engine::Button> buttonDone;
  engine::Ref<engine::Button> infoButton;
  engine::Ref<engine::Button> buttonNewGoals;

  // Off while something is celebrated. The buttons don't turn grey, since they work again in a moment.
  void SetAllButtonsInteractable(bool interactable);
  // Runs the callback at once when the card is in view already, and also when another scroll replaces this one.
  void ScrollToGoalAtIndex(int32_t index, const engine::Callback<>& onCompleted);
  bool IsScrolling() const { return scrollTweener != nullptr; }
  // Fades the title out while the bar of levels takes its place: 0 when the bar is away, 1 when it has arrived.
  void MakeRoomForBar(float share);
  // The star of the day stands in the middle of the room that the last goal leaves.
  void PlacePrize();
  // The end of the strip, and the colours of a day on which all was reached.
  void SetBonusAchieved(bool isAchieved);
  void FadeBonusTo(bool isAchieved);
  // The marks pulse one after another under flashes, then the bonus turns.
  void AnimateBonusAchieved();
  // All that moves, as if it had arrived.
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
  // Behind the cells and, last, the bonus.
  std::vector<engine::Ref<engine::Graphic>> radialGlows;
  std::vector<engine::Ref<engine::Graphic>> starGlows;
  engine::Ref<engine::CanvasGroup> bonusIncompleteBackground;
  engine::Ref<engine::RectTransform> prize;  // which springs up when all is reached; may be missing
  glm::vec2 prizeBesideOpenGoal{0.0f};       // its place while the last goal is still open
  engine::Ref<engine::Graphic> goalProgressBarBackground;
  engine::Color bonusCompleteTimerTextAndProgressBarColor = engine::Color::White;
  engine::Ref<engine::CanvasGroup> heading;

  // As the file has them.
  std::optional<glm::vec2> prizePlace;
  std::optional<engine::Color> bonusIncompleteTimerTextColor;
  engine::Color goalProgressBarBackgroundColor;
  float bonusShare = 0.0f;
  std::shared_ptr<ZORTweenerBase> bonusColorTweener;
  std::shared_ptr<ZORTweenerBase> scrollTweener;
  std::vector<std::shared_ptr<ZORTweenerBase>> bonusTweeners;
};

}  // namespace ZOR
