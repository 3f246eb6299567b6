#include "quarrow/QuarrowGoalStatsOfBoard.h"

#include <algorithm>

#include "cards/ZORCard.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORUtil.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUserSettings.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

namespace {

constexpr const char* RANK_TO_LOCK = "RANK_TO_LOCK";
constexpr const char* SUIT_TO_LOCK = "SUIT_TO_LOCK";
constexpr const char* ACE_PLACE_ORDER_KEY = "ACE_PLACE_ORDER";
constexpr std::string_view ACE_PLACE_ORDER_SEPARATOR = ",";

const QuarrowGameLogic* AsQuarrow(const ZORGameLogic& logic) {
  return dynamic_cast<const QuarrowGameLogic*>(&logic);
}

std::string Label(ZORCardSuit suit) {
  return QuarrowGameManager::AsGM()->gameLogic->FormatSuitToTMPLabel(suit);
}

LocString NameOfRank(ZORCardRank rank) {
  return ZORCard::GetLocKeyForCardRank(rank);
}

QuarrowCard CardAt(const QuarrowBoard& board, int row, int column) {
  return board.cells[static_cast<size_t>(QuarrowBoard::Cell(row, column))];
}

// Returns the length of the longest run in a row. A run begins with an unlocked card of the given rank. A card that
// ends a run can't begin the next run.
int LongestRun(const QuarrowBoard& board, int row, ZORCardRank start) {
  int longest = 0, length = 0;
  for (int column = 0; column < QuarrowBoard::kColumns; ++column) {
    const QuarrowCard card = CardAt(board, row, column);
    if (length > 0) {
      length = card.Follows(CardAt(board, row, column - 1)) ? length + 1 : 0;
    } else if (card.rank() == start && !board.IsLocked(QuarrowBoard::Cell(row, column), QuarrowLoneAces::Movable)) {
      length = 1;
    }
    longest = std::max(longest, length);
  }
  return longest;
}

}  // namespace

ENGINE_DEFINITION(QuarrowGoalStatCreateRowInOrder)
ENGINE_DEFINITION(QuarrowGoalStatLockInCard)
ENGINE_DEFINITION(QuarrowGoalStatPlaceAcesInOrder)
ENGINE_DEFINITION(QuarrowGoalStatShuffle)

// --- A run ---

void QuarrowGoalStatCreateRowInOrder::Fields(engine::FieldVisitor& fields) {
  QuarrowGoalStatOfBoard::Fields(fields);
  fields("cardRankStart", cardRankStart);
  fields("cardsInOrder", cardsInOrder);
}

bool QuarrowGoalStatCreateRowInOrder::Evaluate(const ZORGameLogic& argLogic) {
  int longest = 0;
  if (const QuarrowGameLogic* game = AsQuarrow(argLogic)) {
    const QuarrowBoard board = game->GetBoard();
    for (int row = 0; row < QuarrowBoard::kRows; ++row) {
      longest = std::max(longest, LongestRun(board, row, cardRankStart));
    }
  }
  return isDone = longest >= cardsInOrder;
}

ZORCardRank QuarrowGoalStatCreateRowInOrder::LastRank() const {
  return static_cast<ZORCardRank>(static_cast<int32_t>(cardRankStart) + cardsInOrder - 1);
}

void QuarrowGoalStatCreateRowInOrder::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  argParams.insert(argParams.end(), {NameOfRank(cardRankStart).Get(), NameOfRank(LastRank()).Get()});
}

void QuarrowGoalStatCreateRowInOrder::GetDescriptionFormatParamsForAnalytics(
    std::vector<std::string>& argParams) const {
  argParams.insert(argParams.end(), {NameOfRank(cardRankStart).GetEnglish(), NameOfRank(LastRank()).GetEnglish()});
}

// --- A card ---

void QuarrowGoalStatLockInCard::Fields(engine::FieldVisitor& fields) {
  QuarrowGoalStatOfBoard::Fields(fields);
  fields("cardToRankMin", cardToRankMin);
  fields("cardToRankMax", cardToRankMax);
}

void QuarrowGoalStatLockInCard::DetermineDynamicGoalInfo() {
  saveGoalStatData = true;
  cardRankToLock = ZORUtil::GetRandomCardRank(static_cast<int32_t>(cardToRankMin), static_cast<int32_t>(cardToRankMax));
  cardSuitToLock = ZORUtil::GetRandomCardSuit();
}

