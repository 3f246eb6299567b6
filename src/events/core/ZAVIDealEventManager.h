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

// The manager of an event that has its own deals, each with an objective. The deal in play belongs to one event at
// most.
class ZAVIDealEventManager {
 public:
  virtual ~ZAVIDealEventManager() = default;

  virtual bool IsPlayingEventDeal() const = 0;
  // Whether an event is running that the player hasn't completed.
  virtual bool HasEventToPlay() const = 0;
  // True if a barrier on the event's map blocks the next level.
  virtual bool IsNextLevelBlocked() const { return false; }
  // If the next level is blocked, opens the map and returns true. Then no deal is dealt.
  virtual bool AttemptToShowWhatBlocksNextDeal() { return false; }

  // --- Before a deal; ZORGameLogic::DealEventGame makes these calls in this order ---

  // Chooses the objective of the next deal: a new one after a win, else the same one again from the start.
  virtual void AssignNextDealObjective() = 0;
  // The number of the next deal among the game's numbered deals; -1 when the event has no objective.
  virtual int32_t GetCurrentDealNumber() const = 0;
  virtual void OnEventGameDealt() = 0;

  // --- While the deal is played ---

  virtual void OnDealDealt() {}
  // OnMoveRecorded is called before a move changes the cards, OnMovePerformed afterwards. Some goals look at the
  // changed cards.
  virtual void OnMoveRecorded() {}
  virtual void OnMovePerformed() {}

  // --- The end of the deal ---

  virtual void OnDealComplete() = 0;
  // Shows the event's map in place of the results. Returns false when the event has ended and nothing was shown.
  virtual bool ShowSagaMap(bool argShouldUnlockNextLevel) = 0;
  // Called when the deal ends without a win, or when the same deal is dealt again.
  virtual void OnEventDealReset(bool argIsReplayingSameDeal) = 0;
  // Called when the deal was lost and no view is on the screen.
  virtual void OnDealLost() {}
  virtual void ReplayDealObjective() = 0;

  virtual bool ShouldPrepareForObjectiveIntroAnimation() const { return true; }
  virtual bool ShouldPlayObjectiveIntroAnimation() const { return true; }
  virtual bool ShouldAutoCompleteForCurrDealObjective() const { return true; }
  // Whether the game may move this card to its place by itself. Only other games of the maker make such moves.
  virtual bool ShouldQuickPlayForCurrDealObjective(const engine::Ref<ZORCard>& argNextCard) const { return true; }
  // An objective can give a tap on a card another meaning, and can prefer some of the useful moves.
  virtual bool AttemptOverrideTapToMoveLogic(const ZORTouchCardGroup& argCardsTapped) { return false; }
  virtual std::vector<ZORMoveData> GetUsefulObjectiveMoves(const std::vector<ZORMoveData>& argUsefulMoves) const {
    return {};
  }
  // Creates, but doesn't show, the box that offers another try when no move is left. Its check box is reported to
  // analytics under noMoreMovesPopupName, unless that name is empty.
  virtual engine::Ref<ZORMessageBoxController> CreateNoMoreMovesPopup() = 0;
  virtual std::string noMoreMovesPopupName() const { return {}; }
};

}  // namespace ZOR
