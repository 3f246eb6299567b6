#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/core/Bounds.h"
#include "tween/ZORTweenerBase.h"
#include "winning/ZORWinningAnimationBase.h"
#include "winning/kinds/ZORWinningAnimationCardDestination.h"

namespace engine {
class Mesh;
class SceneObject;
}  // namespace engine

namespace ZOR {

// The cards fly into a figure one after another, perform there, and leave. A derived class lays out the figure in
// Initialize, and may override the beginning, the performance and the end.
//
// The figure has an object for each card, and the card is a child of this object. So a derived class can move the
// object, or only the card.
class ZORWinningAnimationCascade : public ZORWinningAnimationBase {
 public:
  using Destination = ZORWinningAnimationCardDestination;
  using Destinations = ZORWinningAnimationCardDestinations;
  using ZORWinningAnimationBase::ZORWinningAnimationBase;

  using ZORWinningAnimationBase::centerOnRectParameters;
  bool centerOnRectParameters() const final {
    return !isLaidOutInPlace && ZORWinningAnimationBase::centerOnRectParameters();
  }

  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  void DoUpdate(ZORTimeVals timeVals) override;
  float GetDuration() const override { return totalDuration(); }

 protected:
  using PlayStyle = ZORTweenerBase::PlayStyle;
  using TweenEasing = ZORTweenerBase::TweenEasing;
  using Tween = std::shared_ptr<ZORTweenerBase>;  // null when there was nothing to move

  // --- For kinds to override ---

  // Called before the figure is built.
  virtual void PositionCardsForBeginning() {}
  virtual void BeginAnimation();
  virtual void AnimateCardToDestination(Destination& cardDestination, float duration, float delay);
  virtual void DoPerformanceAnimation() {}
  virtual void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) {}
  virtual void DoEndAnimation();
  // Starts to move one card out of the screen, and returns the tween.
  virtual Tween MoveCardToEndPosition(Destination& cardDestination);

  void Cleanup(bool performCallback) override;
  float GetCancelDuration() const override { return endDuration; }

  // --- What kinds use ---

  Destination& AddDestination(std::string name, engine::Ref<ZORCard> card, glm::vec3 position = glm::vec3(0.0f),
                              float scale = 1.0f);
  // Where the middle of the figure stands.
  glm::vec3 GetFigurePosition() const {
    return glm::vec3(centerOnRectParameters() ? playfieldRect.center() : glm::vec2(0.0f), 0.0f);
  }
  float totalDuration() const { return beginDuration + performanceDuration + endDuration; }
  bool IsCutShort() const { return HasTimeLimit() && timeLimit() < GetDuration(); }
  // How many seconds a time limit leaves for the performance.
  float availablePerformanceDuration() const;
  // Some animations show a game that plays itself. This factor says how much faster the game has to run to end within
  // the time limit.
  float GetPace() const { return performanceDuration / availablePerformanceDuration(); }
  // Puts some of the figure's objects below a new parent, which moves all of them together.
  engine::Ref<engine::Transform> Gather(const std::string& name, glm::vec3 position,
                                        std::span<const std::shared_ptr<Destination>> destinations);
  // Moves a card by an offset, for cards that leave.
  Tween MoveCardBy(Destination& cardDestination, glm::vec2 offset, float duration,
                   TweenEasing easing = TweenEasing::Linear, float delay = 0.0f);
  void ReturnCardsToDeck();

  // These functions change an object's position, rotation or scale, relative to its parent. When the animation ends, so
  // do all changes.
  Tween AnimateToPosition(glm::vec3 fromPosition, glm::vec3 toPosition, engine::Ref<engine::Transform> transform,
                          const ZORTweenTiming& timing);
  // Rotations are in degrees. With ShortestPath, no angle changes by more than 180 degrees.
  enum class Turn : uint8_t { AsGiven, ShortestPath };
  Tween AnimateToRotation(glm::vec3 fromRotation, glm::vec3 toRotation, engine::Ref<engine::Transform> transform,
                          Turn turn, const ZORTweenTiming& timing);
  Tween AnimateToScale(glm::vec3 fromScale, glm::vec3 toScale, engine::Ref<engine::Transform> transform,
                       const ZORTweenTiming& timing);
  Tween AnimateToVertexColor(const engine::Color& startColor, const engine::Color& toColor,
                             std::shared_ptr<engine::Mesh> mesh, const ZORTweenTiming& timing);
  void CancelAllTweeners(bool tweenValueToEnd);

  Destinations cardDestinations;
  engine::Ref<engine::Transform> nodeHierarchy;    // the root of the figure
  engine::Ref<engine::Transform> containerObject;  // the part of the figure that carries all cards
  engine::Bounds hierarchyBounds;                  // the room that all cards take
  float elapsedTime = 0.0f;
  bool beginAnimationComplete = false;
  bool endAnimationStarted = false;

  float beginInBetweenCardDelay = 0.019f;
  float beginCardDuration = 0.6f;
  float beginDuration = 1.5f;
  float performanceDuration = 5.5f;
  float endDuration = 1.0f;
  bool animationIs3D = false;
  bool autoAdjustCoordScale = true;  // fits the figure to the playfield
  bool useDestinationZFor2DAnimation = false;
  bool isLaidOutInPlace = false;  // whether cards are placed by table coordinates, not relative to the figure's middle

 private:
  void BuildFigure();
  engine::Bounds BoundsOfCard(const Destination& cardDestination) const;
  void FitFigure();
  float GetTurningWidth() const;
  void ShowCardsBesidePopup();
  Tween Track(const Tween& tween);
  void CompleteAnimation(bool performCallback);
  void TearDownFigure();

  bool endAnimationComplete = false;
  engine::Ref<engine::SceneObject> cardCamera;
  std::vector<engine::Ref<ZORTweenerBase>> tweeners;
  engine::Ref<ZORTimerBase> exitTimer;
};

}  // namespace ZOR
