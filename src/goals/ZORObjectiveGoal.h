#pragma once

#include <optional>

#include "goals/ZORGoal.h"

namespace ZOR {

class ZORObjectiveHeaderDisplayBaseSO;

// What an event's deal asks for, within that one deal. Its statistics also steer how the deal is played: which cards a
// tap moves, and which moves of a solution serve it. The header shows it.
class ZORObjectiveGoal : public ZORGoal {
 public:
  // Its file's, without the folders.
  std::string GetNameForAnalytics() const { return name().substr(name().rfind('/') + 1); }
  // How the header shows it.
  engine::Ref<ZORObjectiveHeaderDisplayBaseSO> objectiveHeaderDisplaySO;

  bool CanBeAchievedThisDeal(const ZORGameLogic& argLogic) const;
  // What is out of reach now may come back with the last move. Not a hint that was taken, or an undo.
  bool CanUndoHelp(const ZORGameLogic& argLogic) const;
  // The player has no undo left that it allows.
  bool IsLostByUndo() const;
  bool IsCardEligibleForQuickPlay(const ZORGameLogic& argLogic, const engine::Ref<ZORCard>& argCard) const;
  // True when a statistic has its own answer to the tap.
  virtual bool AttemptOverrideTapToMoveLogic(const ZORGameLogic& argLogic, const ZORTouchCardGroup& argCards) const;
  // All of them hear of it. True when it matters to one.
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
