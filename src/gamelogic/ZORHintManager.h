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

// Shows the player what could be played: one move after the other when asked, and of its own accord when nothing has
// happened for a while. A game finds the moves and decides how each is shown; what that is made of is here: ghosts of
// cards that fade, glow and fly, and glows that stay on cards.
//
// A game's PerformSingleHint ends with DoSingleHint for the next move, which carries the sequence on.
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
  // True while the words of a hint may show. They have the place of toasts.
  virtual bool AreWordsShowing() const { return hintsActive; }
  virtual bool CanShowHints() const;
  bool CanHintsBeRequested() const { return !hintsActive && CanShowHints(); }
  // Shows each useful move in turn. Does nothing while hints run.
  virtual void PerformHints();
  // Ends all hints at once.
  virtual void ClearHints() = 0;
  // Ends all hints, and begins to wait for the next automatic ones.
  virtual void CancelHints() { ScheduleAutoHints(); }
  // Cancels hints in two frames, so that a touch of the hint button still counts as a request.
  virtual void ScheduleCancelHints() { cancelHintCountdown = 2; }
  // Waits anew, from the full delay, before the game shows what could be played.
  virtual void ScheduleAutoHints() { ScheduleAutoHintsWithDelay(GetAutoHintDelay()); }

  // The best move comes first. The list is the manager's own and lasts until the next search.
  virtual const std::vector<ZORMoveData>& GetUsefulMovesList() = 0;
  int32_t numUsefulMoves() { return static_cast<int32_t>(GetUsefulMovesList().size()); }
  // The useful moves that the objective of an event asks for.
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
  // Call it when the look of the cards has changed.
  virtual void UpdateHintCardVisuals(ZORCardLoader& argCardLoader, const ZORCardFaceDefinition& argCardFace,
                                     const ZORCardBackDefinition& argCardBack, float argHeightWidthRatio);
  // The screen has another size. Ghosts whose counterparts are known follow.
  virtual void UpdateHintCardDimensions();

 protected:
  // --- What a game supplies ---

  // Shows the move at this place of the list. Is also called for the first place of an empty list.
  virtual void PerformSingleHint(const std::vector<ZORMoveData>& moves, int32_t moveIndex) = 0;
  virtual void PerformAutoHint(const std::vector<ZORMoveData>& argPossibleMoves) = 0;
  virtual float GetAutoHintDelay() const = 0;
  virtual glm::vec2 GetHintGlowScale() const = 0;  // of a card
  virtual engine::Rect GetCardRect() const = 0;

  virtual void DoSingleHint(const std::vector<ZORMoveData>& moves, int32_t moveIndex);
  virtual void HintsFinished() { CancelHints(); }
  virtual bool AreAutoHintsEnabled() const;
  virtual bool CanShowAutoHints() const { return !AreCardsHighlighted(); }
  void ScheduleAutoHintsWithDelay(float argDelay);
  void CleanupAutoHintTimer();

  // --- Ghosts of cards ---

  // A copy of a card, over it, for showing a move. It goes back with the next clean-up.
  virtual engine::Ref<ZORHintCard> FetchHintCard(const ZORCard& argOriginalCard);
  virtual void CleanupHintsObjects();

  void FadeCardIn(float argFadeInTime, const HintCards& hintCards);
  void FadeCardOut(float argFadeOutDuration, float argFadeOutDelay, const HintCards& hintCards);
  // Only the glow, there and back until the run time is over.
  virtual void FadeCardGlowInAndOut(float argFadePingPongDuration, float argFadeDelay, const HintCards& hintCards,
                                    float argRuntime = std::numeric_limits<float>::max());
  // All at once, each further card a little nearer. Positions are local.
  void MoveCardsToDestinations(float argMoveDuration, float argMoveDelay, const HintCards& argHintCards,
                               const std::vector<glm::vec3>& argDestinations);
  void MoveCardToDestination(float argMoveDuration, float argMoveDelay, ZORHintCard& argHintCard, glm::vec3 destination,
                             float argZOffset);
  // The rotation in degrees.
  void MoveCardToDestinationWithRotationAndScale(float argMoveDuration, float argMoveDelay, ZORHintCard& argHintCard,
                                                 glm::vec3 argPosition, glm::vec3 argRotation, glm::vec3 argScale,
                                                 float argZOffset);
  // The tween ends with the hints.
  void StartHintTweener(std::shared_ptr<ZORTweenerBase> argTweener);

  std::shared_ptr<engine::Material> hintGlowMaterial;
  bool hintsActive = false;
  bool autoHintsActive = false;  // the game sets it
  int32_t cancelHintCountdown = 0;
  HintCards pooledHintCards;
  HintCards activeHintCards;
  // By active ghost: the card that it copies, and where it flies. A game that lets its ghosts follow the screen fills
  // it.
  struct HintCardCounterpart {
    engine::Ref<ZORCard> card;
    engine::Ref<engine::Transform> destination;  // may be missing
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
