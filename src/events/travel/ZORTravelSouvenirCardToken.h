#pragma once

#include "cards/ZORCardToken.h"
#include "engine/core/Callback.h"
#include "tween/ZORRunningTweens.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class SpriteRenderer;
}

namespace ZOR {

// A coin on the back of a card. When the card is turned face up, the coin flashes, leaves the card and flies to the
// header. The last coin of a deal flies through the middle of the screen.
class ZORTravelSouvenirCardToken final : public ZORCardToken {
 public:
  void Attach(engine::Ref<ZORCard> argAttachedCard, ZORCardSide argSide = ZORCardSide::Back) override;

  // Lets the coin flash. Called when the coin's card isn't covered any more, so that the player can turn this card
  // next.
  void PlayFlashAnimation(bool isLastToken);
  // Lets the coin fly to the header. If the player is dragging cards, the coin has already flashed and doesn't flash
  // again.
  void AnimateCoinToObjectiveHeader(int32_t tokensFound, int32_t totalTokens, bool isRevealedByDrag,
                                    const engine::Callback<>& onCompleted);
  // Puts the coin back onto its card.
  void CancelAnimation();
  bool IsAnimating() const { return static_cast<bool>(flyingCoin); }
  float GetAnimationTimeRemaining() const;  // in seconds

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void Cleanup() override;
  void OnAnimationsCancelled() override;

 private:
  using Easing = ZORTweenerBaseTweenEasing;
  // One part of the coin's flight.
  struct Stage {
    float duration, delay, endScale;
    Easing scaleEasing, positionEasing;
  };

  void Flash(float delay, const engine::Callback<>& onCompleted);
  void LeaveCard();
  void LeaveMiddle();
  void FlyToHeader();
  void Land();
  // Moves the coin, and then runs the next step. Without a target the coin stays where it is.
  void MoveCoin(const engine::Ref<engine::Transform>& target, const Stage& stage,
                void (ZORTravelSouvenirCardToken::*next)());
  void EndFlight();
  // Shows particles on the screen until the next coin flies.
  void ShowParticles(const engine::Ref<engine::SceneObject>& original, const engine::Ref<engine::Transform>& parent,
                     glm::vec3 place);

  engine::Ref<engine::SceneObject> tokenCoin;
  engine::Ref<engine::SpriteRenderer> flareSprite;
  engine::Ref<engine::SceneObject> animationCoinTemplate;  // the coin that flies across the screen
  engine::Ref<engine::SceneObject> headerLandParticles;    // shown where a coin lands
  engine::Ref<engine::SceneObject> finalGrowParticles;     // shown around the last coin when it's largest
  // Scales are multiples of the coin's size on its card.
  float flareTapDelay = 0.0f;
  float flareDragDelay = 0.0f;
  float flareDuration = 0.4f;
  Easing flareOpacityEasing = Easing::Linear;
  float coinGrowTapDelay = 0.0f;
  float coinGrowDragDelay = 0.0f;
  float coinGrowDuration = 0.25f;
  float coinGrowEndScale = 1.4f;
  Easing coinGrowEasing = Easing::BackOut;
  float finalCoinGrowDuration = 0.5f;
  float finalCoinGrowEndScale = 2.6f;
  Easing finalCoinGrowEasing = Easing::CubeOut;
  Easing finalCoinGrowPositionEasing = Easing::CubeOut;
  float finalCoinShrinkDelay = 0.0f;
  float finalCoinShrinkDuration = 0.35f;
  float finalCoinShrinkEndScale = 1.8f;
  Easing finalCoinShrinkEasing = Easing::BackOut;
  float coinFlyDelay = 0.0f;
  float finalCoinFlyDelay = 0.0f;
  float coinFlyDuration = 0.5f;
  float coinFlyEndScale = 0.4f;
  Easing coinFlyScaleEasing = Easing::CubeIn;
  Easing coinFlyPositionEasing = Easing::CubeIn;

  ZORRunningTweens running;
  engine::Ref<engine::SceneObject> flyingCoin;
  std::vector<engine::Ref<engine::SceneObject>> particles;
  float coinGrowDelay = 0.0f;
  float coinScale = 1.0f;  // makes the flying coin as large as the one on the card
  double landingTime = 0.0;
  int32_t tokenNumber = 0;
  bool isLastToken = false;
  bool isBackSeen = false;  // the card shows its back during the animation, though it counts as face up
  engine::Callback<> onLanded;
};

}  // namespace ZOR
