#include "goals/ZORObjectiveGoal.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/core/Json.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"
#include "goals/ZORObjectiveHeaderDisplaySO.h"

namespace ZOR {

ENGINE_DEFINITION(ZORObjectiveGoal)

void ZORObjectiveGoal::Fields(engine::FieldVisitor& fields) {
  ZORGoal::Fields(fields);
  fields("trackedStatDisplayName", trackedStatDisplayName);
  fields.Needs("objectiveHeaderDisplaySO", objectiveHeaderDisplaySO);
}

bool ZORObjectiveGoal::CanBeAchievedThisDeal(const ZORGameLogic& argLogic) const {
  return std::ranges::all_of(stats, [&](const auto& stat) { return stat->CanBeAchievedThisDeal(argLogic); });
}

bool ZORObjectiveGoal::CanUndoHelp(const ZORGameLogic& argLogic) const {
  return std::ranges::all_of(
      stats, [&](const auto& stat) { return stat->CanBeAchievedThisDeal(argLogic) || stat->CanBeMendedByUndo(); });
}

bool ZORObjectiveGoal::IsLostByUndo() const {
  return std::ranges::any_of(stats, [](const auto& stat) { return stat->IsLostByUndo(); });
}

bool ZORObjectiveGoal::IsCardEligibleForQuickPlay(const ZORGameLogic& argLogic,
                                                  const engine::Ref<ZORCard>& argCard) const {
  return std::ranges::all_of(stats,
                             [&](const auto& stat) { return stat->IsCardEligibleForQuickPlay(argLogic, argCard); });
}

bool ZORObjectiveGoal::AttemptOverrideTapToMoveLogic(const ZORGameLogic& argLogic,
                                                     const ZORTouchCardGroup& argCards) const {
  return std::ranges::any_of(stats,
                             [&](const auto& stat) { return stat->AttemptOverrideTapToMoveLogic(argLogic, argCards); });
}

bool ZORObjectiveGoal::OnCardRevealed(const ZORGameLogic& argLogic, const engine::Ref<ZORCard>& argCard) const {
  return std::ranges::count_if(stats, [&](const auto& stat) { return stat->OnCardRevealed(argLogic, argCard); }) > 0;
}

std::optional<std::vector<ZORMoveData>> ZORObjectiveGoal::GetUsefulObjectiveMoves(
    const ZORGameLogic& argLogic, const std::vector<ZORMoveData>& argMoves) const {
  for (const auto& stat : stats) {
    if (auto moves = stat->GetUsefulObjectiveMoves(argLogic, argMoves)) return moves;
  }
  return {};
}

std::optional<std::vector<ZORMoveData>> ZORObjectiveGoal::ParseSolutionFromMetadata(const std::string& argMetadata,
                                                                                    int32_t argDealSeed) const {
  engine::Json list;
  std::string reason = "it is no list of moves";
  const auto isMove = [](const engine::Json& move) { return move.kind() == engine::Json::Kind::Object; };
  if (engine::Json::Parse(argMetadata, list, &reason) && list.kind() == engine::Json::Kind::List &&
      std::ranges::all_of(list.items(), isMove)) {
    if (auto moves = FilterMoveData(ZORMiniMoveData::ConvertJsonToList(argMetadata))) return moves;
    reason = "it takes back more moves than it has";
  }
  const std::string deal = argDealSeed < 0 ? "" : engine::Format("seed {0} and ", argDealSeed);
  ZORLogger::LogErrorFormat("Unable to parse solution from deal metadata for {0}objective ID {1}. Reason: {2}", deal,
                            goalID(), reason);
  return {};
}

std::optional<std::vector<ZORMoveData>> ZORObjectiveGoal::FilterMoveData(
    const std::vector<ZORMiniMoveData>& argMoves) const {
  std::vector<ZORMoveData> moves;
  for (const ZORMoveData& move : ZORMoveData::FromMiniMoveData(argMoves)) {
    if (!move.isUndo) {
      moves.push_back(move);
    } else if (moves.empty()) {
      return {};
    } else {
      moves.pop_back();
    }
  }
  return moves;
}

}  // namespace ZOR
