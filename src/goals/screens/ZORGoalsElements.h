#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Button;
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

  void SetAllButtonsInteractable(bool interactable);
  // Nothing waits when the card is in view already.
  void ScrollToGoalAtIndex(int32_t index, const engine::Callback<>& onCompleted);
  bool IsScrolling() const { return scrollTweener != nullptr; }
  // The marks pulse one after another under flashes, then the bonus turns.
  void AnimateBonusAchieved();
  // All that moves, as if it had arrived.
  void StopAnimations();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDisable() override { StopAnimations(); }

 private:
  void AnimateGlowFX(size_t index, float seconds, float delay);
  void Flash(const engine::Ref<engine::Graphic>& glow, float from, float to, float growth, float fade, float delay,
             float fadeDelay);
  void Play(std::shared_ptr<ZORTweenerBase> tween);

  engine::Ref<engine::ScrollView> goalScrollRect;
  // Behind the cells and, last, the bonus.
  std::vector<engine::Ref<engine::Graphic>> radialGlows;
  std::vector<engine::Ref<engine::Graphic>> starGlows;
  std::shared_ptr<ZORTweenerBase> scrollTweener;
  std::vector<std::shared_ptr<ZORTweenerBase>> bonusTweeners;
};

}  // namespace ZOR