bool QuarrowGoalStatLockInCard::Evaluate(const ZORGameLogic& argLogic) {
  const QuarrowGameLogic* game = AsQuarrow(argLogic);
  if (!game) return isDone;
  const QuarrowBoard board = game->GetBoard();
  const auto place = std::ranges::find(board.cells, QuarrowCard::Of(cardRankToLock, cardSuitToLock));
  const auto cell = static_cast<int>(place - board.cells.begin());
  if (place != board.cells.end() && board.IsLocked(cell, QuarrowLoneAces::Movable)) isDone = true;
  return isDone;
}

void QuarrowGoalStatLockInCard::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  argParams.insert(argParams.end(), {NameOfRank(cardRankToLock).Get(), Label(cardSuitToLock)});
}

void QuarrowGoalStatLockInCard::GetDescriptionFormatParamsForAnalytics(std::vector<std::string>& argParams) const {
  argParams.insert(argParams.end(), {NameOfRank(cardRankToLock).GetEnglish(), Label(cardSuitToLock)});
}

void QuarrowGoalStatLockInCard::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(RANK_TO_LOCK, static_cast<int32_t>(cardRankToLock));
  writer.SetInt(SUIT_TO_LOCK, static_cast<int32_t>(cardSuitToLock));
}

void QuarrowGoalStatLockInCard::LoadMyData(ZAVIStorageReader& reader) {
  cardRankToLock = static_cast<ZORCardRank>(reader.GetInt(RANK_TO_LOCK, static_cast<int32_t>(cardRankToLock)));
  cardSuitToLock = static_cast<ZORCardSuit>(reader.GetInt(SUIT_TO_LOCK, static_cast<int32_t>(cardSuitToLock)));
}

// --- Four Aces ---

void QuarrowGoalStatPlaceAcesInOrder::DetermineDynamicGoalInfo() {
  saveGoalStatData = true;
  acePlaceOrder = ZORUtil::GetRandomizedCardSuit();
}

bool QuarrowGoalStatPlaceAcesInOrder::RequirementsForAllowingGoalMet() {
  return QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled;
}

bool QuarrowGoalStatPlaceAcesInOrder::GetRequiredDealDescription(ZORDealDescription& argDescription) const {
  argDescription = {ZORDealBaseType::Random, std::string(QuarrowGameLogic::DEAL_DESCRIPTION_HARD_MODE)};
  return true;
}

bool QuarrowGoalStatPlaceAcesInOrder::Evaluate(const ZORGameLogic& argLogic) {
  const QuarrowGameLogic* game = AsQuarrow(argLogic);
  isDone = game && game->currDeal() && game->currDeal()->hardModeEnabled() &&
           acePlaceOrder.size() == static_cast<size_t>(QuarrowBoard::kRows);
  if (!isDone) return false;
  const QuarrowBoard board = game->GetBoard();
  for (int row = 0; row < QuarrowBoard::kRows; ++row) {
    const QuarrowCard ace = QuarrowCard::Of(ZORCardRank::Ace, acePlaceOrder[static_cast<size_t>(row)]);
    isDone = isDone && CardAt(board, row, 0) == ace;
  }
  return isDone;
}

void QuarrowGoalStatPlaceAcesInOrder::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  for (const ZORCardSuit suit : acePlaceOrder) argParams.push_back(Label(suit));
}

void QuarrowGoalStatPlaceAcesInOrder::SaveMyData(ZAVIStorageWriter& writer) {
  std::string names;
  for (const ZORCardSuit suit : acePlaceOrder) {
    if (!names.empty()) names += ACE_PLACE_ORDER_SEPARATOR;
    names += engine::NameOf(suit);
  }
  writer.SetString(ACE_PLACE_ORDER_KEY, names);
}

void QuarrowGoalStatPlaceAcesInOrder::LoadMyData(ZAVIStorageReader& reader) {
  acePlaceOrder.clear();
  for (const std::string& name : engine::Split(reader.GetString(ACE_PLACE_ORDER_KEY, ""), ACE_PLACE_ORDER_SEPARATOR)) {
    if (const auto suit = engine::FromName<ZORCardSuit>(name)) acePlaceOrder.push_back(*suit);
  }
}

// --- Mini-shuffles ---

bool QuarrowGoalStatShuffle::Evaluate(const ZORGameLogic& argLogic) {
  if (const QuarrowGameLogic* game = AsQuarrow(argLogic)) SetPendingValue(game->GetNumMiniShufflesUsed());
  return IsAchieved();
}

}  // namespace ZOR
