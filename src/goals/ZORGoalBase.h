#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZOREvent.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

class ZORGameLogic;
class ZORGoalStatBase;

// Something to reach by playing: a text and the statistics that must all meet their targets. Goals of the day,
// achievements and what the deals of events ask for are built on it.
//
// A designer writes a goal as a file. Play needs a copy of its own, made by ZORGoalLibrary, and its owner tells that
// copy of moves, deals and their ends. The order of the statistics matters: the first one that isn't met keeps the
// later ones from looking, so a limit stands before what it limits.
class ZORGoalBase : public engine::Definition, public virtual ZAVISaveable {
 public:
  std::vector<std::shared_ptr<ZORGoalStatBase>> stats;
  LocString displayFormatString;
  // After each change of its state.
  ZOREvent<ZORGoalBase&> onGoalStateChanged;

  // Which goal it is, for exclusions and analytics.
  int32_t goalID() const { return _goalID; }
  // It is looked at when a move has changed the table, and not before that.
  bool onlyEvaluatePostMovePerformed() const { return _onlyEvaluatePostMovePerformed; }
  bool onlyEvaluateOnGameOver() const { return _onlyEvaluateOnGameOver; }
  bool RuntimeInstance() const { return _runtimeInstance; }
  void RuntimeInstance(bool runtimeInstance) { _runtimeInstance = runtimeInstance; }

  // --- What happens in the game ---

  void ProcessCurrentGameState(const ZORGameLogic& argLogic, bool argNotTriggeredByMove);
  void ProcessGameDealt();
  void ProcessGameWon(const ZORGameLogic& argLogic);
  void ProcessGameLost(const ZORGameLogic& argLogic, bool argIsReplayingSameDeal);

  // --- What others see ---

  virtual int32_t GetProgressCurValue(bool argAlwaysReturnCurValue) const = 0;
  virtual int32_t GetProgressMaxValue() const = 0;
  virtual bool HasActiveProgress() const = 0;
  // In the player's language; for analytics in English.
  virtual std::string GetGoalDisplayDescription(bool argGetDescriptionForAnalytics) const;
  // In English, for a table whose columns are parted by commas.
  std::string GetDisplayFormatForExporting() const;

  // --- For whoever draws goals ---

  bool AreAllAdditionalRequirementsMet() const;
  virtual bool IsGoalValidForSettings() const { return true; }
  // Draws what differs from copy to copy. Called once for each copy.
  void DetermineDynamicStatContent();
  virtual void ResetGoalStats();

  // Only copies have something to keep.
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual bool ShouldEvaluateGoalForState() = 0;
  virtual void SetGoalStateAchieved() = 0;
  // The statistic that drives the goal's bar, or null.
  ZORGoalStatBase* ProgressStat() const;
  // False, and a warning, for a definition.
  bool CanKeepData(const char* operation) const;

 private:
  int32_t _goalID = 0;
  bool _onlyEvaluatePostMovePerformed = false;
  bool _onlyEvaluateOnGameOver = false;
  bool _runtimeInstance = false;
};

}  // namespace ZOR
