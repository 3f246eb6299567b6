#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "gamelogic/ZORMoveData.h"

namespace ZOR {

class ZORMessageBoxController;
class ZORTouchCardGroup;

// An event with deals of its own, each of which asks for something. One event at most has the deal in play.
class ZAVIDealEventManager {
 public:
  virtual ~ZAVIDealEventManager() = default;

  virtual bool IsPlayingEventDeal() const = 0;
  // An event is on that the player hasn't completed.
  virtual bool HasEventToPlay() const = 0;
  virtual void OnDealDealt() {}
  virtual void OnDealComplete() = 0;
  // The event's map takes the place of the results.
  virtual void ShowSagaMap(bool argShouldUnlockNextLevel) = 0;
  // The deal ended without a win, or is dealt again.
  virtual void OnEventDealReset(bool argIsReplayingSameDeal) = 0;
  // It was lost, and no view is on the screen.
  virtual void OnDealLost() {}
  virtual void ReplayOrEaseDealObjective() = 0;

  virtual bool ShouldPrepareForObjectiveIntroAnimation() const { return true; }
  virtual bool ShouldPlayObjectiveIntroAnimation() const { return true; }
  virtual bool ShouldAutoCompleteForCurrDealObjective() const { return true; }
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
