#pragma once

#include <optional>

#include "goals/ZORGoal.h"

namespace ZOR {

class ZORObjectiveHeaderDisplayBaseSO;

// What the player has to do in a deal of an event, such as to win with few moves. The header shows this objective.
class ZORObjectiveGoal : public ZORGoal {
 public:
  // The name of the goal's file, without its folders.
  std::string GetNameForAnalytics() const { return name().substr(name().rfind('/') + 1); }
  // How the header shows this objective.
  engine::Ref<ZORObjectiveHeaderDisplayBaseSO> objectiveHeaderDisplaySO;

  bool CanBeAchievedThisDeal(const ZORGameLogic& argLogic) const;
  // Whether taking back the last move can bring the goal back into reach. Too many hints or undos can't be taken back.
  bool CanUndoHelp(const ZORGameLogic& argLogic) const;
  // Whether one more undo would put the goal out of reach.
  bool IsLostByUndo() const;
  bool IsCardEligibleForQuickPlay(const ZORGameLogic& argLogic, const engine::Ref<ZORCard>& argCard) const;
  // Returns true if the goal itself has decided what a tap on these cards does.
  virtual bool AttemptOverrideTapToMoveLogic(const ZORGameLogic& argLogic, const ZORTouchCardGroup& argCards) const;
  // Tells the goal that a card was revealed. Returns true if the card counts for the goal.
  virtual bool OnCardRevealed(const ZORGameLogic& argLogic, const engine::Ref<ZORCard>& argCard) const;
  virtual std::optional<std::vector<ZORMoveData>> GetUsefulObjectiveMoves(
      const ZORGameLogic& argLogic, const std::vector<ZORMoveData>& argMoves) const;

  // Reads the solution that comes with a deal, a JSON list of moves, and leaves out undone moves. Logs an error and
  // returns nothing when the list can't be read. argDealSeed only appears in this error, and is negative if the deal
  // has no seed.
  virtual std::optional<std::vector<ZORMoveData>> ParseSolutionFromMetadata(const std::string& argMetadata,
                                                                            int32_t argDealSeed) const;
  // Leaves out undone moves. Returns nothing when the list undoes more moves than it has.
  virtual std::optional<std::vector<ZORMoveData>> FilterMoveData(const std::vector<ZORMiniMoveData>& argMoves) const;

  std::string GetTrackedStatDisplayName() const {
    return trackedStatDisplayName.IsValid() ? trackedStatDisplayName.Get() : "";
  }
  void Fields(engine::FieldVisitor& fields) override;

 private:
  LocString trackedStatDisplayName;
};

}  // namespace ZOR
