#pragma once

#include <optional>

#include "goals/ZORGoal.h"

namespace ZOR {

class ZORObjectiveHeaderDisplayBaseSO;

// What an event's deal asks for, within that one deal. Its statistics also steer how the deal is played: which cards a
// tap moves, and which moves of a solution serve it. The header shows it.
class ZORObjectiveGoal : public ZORGoal {
 public:
  // The name of the goal's file, without its folders.
  std::string GetNameForAnalytics() const { return name().substr(name().rfind('/') + 1); }
  // How the header shows it.
  engine::Ref<ZORObjectiveHeaderDisplayBaseSO> objectiveHeaderDisplaySO;

  bool CanBeAchievedThisDeal(const ZORGameLogic& argLogic) const;
  // Whether taking back the last move can bring the goal back into reach. Too many hints or undos can't be taken back.
  bool CanUndoHelp(const ZORGameLogic& argLogic) const;
  // Whether one more undo would put the goal out of reach.
  bool IsLostByUndo() const;
  bool IsCardEligibleForQuickPlay(const ZORGameLogic& argLogic, const engine::Ref<ZORCard>& argCard) const;
  // True when a statistic has its own answer to the tap.
  virtual bool AttemptOverrideTapToMoveLogic(const ZORGameLogic& argLogic, const ZORTouchCardGroup& argCards) const;
  // Tells all statistics. True when the card matters to one of them.
  virtual bool OnCardRevealed(const ZORGameLogic& argLogic, const engine::Ref<ZORCard>& argCard) const;
  virtual std::optional<std::vector<ZORMoveData>> GetUsefulObjectiveMoves(
      const ZORGameLogic& argLogic, const std::vector<ZORMoveData>& argMoves) const;

  // The solution that comes with a deal, a JSON list of moves, without what was undone in it. Nothing, and a logged
  // error, when it can't be read. The seed is negative for a deal without one.
  virtual std::optional<std::vector<ZORMoveData>> ParseSolutionFromMetadata(const std::string& argMetadata,
                                                                            int32_t argDealSeed) const;
  // Nothing when more is undone than was done.
  virtual std::optional<std::vector<ZORMoveData>> FilterMoveData(const std::vector<ZORMiniMoveData>& argMoves) const;

  // Empty when it has none.
  std::string GetTrackedStatDisplayName() const {
    return trackedStatDisplayName.IsValid() ? trackedStatDisplayName.Get() : "";
  }
  void Fields(engine::FieldVisitor& fields) override;

 private:
  LocString trackedStatDisplayName;
};

}  // namespace ZOR
