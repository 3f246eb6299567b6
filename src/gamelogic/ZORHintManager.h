#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <limits>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"
#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZORTimerBase.h"
#include "gamelogic/ZORMoveData.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class Material;
class SceneObject;
class Transform;
}  // namespace engine

namespace ZOR {

class ZORCard;
class ZORCardBackDefinition;
class ZORCardFaceDefinition;
class ZORCardLoader;
class ZORGenericTweener;
class ZORHintCard;
class ZORHintCardGlow;
class ZORTweenerBase;

// Shows possible moves. Requested hints show one move after another, and automatic hints appear after some time without
// a move. This class draws the hints: copies of cards that fade and fly, and glows around cards. Each game finds the
// moves and decides how to show them.
//
// An implementation of PerformSingleHint must call DoSingleHint for the next move when its hint ends.
class ZORHintManager : public engine::Object, public virtual ZAVIUpdatable {
 public:
  using HintCards = std::vector<engine::Ref<ZORHintCard>>;
  using Objects = std::vector<engine::Ref<engine::SceneObject>>;
  using PlayStyle = ZORTweenerBasePlayStyle;

  static constexpr float HINT_CARD_Z = 5.0f;
  static constexpr float HINT_CARDS_Z_ORDER_OFFSET = 0.1f;
  static constexpr float HINT_GLOW_X_SCALE = 1.063f;
  static constexpr float HINT_GLOW_Y_SCALE = 1.185f;

  explicit ZORHintManager(const std::shared_ptr<engine::Material>& argHintGlowMat);
  ~ZORHintManager() override;

  // --- Hints ---

  virtual bool ShowingHints() const { return autoHintsActive || hintsActive; }
  // True while the text of a hint may be visible. Toasts wait meanwhile, since they appear in the same place.
  virtual bool AreWordsShowing() const { return hintsActive; }
  virtual bool CanShowHints() const;
  bool CanHintsBeRequested() const { return !hintsActive && CanShowHints(); }
  // Shows each useful move in turn. Does nothing if hints are already running.
  virtual void PerformHints();
  virtual void ClearHints() = 0;
  // Schedules the next automatic hint. Derived classes also end all hints here.
  virtual void CancelHints() { ScheduleAutoHints(); }
  // Cancels hints after two frames, unless PerformHints is called within these frames.
  virtual void ScheduleCancelHints() { cancelHintCountdown = 2; }
  virtual void ScheduleAutoHints() { ScheduleAutoHintsWithDelay(GetAutoHintDelay()); }

  // Returns the useful moves, the best move first. The next call replaces the list.
  virtual const std::vector<ZORMoveData>& GetUsefulMovesList() = 0;
  int32_t numUsefulMoves() { return static_cast<int32_t>(GetUsefulMovesList().size()); }
  // Returns the useful moves that help with the objective of an event.
  virtual std::vector<ZORMoveData> GetUsefulObjectiveMoves(const std::vector<ZORMoveData>& usefulMovesList);

  int32_t numTimesHintsRequested() const { return _numTimesHintsRequested; }
  void numTimesHintsRequested(int32_t count) { _numTimesHintsRequested = count; }
  engine::CallbackList<> onHintRequested;
  engine::CallbackList<> onAutoHintTriggered;

  // --- Highlights: glows that stay on cards or stacks ---

  // The highlights pulse if duration isn't 0.
  virtual void HighlightCards(const Objects& cardOrStackObjects, float duration, PlayStyle playStyle,
                              bool removeOthers);
  bool AreCardsHighlighted() const { return !highlightedCards.empty(); }
  void RemoveCardHighlights(const Objects& cardOrStackObjects);
  void ClearCardHighlights();
  void SetCardHighlightVisibility(bool visible);

  // --- For the game logic ---

  void DoUpdate(ZORTimeVals timeVals) final;
  // Must be called when the look of the cards has changed.
  virtual void UpdateHintCardVisuals(ZORCardLoader& argCardLoader, const ZORCardFaceDefinition& argCardFace,
                                     const ZORCardBackDefinition& argCardBack, float argHeightWidthRatio);
  // Must be called when the screen size has changed. Moves the hint cards that are listed in hintCardCounterparts.
  virtual void UpdateHintCardDimensions();

