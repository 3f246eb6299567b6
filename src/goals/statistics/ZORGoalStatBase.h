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

// Which values of a deal's objective a statistic takes.
enum class ZORGoalStatBaseStatValueSelection : int32_t { Primary = 0, Secondary = 1, Both = 2 };
constexpr auto NamesOf(ZORGoalStatBaseStatValueSelection) {
  using E = ZORGoalStatBaseStatValueSelection;
  return engine::Names<E>({{"Primary", E::Primary}, {"Secondary", E::Secondary}, {"Both", E::Both}});
}

// Measures one thing about play and says whether it meets its target: moves, rows, wins, a streak, a trophy. A goal is
// reached when all of its statistics are. As a definition it is what a designer set; play changes only the copies that
// goals make of it.
//
// A kind of one's own usually overrides Evaluate, or EvaluateGameWin when only a win can decide it, and counts through
// ZORGoalStatInt.
class ZORGoalStatBase : public engine::Definition, public virtual ZAVISaveable {
 public:
  using StatValueSelection = ZORGoalStatBaseStatValueSelection;

  // Saved with its goal. Kinds that draw something at random for each copy set it themselves.
  bool saveGoalStatData = false;

  // It counts on from deal to deal.
  bool isProgressive() const { return _isProgressive; }
  bool RuntimeInstance() const { return _runtimeInstance; }
  void RuntimeInstance(bool runtimeInstance) { _runtimeInstance = runtimeInstance; }
  // Whether the goal's bar shows this statistic.
  bool ShouldUseForGoalProgress() const { return _isProgressive || _useStatProgress; }
  bool HasSaveData() const { return saveGoalStatData || _isProgressive; }
  StatValueSelection GetStatValueSelection() const { return _statValueToUse; }

  // --- While a deal is played ---

  // Looks at the table after a move instead of at the move before it.
  virtual bool requiresPostMoveEvaluation() const { return false; }
  // Also when no move was made.
  virtual bool canEvaluateAtAnyPoint() const { return !requiresPostMoveEvaluation(); }
  // These answer whether the target is met.
  virtual bool Evaluate(const ZORGameLogic& argLogic) { return IsAchieved(); }
  virtual void EvaluateGameDealt() {}
  virtual bool EvaluateGameWin(const ZORGameLogic& argLogic) { return Evaluate(argLogic); }
  virtual bool EvaluateGameLoss(const ZORGameLogic& argLogic, bool argIsReplayingSameDeal) {
    return Evaluate(argLogic);
  }
  virtual bool IsAchieved() const { return false; }
  // The target can't be met any more, so the event's deal is lost.
  virtual bool IsFailed() const { return false; }
  // After each win or loss.
  virtual void GameOver() {}
  // The deal is put aside for another one, and comes back to the table later.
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
  // True when it has its own answer to a tap.
  virtual bool AttemptOverrideTapToMoveLogic(const ZORGameLogic& argLogic, const ZORTouchCardGroup& argCards) {
    return false;
  }
  // The moves of a solution that help to meet the target. Nothing when this statistic doesn't choose among them.
  virtual std::optional<std::vector<ZORMoveData>> GetUsefulObjectiveMoves(
      const ZORGameLogic& argLogic, const std::vector<ZORMoveData>& argMoves) const {
    return {};
  }
  virtual bool OnCardRevealed(const ZORGameLogic& argLogic, const engine::Ref<ZORCard>& argCard) { return false; }
  // What the event has set for this deal; -1 for a value that this statistic doesn't take.
  virtual void ImportStatValueFromDealObjective(int32_t argValue, int32_t argSecondaryValue = -1,
                                                const std::string& argText = {}, int32_t argActiveObjectiveType = 0) {}

  // --- Its goal ---

  // Once for each copy: what differs from one to the next, such as a suit.
  virtual void DetermineDynamicGoalInfo() {}
  // Asked when goals are drawn.
  virtual bool RequirementsForAllowingGoalMet() { return true; }
  // The deal that is dealt for it. False when any will do.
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

  // What stands in the places {0}, {1} and so on of the goal's text; for analytics in English.
  virtual void GetDescriptionFormatParams(std::vector<std::string>& argParams) const {}
  virtual void GetDescriptionFormatParamsForAnalytics(std::vector<std::string>& argParams) const {
    GetDescriptionFormatParams(argParams);
  }

  // A statistic with data of its own overrides both.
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
