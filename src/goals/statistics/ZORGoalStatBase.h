#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "cards/ZORDealDescription.h"
#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVISaveable.h"
#include "gamelogic/ZORMoveData.h"

namespace ZOR {

class ZORCard;
class ZORGameLogic;
class ZORTouchCardGroup;

// Which of the two values of a deal's objective a statistic uses as its target.
enum class ZORGoalStatBaseStatValueSelection : int32_t { Primary = 0, Secondary = 1, Both = 2 };
constexpr auto NamesOf(ZORGoalStatBaseStatValueSelection) {
  using E = ZORGoalStatBaseStatValueSelection;
  return engine::Names<E>({{"Primary", E::Primary}, {"Secondary", E::Secondary}, {"Both", E::Both}});
}

// Measures one thing about the player's game, such as moves, wins or a streak, and says whether the target is met. A
// goal is reached when all of its statistics meet their targets. Files contain templates, and goals in play use copies
// of them.
//
// A new kind of statistic usually derives from ZORGoalStatInt and overrides Evaluate. When only a win can decide, it
// overrides EvaluateGameWin instead.
class ZORGoalStatBase : public engine::Definition, public virtual ZAVISaveable {
 public:
  using StatValueSelection = ZORGoalStatBaseStatValueSelection;

  // Whether the statistic is saved with its goal. Statistics that choose something at random set this field themselves.
  bool saveGoalStatData = false;

  // Whether the statistic adds up the progress of several deals.
  bool isProgressive() const { return _isProgressive; }
  bool RuntimeInstance() const { return _runtimeInstance; }
  void RuntimeInstance(bool runtimeInstance) { _runtimeInstance = runtimeInstance; }
  // Whether the goal's bar shows this statistic.
  bool ShouldUseForGoalProgress() const { return _isProgressive || _useStatProgress; }
  bool HasSaveData() const { return saveGoalStatData || _isProgressive; }
  StatValueSelection GetStatValueSelection() const { return _statValueToUse; }

  // --- While a deal is played ---

  // True when the statistic is checked after a move has changed the table, false when it is checked before.
  virtual bool requiresPostMoveEvaluation() const { return false; }
  // Whether the statistic can be checked when no move was made.
  virtual bool canEvaluateAtAnyPoint() const { return !requiresPostMoveEvaluation(); }
  // The functions that return a bool say whether the target is met.
  virtual bool Evaluate(const ZORGameLogic& argLogic) { return IsAchieved(); }
  virtual void EvaluateGameDealt() {}
  virtual bool EvaluateGameWin(const ZORGameLogic& argLogic) { return Evaluate(argLogic); }
  virtual bool EvaluateGameLoss(const ZORGameLogic& argLogic, bool argIsReplayingSameDeal) {
    return Evaluate(argLogic);
  }
  virtual bool IsAchieved() const { return false; }
  // Whether the target can't be met any more. If an event has set the target for the current deal, the deal is lost
  // then.
  virtual bool IsFailed() const { return false; }
  // Called after each win or loss.
  virtual void GameOver() {}
  // Called when the deal is put aside for another one, and when it comes back to the table.
  virtual void SuspendGoalProgressIfNeeded() {}
  virtual void ResumeSuspendedGoalProgressIfNeeded() {}

  // --- For the deals of events, which ask for something ---

  virtual bool CanBeAchievedThisDeal(const ZORGameLogic& argLogic) const { return true; }
  // Whether taking back a move can bring back a target that is out of reach.
  virtual bool CanBeMendedByUndo() const { return false; }
  // Whether the target is in reach now, but wouldn't be after one more undo.
  virtual bool IsLostByUndo() const { return false; }
  virtual bool IsCardEligibleForQuickPlay(const ZORGameLogic& argLogic, const engine::Ref<ZORCard>& argCard) const {
    return CanBeAchievedThisDeal(argLogic);
  }
  // Returns true when the statistic handles the tap itself. Never in this game.
  virtual bool AttemptOverrideTapToMoveLogic(const ZORGameLogic& argLogic, const ZORTouchCardGroup& argCards) {
    return false;
  }
  // The moves of a solution that help to meet the target. Nothing when this statistic doesn't choose among the moves.
  // In this game no statistic does.
  virtual std::optional<std::vector<ZORMoveData>> GetUsefulObjectiveMoves(
      const ZORGameLogic& argLogic, const std::vector<ZORMoveData>& argMoves) const {
    return {};
  }
  // Does nothing in this game: no card lies face down.
  virtual bool OnCardRevealed(const ZORGameLogic& argLogic, const engine::Ref<ZORCard>& argCard) { return false; }
  // Takes over the targets that the event has set for this deal. With -1, the event sets no such target.
  virtual void ImportStatValueFromDealObjective(int32_t argValue, int32_t argSecondaryValue = -1,
                                                const std::string& argText = {}, int32_t argActiveObjectiveType = 0) {}

  // --- Its goal ---

  // Chooses at random what differs between copies of the same statistic, such as a suit. Called once for each copy.
  virtual void DetermineDynamicGoalInfo() {}
  // Whether players can get a goal with this statistic now.
  virtual bool RequirementsForAllowingGoalMet() { return true; }
  // Describes the deals in which the target can be met. Returns false when any deal will do.
  virtual bool GetRequiredDealDescription(ZORDealDescription& argDescription) const {
    argDescription = {};
    return false;
  }
  virtual void ResetGoalStatProgress() {}
  virtual int32_t GetGoalStatCurrentProgress() const { return _progressCurVal; }
  virtual int32_t GetGoalStatMaxProgress() const { return 0; }
  virtual void SetProgressCurrentValue(int32_t argValue) { _progressCurVal = argValue; }
  virtual void IncrementGoalProgressByValue(int32_t argValue) {}
  virtual void UpdateGoalMaxProgress(int32_t argValue) {}

  // Append the values for {0}, {1} and so on in the goal's text. Analytics get them in English.
  virtual void GetDescriptionFormatParams(std::vector<std::string>& argParams) const {}
  virtual void GetDescriptionFormatParamsForAnalytics(std::vector<std::string>& argParams) const {
    GetDescriptionFormatParams(argParams);
  }

  // A statistic that saves data of its own overrides both functions.
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool _isProgressive = false;
  bool _useStatProgress = false;
  StatValueSelection _statValueToUse = StatValueSelection::Both;
  int32_t _progressCurVal = 0;
  bool _runtimeInstance = false;
};

}  // namespace ZOR
