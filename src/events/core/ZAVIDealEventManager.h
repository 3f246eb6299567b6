#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "gamelogic/ZORMoveData.h"

namespace ZOR {

class ZORCard;
class ZORMessageBoxController;
class ZORTouchCardGroup;

// An event with deals of its own, each of which asks for something. One event at most has the deal in play.
class ZAVIDealEventManager {
 public:
  virtual ~ZAVIDealEventManager() = default;

  virtual bool IsPlayingEventDeal() const = 0;
  // An event is on that the player hasn't completed.
  virtual bool HasEventToPlay() const = 0;
  // Something may bar the way to its next deal. Then the player comes to that instead of the deal.
  virtual bool AttemptToShowWhatBlocksNextDeal() { return false; }

  // --- Its next deal, in this order; see DealEventGame of ZORGameLogic ---

  // What it asks for: something new after a win or to make it easier, else the same, counted from the start.
  virtual void AssignNextDealObjective() = 0;
  // Its number among the game's deals; -1 when there is nothing to ask for.
  virtual int32_t GetCurrentDealNumber() const = 0;
  virtual void OnEventGameDealt() = 0;

  // --- While it is played ---

  virtual void OnDealDealt() {}
  // Streaks are counted move by move, and some goals look at the table that the move leaves.
  virtual void OnMoveRecorded() {}
  virtual void OnMovePerformed() {}

  // --- Its end ---

  virtual void OnDealComplete() = 0;
  // The event's map takes the place of the results. False when nothing came up, since the event ended meanwhile.
  virtual bool ShowSagaMap(bool argShouldUnlockNextLevel) = 0;
  // The deal ended without a win, or is dealt again.
  virtual void OnEventDealReset(bool argIsReplayingSameDeal) = 0;
  // It was lost, and no view is on the screen.
  virtual void OnDealLost() {}
  // The player wants the same deal again.
  virtual void ReplayDealObjective() = 0;

  virtual bool ShouldPrepareForObjectiveIntroAnimation() const { return true; }
  virtual bool ShouldPlayObjectiveIntroAnimation() const { return true; }
  virtual bool ShouldAutoCompleteForCurrDealObjective() const { return true; }
  // The card may go to its place by itself. This game has no such moves.
  virtual bool ShouldQuickPlayForCurrDealObjective(const engine::Ref<ZORCard>& argNextCard) const { return true; }
  // What the deal asks for may give a tap another meaning, and some moves a special worth.
  virtual bool AttemptOverrideTapToMoveLogic(const ZORTouchCardGroup& argCardsTapped) { return false; }
  virtual std::vector<ZORMoveData> GetUsefulObjectiveMoves(const std::vector<ZORMoveData>& argUsefulMoves) const {
    return {};
  }
  // Offers to try again; not shown yet. Analytics hear of its check box when there is a name.
  virtual engine::Ref<ZORMessageBoxController> CreateNoMoreMovesPopup() = 0;
  virtual std::string noMoreMovesPopupName() const { return {}; }
};

}  // namespace ZOR
