#include "goals/ZORGoalBase.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"
#include "goals/statistics/ZORGoalStatBase.h"

namespace ZOR {

namespace {

constexpr const char* STAT_SERIALIZE_PREFIX = "STAT{0}.";

}  // namespace

void ZORGoalBase::Fields(engine::FieldVisitor& fields) {
  fields("stats", stats);
  fields("goalID", _goalID);
  fields("onlyEvaluatePostMovePerformed", _onlyEvaluatePostMovePerformed);
  fields("onlyEvaluateOnGameOver", _onlyEvaluateOnGameOver);
  fields("displayFormatString", displayFormatString);
}

// --- What happens in the game ---

void ZORGoalBase::ProcessCurrentGameState(const ZORGameLogic& argLogic, bool argNotTriggeredByMove) {
  if (_onlyEvaluateOnGameOver || !ShouldEvaluateGoalForState()) return;
  for (const auto& stat : stats) {
    const bool mayLook = !argNotTriggeredByMove || stat->requiresPostMoveEvaluation() || stat->canEvaluateAtAnyPoint();
    if (mayLook) stat->Evaluate(argLogic);
    if (!stat->IsAchieved()) return;
  }
  SetGoalStateAchieved();
}

void ZORGoalBase::ProcessGameDealt() {
  if (!ShouldEvaluateGoalForState()) return;
  for (const auto& stat : stats) stat->EvaluateGameDealt();
}

void ZORGoalBase::ProcessGameWon(const ZORGameLogic& argLogic) {
  if (!ShouldEvaluateGoalForState()) return;
  if (std::ranges::all_of(stats, [&](const auto& stat) { return stat->EvaluateGameWin(argLogic); })) {
    SetGoalStateAchieved();
  }
  for (const auto& stat : stats) stat->GameOver();
}

// Informs all statistics about the loss, even after one has missed its target, since the loss must end every streak.
void ZORGoalBase::ProcessGameLost(const ZORGameLogic& argLogic, bool argIsReplayingSameDeal) {
  if (!ShouldEvaluateGoalForState()) return;
  bool areAllMet = true;
  for (const auto& stat : stats) areAllMet &= stat->EvaluateGameLoss(argLogic, argIsReplayingSameDeal);
  if (areAllMet) SetGoalStateAchieved();
  for (const auto& stat : stats) stat->GameOver();
}

// --- What others see ---

std::string ZORGoalBase::GetDisplayFormatForExporting() const {
  std::string text = displayFormatString.GetEnglish();
  std::erase(text, ',');
  return text;
}

std::string ZORGoalBase::GetGoalDisplayDescription(bool argGetDescriptionForAnalytics) const {
  std::vector<std::string> params;
  for (const auto& stat : stats) {
    if (argGetDescriptionForAnalytics) {
      stat->GetDescriptionFormatParamsForAnalytics(params);
    } else {
      stat->GetDescriptionFormatParams(params);
    }
  }
  const std::string text = argGetDescriptionForAnalytics ? displayFormatString.GetEnglish() : displayFormatString.Get();
  const std::vector<engine::FormatArg> args(params.begin(), params.end());
  try {
    return engine::FormatStrictly(engine::Culture::Invariant(), text, args);
  } catch (const engine::FormatError&) {
    ZORLogger::LogException(name(), "The text of a goal has places for which its statistics have no values");
    return text;
  }
}

ZORGoalStatBase* ZORGoalBase::ProgressStat() const {
  const auto found = std::ranges::find_if(stats, [](const auto& stat) { return stat->ShouldUseForGoalProgress(); });
  return found == stats.end() ? nullptr : found->get();
}

// --- For whoever draws goals ---

bool ZORGoalBase::AreAllAdditionalRequirementsMet() const {
  return std::ranges::all_of(stats, [](const auto& stat) { return stat->RequirementsForAllowingGoalMet(); });
}

void ZORGoalBase::DetermineDynamicStatContent() {
  for (const auto& stat : stats) stat->DetermineDynamicGoalInfo();
}

void ZORGoalBase::ResetGoalStats() {
  for (const auto& stat : stats) stat->ResetGoalStatProgress();
}

// --- Saving ---

bool ZORGoalBase::CanKeepData(const char* operation) const {
  if (_runtimeInstance) return true;
  ZORLogger::LogWarning(engine::Format(
      "{0} was called on a Goal asset ({1}) and not on a runtime instance. This is not allowed.", operation, name()));
  return false;
}

// Each statistic is saved under its index in the list. So its keys stay the same when another statistic begins to save
// data.
void ZORGoalBase::SaveMyData(ZAVIStorageWriter& writer) {
  if (!CanKeepData("SaveMyData")) return;
  for (size_t i = 0; i < stats.size(); ++i) {
    if (stats[i]->HasSaveData()) writer.SaveMyDataWithPrefix(*stats[i], engine::Format(STAT_SERIALIZE_PREFIX, i));
  }
}

void ZORGoalBase::LoadMyData(ZAVIStorageReader& reader) {
  if (!CanKeepData("LoadMyData")) return;
  for (size_t i = 0; i < stats.size(); ++i) {
    if (stats[i]->HasSaveData()) reader.LoadMyDataWithPrefix(*stats[i], engine::Format(STAT_SERIALIZE_PREFIX, i));
  }
}

}  // namespace ZOR
