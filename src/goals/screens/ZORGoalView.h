#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class CanvasGroup;
class Label;
class LayoutElement;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORGoal;
class ZORGoalCell;
class ZORHorizontalFill;
class ZORTweenerBase;

// What one card of the goals screen shows.
struct ZORGoalCard {
  std::shared_ptr<ZORGoal> goal;  // null when the slot is empty
  bool isDone = false;            // whether the player has seen the goal's award
  bool isEnabled = true;          // false makes the card grey, while another goal is celebrated
};

// A card that shows one goal: its text, the player's progress, and the experience that it pays. The card of a done goal
// has half the height. The goals screen decides what the buttons do.
class ZORGoalView final : public engine::Component {
 public:
  engine::Ref<engine::Button> buttonSkip;
  engine::Ref<engine::Button> buttonPlay;

  void Show(const ZORGoalCard& card);
  void SetSkipButtonVisible(bool visible);
  // Changes the text of an example card, which has no goal.
  void OverrideGoalDescText(const std::string& text);

  // Turns the card over and shows another goal.
  void Flip(const ZORGoalCard& card, const engine::Callback<>& onCompleted);
  void AnimateGoalCompletion(const engine::Callback<>& onCompleted);
  // Show the tutorial's example card as a goal that isn't done yet. FlipOpen also turns the card over.
  void ShowOpen();
  void FlipOpen();
  void StopAnimations();

  // 1 while the card is open, 0 once it has folded.
  float openShare() const;
  // The place from which the goal's experience flies into the bar.
  engine::Ref<engine::RectTransform> coinIconTransform() const { return coinIcon; }
  void isMuted(bool isMuted) { _isMuted = isMuted; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void ShowGoal(const ZORGoal& goal);
  void Fold(bool isDone, bool animate);
  void ShowNext();
  void TurnOver(const engine::Callback<>& onFlat, const engine::Callback<>& onCompleted);
  void UpdateButtons();

  // Set in the screen's file. The first label of each pair is for an open goal, the second for a done one.
  engine::Ref<ZORGoalCell> cell;
  std::array<engine::Ref<engine::Label>, 2> descriptions;
  std::array<engine::Ref<engine::Label>, 2> rewards;
  engine::Ref<engine::RectTransform> progress;
  engine::Ref<engine::Label> textProgress;
  engine::Ref<ZORHorizontalFill> sliderProgress;
  engine::Ref<engine::RectTransform> coinIcon;
  engine::Ref<engine::CanvasGroup> disableOverlay;
  engine::Ref<engine::RectTransform> flipRoot;
  engine::Ref<engine::LayoutElement> size;
  float height = 0.0f;
  float heightWhenDone = 0.0f;
  float flipAnimationTime = 0.36f;
  int32_t goalIndex = 0;

  bool isEnabled = true;
  bool _isMuted = false;
  ZORGoalCard nextCard;  // shows as soon as the card has turned halfway
  bool isTurningAway = false;
  std::shared_ptr<ZORTweenerBase> flip;
  std::shared_ptr<ZORTweenerBase> fold;
  std::shared_ptr<ZORTweenerBase> overlayFade;
};

}  // namespace ZOR
