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

// Something that players can reach: a text, and statistics that must all meet their targets. The base of the goals of
// the day, of achievements and of the objectives of events.
//
// A designer writes each goal as a file. ZORGoalLibrary makes a copy for the player, and the copy's owner tells it of
// moves and deals. The first statistic that misses its target ends the check, so a limit must stand before the
// statistic that it limits.
class ZORGoalBase : public engine::Definition, public virtual ZAVISaveable {
 public:
  std::vector<std::shared_ptr<ZORGoalStatBase>> stats;
  LocString displayFormatString;
  // Triggered after each change of the goal's state.
  ZOREvent<ZORGoalBase&> onGoalStateChanged;

  // This number identifies the goal in analytics and in lists of excluded goals.
  int32_t goalID() const { return _goalID; }
  // True when the goal is checked after a move has changed the table, false when it is checked before.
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
  // The English text without commas, since commas separate the columns of the exported table.
  std::string GetDisplayFormatForExporting() const;

  // --- For whoever draws goals ---

  bool AreAllAdditionalRequirementsMet() const;
  virtual bool IsGoalValidForSettings() const { return true; }  // always in this game
  // Chooses at random what differs between copies of the same goal, such as a suit. Must be called once for each copy.
  void DetermineDynamicStatContent();
  virtual void ResetGoalStats();

  // A goal's template is never saved, only the copies that players work on.
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual bool ShouldEvaluateGoalForState() = 0;
  virtual void SetGoalStateAchieved() = 0;
  // The statistic whose progress the goal's bar shows, or null.
  ZORGoalStatBase* ProgressStat() const;
  // Returns false and logs a warning when this goal is a template.
  bool CanKeepData(const char* operation) const;

 private:
  int32_t _goalID = 0;
  bool _onlyEvaluatePostMovePerformed = false;
  bool _onlyEvaluateOnGameOver = false;
  bool _runtimeInstance = false;
};

}  // namespace ZOR