 protected:
  // --- Functions for each game to override ---

  // Shows the move with this index. If there are no moves, this function is still called once, with index 0.
  virtual void PerformSingleHint(const std::vector<ZORMoveData>& moves, int32_t moveIndex) = 0;
  virtual void PerformAutoHint(const std::vector<ZORMoveData>& argPossibleMoves) = 0;
  virtual float GetAutoHintDelay() const = 0;
  virtual glm::vec2 GetHintGlowScale() const = 0;  // relative to the size of a card
  virtual engine::Rect GetCardRect() const = 0;

  virtual void DoSingleHint(const std::vector<ZORMoveData>& moves, int32_t moveIndex);
  virtual void HintsFinished() { CancelHints(); }
  virtual bool AreAutoHintsEnabled() const;
  virtual bool CanShowAutoHints() const { return !AreCardsHighlighted(); }
  void ScheduleAutoHintsWithDelay(float argDelay);
  void CleanupAutoHintTimer();

  // --- Copies of cards ---

  // Returns a copy of the card at the same place. CleanupHintsObjects takes all copies back.
  virtual engine::Ref<ZORHintCard> FetchHintCard(const ZORCard& argOriginalCard);
  virtual void CleanupHintsObjects();

  void FadeCardIn(float argFadeInTime, const HintCards& hintCards);
  void FadeCardOut(float argFadeOutDuration, float argFadeOutDelay, const HintCards& hintCards);
  // Fades only the glow in and out, until argRuntime seconds have passed.
  virtual void FadeCardGlowInAndOut(float argFadePingPongDuration, float argFadeDelay, const HintCards& hintCards,
                                    float argRuntime = std::numeric_limits<float>::max());
  // Moves all cards at the same time, each one slightly in front of the card before. Positions are local.
  void MoveCardsToDestinations(float argMoveDuration, float argMoveDelay, const HintCards& argHintCards,
                               const std::vector<glm::vec3>& argDestinations);
  void MoveCardToDestination(float argMoveDuration, float argMoveDelay, ZORHintCard& argHintCard, glm::vec3 destination,
                             float argZOffset);
  // argRotation is in degrees.
  void MoveCardToDestinationWithRotationAndScale(float argMoveDuration, float argMoveDelay, ZORHintCard& argHintCard,
                                                 glm::vec3 argPosition, glm::vec3 argRotation, glm::vec3 argScale,
                                                 float argZOffset);
  // Starts a tween that stops when the hints end.
  void StartHintTweener(std::shared_ptr<ZORTweenerBase> argTweener);

  std::shared_ptr<engine::Material> hintGlowMaterial;
  bool hintsActive = false;
  bool autoHintsActive = false;  // set by the derived class
  int32_t cancelHintCountdown = 0;
  HintCards pooledHintCards;
  HintCards activeHintCards;
  // Describes the card with the same index in activeHintCards: which card it copies, and to where it flies. Games fill
  // the list if their hints should adapt to a new screen size.
  struct HintCardCounterpart {
    engine::Ref<ZORCard> card;
    engine::Ref<engine::Transform> destination;  // missing if the hint card doesn't fly
  };
  std::vector<HintCardCounterpart> hintCardCounterparts;

 private:
  void OnAutoHintTimerFired();
  void FadeCardGlowIn(float argFadeInTime, ZORHintCard& card);
  void PrepareHintCard(ZORHintCard& argHintCard, const ZORCard& argOriginalCard);
  void AttachHighlight(engine::Ref<engine::SceneObject> argCard);
  void RemoveHighlightPulse(bool toEnd);
  void UpdateHighlightedCardGlow(float tweenFactor);
  void HandleHintTweenerCleanup(engine::Ref<ZORTweenerBase> argTweener);

  engine::Ref<ZORTimerBase> autoHintTimer;
  std::vector<std::shared_ptr<ZORTweenerBase>> hintTweeners;
  engine::Dictionary<engine::Ref<engine::SceneObject>, engine::Ref<ZORHintCardGlow>> highlightedCards;
  std::shared_ptr<ZORGenericTweener> highlightedCardTweener;
  int32_t _numTimesHintsRequested = 0;
};

}  // namespace ZOR
