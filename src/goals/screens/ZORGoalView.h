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

// What the goals screen says of one goal.
struct ZORGoalCard {
  std::shared_ptr<ZORGoal> goal;  // none: the slot is empty
  bool isDone = false;            // paid, and shown to the player
  bool isEnabled = true;          // grey while another one is celebrated
};

// A goal on a card: what it asks for, how far the player is, what it pays. One that is done folds to half its height.
// It only shows; the screen gives its buttons their work.
class ZORGoalView final : public engine::Component {
 public:
  engine::Ref<engine::Button> buttonSkip;
  engine::Ref<engine::Button> buttonPlay;

  void Show(const ZORGoalCard& card);
  void SetSkipButtonVisible(bool visible);
  // For a card that is only an example and has no goal.
  void OverrideGoalDescText(const std::string& text);

  // It turns over, and another goal stands on it.
  void Flip(const ZORGoalCard& card, const engine::Callback<>& onCompleted);
  void AnimateGoalCompletion(const engine::Callback<>& onCompleted);
  // For an example, which is reached again and again.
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

  // Set in the screen's file. The texts stand on both looks, the open one first.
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
  ZORGoalCard nextCard;  // on the back, while the front turns away
  bool isTurningAway = false;
  std::shared_ptr<ZORTweenerBase> flip;
  std::shared_ptr<ZORTweenerBase> fold;
  std::shared_ptr<ZORTweenerBase> overlayFade;
};

}  // namespace ZOR
