#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class ParticleSystem;
class RectTransform;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZORBackgroundDimmer;
class ZORLayout;
class ZORObjectiveGoal;
class ZORObjectiveHeaderAnimations;
class ZORObjectiveHeaderDisplay;
class ZORTweenSequenceController;
class ZORTweenerBase;
struct ZORObjectiveHeaderTiming;

enum class ZORObjectiveHeaderElementsObjectiveHeaderType : int32_t { Normal = 0, Challenge = 1 };

// The bar in the header that shows the objective of an event's deal. When the deal begins, the bar comes to the middle
// of the dimmed screen and rises to the header. When the objective is reached, the bar comes back to the middle for a
// celebration.
class ZORObjectiveHeaderElements final : public engine::Component {
 public:
  using ObjectiveHeaderType = ZORObjectiveHeaderElementsObjectiveHeaderType;

  // Returns which kind of bar shows the goal. Challenges of holiday events have a kind of their own.
  static ObjectiveHeaderType GetObjectiveHeaderForCurrentDeal();
  void ConfigureObjectiveHeaderContentMode();
  void ConfigureObjectiveDisplay(std::shared_ptr<ZORObjectiveGoal> goal, ObjectiveHeaderType type, bool achieved);
  void UpdateObjectiveProgressDisplay(std::shared_ptr<ZORObjectiveGoal> goal);
  void SetObjectiveDisplayAchievedState(bool achieved);
  void SetObjectiveDecorationImages(std::shared_ptr<engine::Sprite> left, std::shared_ptr<engine::Sprite> right);
  void SetObjectiveDecorationColors(const engine::Color& left, const engine::Color& right);
  void SetObjectiveContainerVisibility(bool visible);
  void ResetObjectiveContainerState();
  void OnVisibilityChanged(bool visible);
  void HandleScreenSizeChanged(const ZORLayout& layout);

  // Puts the bar to the left of the screen, where the animation begins.
  void PrepareForObjectiveIntroAnimation();
  void PlayObjectiveIntroAnimation(engine::Ref<ZORBackgroundDimmer> dimmer, float reduceByPercentage);
  void PlayObjectiveCompleteAnimation(engine::Ref<ZORBackgroundDimmer> dimmer, engine::Callback<> onCompleted);
  void CleanUpObjectiveAnimationSequence(bool isUndo, bool callOnComplete);
  bool IsTweenSequencePlaying() const;
  // Missing while no objective shows.
  engine::Ref<engine::RectTransform> GetActiveHeaderProgressDisplayTransform() const;

  float GetHeight() const;
  struct TopSpacing {
    float spacing = 0.0f;
    float maxSafeAreaOverlap = 0.0f;
  };
  TopSpacing GetObjectiveHeaderTopSpacing() const;
  float GetObjectiveHeaderBannerSpacerHeight() const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  using Displays = std::vector<engine::Ref<ZORObjectiveHeaderDisplay>>;
  using Timing = ZORObjectiveHeaderTiming;
  using Tween = std::shared_ptr<ZORTweenerBase>;

  void GetReady();
  void ChooseDisplay(const ZORObjectiveGoal& goal, ObjectiveHeaderType type);
  bool IsChallenge() const;
  // The anchored position that puts the bar into the middle of the screen.
  glm::vec2 Middle() const;
  // Like Middle(), but lower when the bar has a title above it.
  glm::vec2 IntroPlace() const;
  float ScaleInMiddle() const;

  void BeginSequence(const engine::Ref<ZORBackgroundDimmer>& dimmer);
  void FastForward(const engine::Ref<ZORBackgroundDimmer>& dimmer);
  // Each of these functions adds a movement to the sequence. The result is the time at which the movement ends.
  float Add(const Tween& tween);
  float AddMove(engine::Ref<engine::RectTransform> part, glm::vec2 from, glm::vec2 to, const Timing& timing,
                float delay, engine::Callback<> onBegan = nullptr);
  void AddScale(float from, float to, const Timing& timing);
  float AddGleam(float after);
  float AddSwell(float after);
  void AddChallengeTitle(float reduce);
  void AddMoment(float at, engine::Callback<> moment);

  // Set in the header's file.
  engine::Ref<engine::RectTransform> objectiveHeadersContainer;
  engine::Ref<engine::RectTransform> objectiveChallengeHeadersContainer;
  engine::Ref<engine::RectTransform> objectiveContainer;  // the part of the header that moves
  engine::Ref<engine::RectTransform> objectiveHeaderBarContainer;
  engine::Ref<engine::RectTransform> objectiveChallengeHeaderBarContainer;
  engine::Ref<engine::ParticleSystem> achievedObjectiveParticles;
  engine::Ref<engine::ParticleSystem> achievedObjectiveChallengeParticles;
  engine::Ref<engine::Image> objectiveLeftDecoration;
  engine::Ref<engine::Image> objectiveRightDecoration;
  engine::Ref<engine::RectTransform> objectiveGleamContainer;
  engine::Ref<engine::RectTransform> objectiveCompleteContainer;
  engine::Ref<ZORObjectiveHeaderAnimations> objectiveHeaderAnimations;
  engine::Ref<engine::Label> challengeLevelHeaderText;
  engine::Ref<engine::ParticleSystem> challengeLevelFireParticles;
  float challengeHeaderTopSpacing = 0.0f;
  float challengeHeaderBannerSpacing = 0.0f;
  float scaleInMiddle = 1.0f;  // the bar's scale in the middle of the screen, whatever its scale in the header

  bool isReady = false;
  Displays objectiveHeaders;
  Displays objectiveChallengeHeaders;
  engine::Ref<ZORObjectiveHeaderDisplay> activeObjectiveHeader;
  glm::vec2 restingPosition{0.0f};
  glm::vec2 bannerRestingPosition{0.0f};
  std::shared_ptr<ZORTweenSequenceController> tweenSequence;
};

}  // namespace ZOR
