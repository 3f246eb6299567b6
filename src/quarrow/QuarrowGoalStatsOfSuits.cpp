#include "quarrow/QuarrowGoalStatsOfSuits.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORUtil.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"

namespace ZOR {

namespace {

std::string Label(ZORCardSuit suit) {
  return QuarrowGameManager::AsGM()->gameLogic->FormatSuitToTMPLabel(suit);
}

// The suits of the complete rows, in the order in which the player completed them.
std::vector<ZORCardSuit> CompleteRows(const ZORGameLogic& logic) {
  const auto* state = dynamic_cast<const QuarrowGameLogicState*>(&logic.GetLogicStateForGoal());
  std::vector<ZORCardSuit> suits;
  if (!state) return suits;
  const auto& order = state->suitLockOrder();
  std::copy_if(order.begin(), order.end(), std::back_inserter(suits),
               [](ZORCardSuit suit) { return suit != ZORCardSuit::None; });
  return suits;
}

constexpr const char* SUIT_2_TO_MATCH_KEY = "SUIT2";

ZORCardSuit NextSuit(ZORCardSuit suit) {
  return suit == ZORCardSuit::Hearts ? ZORCardSuit::Spades : static_cast<ZORCardSuit>(static_cast<int32_t>(suit) + 1);
}

}  // namespace

ENGINE_DEFINITION(QuarrowGoalStatClearRowsInOrder)
ENGINE_DEFINITION(QuarrowGoalStatCompleteNumRows)
ENGINE_DEFINITION(QuarrowGoalStatWinDealAfterXRowFirst)
ENGINE_DEFINITION(QuarrowGoalStatLockedCards)

bool QuarrowGoalStatOfSuit::Evaluate(const ZORGameLogic& argLogic) {
  SetPendingValue(Count(argLogic));
  return IsAchieved();
}

void QuarrowGoalStatOfSuit::DetermineDynamicGoalInfo() {
  saveGoalStatData = true;
  suit = ZORUtil::GetRandomCardSuit();
}

void QuarrowGoalStatOfSuit::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  ZORGoalStatInt::GetDescriptionFormatParams(argParams);
  argParams.push_back(Label(suit));
}

void QuarrowGoalStatOfSuit::SaveMyData(ZAVIStorageWriter& writer) {
  ZORGoalStatInt::SaveMyData(writer);
  writer.SetInt(suitKey, static_cast<int32_t>(suit));
}

void QuarrowGoalStatOfSuit::LoadMyData(ZAVIStorageReader& reader) {
  ZORGoalStatInt::LoadMyData(reader);
  suit = static_cast<ZORCardSuit>(reader.GetInt(suitKey, static_cast<int32_t>(suit)));
}

// --- Rows ---

void QuarrowGoalStatClearRowsInOrder::DetermineDynamicGoalInfo() {
  QuarrowGoalStatOfSuit::DetermineDynamicGoalInfo();
  secondSuitToMatch = NextSuit(suit);
}

void QuarrowGoalStatClearRowsInOrder::SaveMyData(ZAVIStorageWriter& writer) {
  QuarrowGoalStatOfSuit::SaveMyData(writer);
  writer.SetInt(SUIT_2_TO_MATCH_KEY, static_cast<int32_t>(secondSuitToMatch));
}

void QuarrowGoalStatClearRowsInOrder::LoadMyData(ZAVIStorageReader& reader) {
  QuarrowGoalStatOfSuit::LoadMyData(reader);
  secondSuitToMatch =
      static_cast<ZORCardSuit>(reader.GetInt(SUIT_2_TO_MATCH_KEY, static_cast<int32_t>(NextSuit(suit))));
}

int32_t QuarrowGoalStatClearRowsInOrder::Count(const ZORGameLogic& logic) const {
  const std::vector<ZORCardSuit> rows = CompleteRows(logic);
  const ZORCardSuit pair[] = {suit, secondSuitToMatch};
  return std::ranges::search(rows, pair).empty() ? 0 : 1;
}

void QuarrowGoalStatClearRowsInOrder::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  argParams.insert(argParams.end(), {Label(suit), Label(secondSuitToMatch)});
  ZORGoalStatInt::GetDescriptionFormatParams(argParams);
}

int32_t QuarrowGoalStatCompleteNumRows::Count(const ZORGameLogic& logic) const {
  const std::vector<ZORCardSuit> rows = CompleteRows(logic);
  return std::ranges::find(rows, suit) == rows.end() ? 0 : 1;
}

int32_t QuarrowGoalStatWinDealAfterXRowFirst::Count(const ZORGameLogic& logic) const {
  const std::vector<ZORCardSuit> rows = CompleteRows(logic);
  return !rows.empty() && rows.front() == suit ? 1 : 0;
}

void QuarrowGoalStatWinDealAfterXRowFirst::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  argParams.push_back(Label(suit));
}

// --- Locked cards ---

void QuarrowGoalStatLockedCards::Fields(engine::FieldVisitor& fields) {
  QuarrowGoalStatOfSuit::Fields(fields);
  fields("requireSpecificSuit", requireSpecificSuit);
}

void QuarrowGoalStatLockedCards::DetermineDynamicGoalInfo() {
  saveGoalStatData = true;
  if (requireSpecificSuit) suit = ZORUtil::GetRandomCardSuit();
}

int32_t QuarrowGoalStatLockedCards::Count(const ZORGameLogic& logic) const {
  const auto* game = dynamic_cast<const QuarrowGameLogic*>(&logic);
  if (!game) return 0;
  const QuarrowBoard board = game->GetBoard();
  const bool countsAces = game->currDeal() && game->currDeal()->hardModeEnabled();
  int32_t count = 0;
  for (int cell = 0; cell < QuarrowBoard::kCells; ++cell) {
    const QuarrowCard card = board.cells[static_cast<size_t>(cell)];
    if (card.IsGap() || (card.IsAce() && !countsAces) || !board.IsLocked(cell, QuarrowLoneAces::Movable)) continue;
    if (!requireSpecificSuit || card.suit() == suit) ++count;
  }
  return count;
}

void QuarrowGoalStatLockedCards::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  if (requireSpecificSuit) return QuarrowGoalStatOfSuit::GetDescriptionFormatParams(argParams);
  ZORGoalStatInt::GetDescriptionFormatParams(argParams);
}

}  // namespace ZOR
