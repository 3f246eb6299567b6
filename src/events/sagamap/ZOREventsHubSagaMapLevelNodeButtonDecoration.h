#pragma once

#include <memory>

#include "events/sagamap/ZORSagaMapLevelNodeButton.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class ParticleSystem;
}

namespace ZOR {

class ZORTweenSequenceController;
class ZORTweenerBase;

// The button of a level with a picture card. The card lies face down beside the road. When the player reaches the
// level, the card flies out of the level to its place and lies face up.
class ZOREventsHubSagaMapLevelNodeButtonDecoration final : public ZORSagaMapLevelNodeButton {
 public:
  void PlayUnlockAnimation(float completionDelay, const engine::Callback<>& onCompleted) override;
  engine::Ref<engine::Transform> GetNodeButtonScaleTweenTransform() const override { return nodeContainerTransform; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void UpdateVisualState(NodeState state) override;

 private:
  using TweenEasing = ZORTweenerBaseTweenEasing;
  static constexpr int DECORATION_FRONT_DEFAULT_SORTING_LAYER = 7;
  static constexpr int DECORATION_FRONT_ANIMATION_SORTING_LAYER = 15;

  // How the card flies to its place, and after how many seconds it lands.
  struct Flight {
    float landsAfter = 0.0f;
    std::vector<std::shared_ptr<ZORTweenerBase>> tweens;
  };
  Flight PlanFlight(glm::vec3 from);
  // The place of the card beside the road.
  engine::Ref<engine::Transform> GetSpot() const;
  void PlaceCards(bool isFaceUp);
  void OnLanded();

  // Set in the template.
  engine::Ref<engine::Transform> nodeContainerTransform;  // the level's button without the picture card
  engine::Ref<engine::SpriteRenderer> nodeIncompleteSprite;
  engine::Ref<engine::Transform> cardBackContainerTransform;
  engine::Ref<engine::SpriteRenderer> cardBackSprite;
  engine::Ref<engine::SpriteRenderer> cardBackOutlineSprite;
  engine::Ref<engine::Transform> cardFrontTransform;
  engine::Ref<engine::SpriteRenderer> cardFrontSprite;
  engine::Ref<engine::ParticleSystem> decorationUnlockedParticleEffect;
  float cardExpandScale = 1.5f;
  float cardExpandDuration = 0.2f;
  float cardExpandDelay = 0.3f;
  TweenEasing cardExpandEasing = TweenEasing::Linear;
  float cardFrontDefaultScale = 1.2f;
  float cardShrinkDuration = 0.2f;
  float cardShrinkDelay = 0.0f;
  TweenEasing cardShrinkEasing = TweenEasing::Linear;
  float slingTweenDuration = 0.7f;
  float slingTweenDelay = 0.4f;
  float slingRotationDegree = 4.0f;
  TweenEasing slingRotationEasing = TweenEasing::ExpoOut;
  float cardToSpotTweenDuration = 0.7f;
  TweenEasing cardToSpotPositionTweenEasing = TweenEasing::ExpoOut;
  TweenEasing cardToSpotRotationTweenEasing = TweenEasing::ExpoOut;
  float cardToSpotAudioDelay = -0.2f;  // in seconds after the landing; negative for a sound before the landing

  std::shared_ptr<ZORTweenSequenceController> decorationRevealSequence;
};

}  // namespace ZOR
