#include "goals/statistics/ZORGoalStatsOfMoves.h"

#include <algorithm>

#include "cards/ZORCard.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/Culture.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"

namespace ZOR {

namespace {

constexpr const char* SUIT_TO_MATCH_KEY = "Suit";
constexpr const char* CURRENT_STREAK_KEY = "CurrentStreak";
constexpr int32_t ORDINARY_MOVE = -1;

// When the game itself moves many cards, it records a mark before these moves and another one after them.
bool IsMadeByGame(const std::vector<ZORMoveData>& moves) {
  const auto isMark = [](const ZORMoveData& move) { return move.type != ORDINARY_MOVE; };
  return isMark(moves.back()) || std::ranges::count_if(moves, isMark) % 2 == 1;
}

}  // namespace

ENGINE_DEFINITION(ZORGoalStatUnbrokenStreakFromStackType)
ENGINE_DEFINITION(ZORGoalStatUnbrokenStreakToStackType)

void ZORGoalStatUnbrokenStreak::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatInt::Fields(fields);
  fields("cardStackType", cardStackType);
}

void ZORGoalStatUnbrokenStreakFromStackType::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatUnbrokenStreak::Fields(fields);
  fields("matchSpecificSuit", matchSpecificSuit);
}

bool ZORGoalStatUnbrokenStreak::Evaluate(const ZORGameLogic& argLogic) {
  const std::vector<ZORMoveData>& moves = argLogic.GetLogicStateForGoal().totalMovesDataStack;
  if (moves.empty() || IsMadeByGame(moves)) return IsAchieved();
  currentStreak = GoesOn(argLogic, moves.back()) ? engine::WrapAdd(currentStreak, 1) : 0;
  SetPendingValue(currentStreak);
  return IsAchieved();
}

bool ZORGoalStatUnbrokenStreak::GoesOn(const ZORGameLogic& logic, const ZORMoveData& move) const {
  const auto& stacks = logic.allStacks();
  const auto stackAt = [&stacks](int32_t index) -> engine::Ref<ZORCardStack> {
    return index >= 0 && index < static_cast<int32_t>(stacks.size()) ? stacks[static_cast<size_t>(index)] : nullptr;
  };
  const auto source = stackAt(move.fromStackIdx), counted = stackAt(StackOf(move));
  if (move.isUndo || !source || !counted || counted->type != cardStackType) return false;
  const auto card = source->GetTopCard();
  return card && (!isSuitMatched() || card->suit() == suitToMatch);
}

void ZORGoalStatUnbrokenStreak::EvaluateGameDealt() {
  ZORGoalStatInt::EvaluateGameDealt();
  currentStreak = 0;
}

void ZORGoalStatUnbrokenStreak::DetermineDynamicGoalInfo() {
  if (!isSuitMatched()) return;
  saveGoalStatData = true;
  suitToMatch = ZORUtil::GetRandomCardSuit();
}

void ZORGoalStatUnbrokenStreak::ResetGoalStatProgress() {
  ZORGoalStatInt::ResetGoalStatProgress();
  currentStreak = 0;
}

void ZORGoalStatUnbrokenStreak::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  ZORGoalStatInt::GetDescriptionFormatParams(argParams);
  if (isSuitMatched()) {
    argParams.push_back(ZORGameLogic::instance()->FormatSuitToTMPLabel(suitToMatch));
  }
  argParams.push_back(engine::Culture::Invariant().ToLower(engine::NameOf(cardStackType)));
}

void ZORGoalStatUnbrokenStreak::SaveMyData(ZAVIStorageWriter& writer) {
  if (isSuitMatched()) writer.SetInt(SUIT_TO_MATCH_KEY, static_cast<int32_t>(suitToMatch));
  writer.SetInt(CURRENT_STREAK_KEY, currentStreak);
  ZORGoalStatInt::SaveMyData(writer);
}

void ZORGoalStatUnbrokenStreak::LoadMyData(ZAVIStorageReader& reader) {
  if (isSuitMatched()) {
    suitToMatch = static_cast<ZORCardSuit>(reader.GetInt(SUIT_TO_MATCH_KEY, static_cast<int32_t>(suitToMatch)));
  }
  currentStreak = reader.GetInt(CURRENT_STREAK_KEY, 0);
  ZORGoalStatInt::LoadMyData(reader);
}

}  // namespace ZOR
