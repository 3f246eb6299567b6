#include "goals/statistics/ZORGoalStatsOfPlay.h"

#include "engine/assets/DefinitionType.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Fields.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/ZORMoveData.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

ENGINE_DEFINITION(ZORGoalStatMoves)
ENGINE_DEFINITION(ZORGoalStatTime)
ENGINE_DEFINITION(ZORGoalStatScore)
ENGINE_DEFINITION(ZORGoalStatHints)
ENGINE_DEFINITION(ZORGoalStatUndos)

void ZORGoalStatMoves::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatInt::Fields(fields);
  fields("countUndosAsMoves", countUndosAsMoves);
}

bool ZORGoalStatMoves::Evaluate(const ZORGameLogic& argLogic) {
  SetPendingValue(countUndosAsMoves ? argLogic.GetLogicStateForGoal().movesMade : argLogic.totalMovesMadeNoUndos());
  return IsAchieved();
}

void ZORGoalStatTime::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatInt::Fields(fields);
  fields("displayInMinutes", displayInMinutes);
  fields("displayAsTimeSpan", displayAsTimeSpan);
}

// A won deal ends with its last move. The time in which the last card flies and its row is celebrated doesn't count.
bool ZORGoalStatTime::Evaluate(const ZORGameLogic& argLogic) {
  const ZORMoveData* last = argLogic.HasGameBeenWon() ? argLogic.GetLastMoveMadeData() : nullptr;
  SetPendingValue(engine::TruncateToInt(last ? last->gameplayTimestamp : argLogic.gameplayTime()));
  return IsAchieved();
}

void ZORGoalStatTime::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  if (displayAsTimeSpan) return argParams.push_back(ZORLocalization::ToTimeString(target()));
  const int32_t time = displayInMinutes ? target() / 60 : target();
  argParams.push_back(useWrittenOutNumber() ? ZORLocalization::GetWrittenOutFormForInt(time, true)
                                            : std::to_string(time));
}

bool ZORGoalStatScore::EvaluateGameWin(const ZORGameLogic& argLogic) {
  if (const auto& result = argLogic.gameWonResultBase()) SetPendingValue(result->score());
  return IsAchieved();
}

void ZORGoalStatHelp::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatInt::Fields(fields);
  fields("ignoreDescriptionFormatParameter", ignoreDescriptionFormatParameter);
}

void ZORGoalStatHelp::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  if (!ignoreDescriptionFormatParameter) ZORGoalStatInt::GetDescriptionFormatParams(argParams);
}

bool ZORGoalStatHints::Evaluate(const ZORGameLogic& argLogic) {
  SetPendingValue(argLogic.GetLogicStateForGoal().hintsUsed);
  return IsAchieved();
}

bool ZORGoalStatUndos::Evaluate(const ZORGameLogic& argLogic) {
  SetPendingValue(argLogic.GetLogicStateForGoal().undosUsed);
  return IsAchieved();
}

}  // namespace ZOR
