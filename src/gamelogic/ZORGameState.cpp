#include "gamelogic/ZORGameState.h"

#include "cards/ZORCardStack.h"
#include "cards/ZORDeck.h"
#include "cards/playfield/ZORPlayfield.h"
#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "engine/scene/RecordJson.h"
#include "foundation/StringExtensions.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogicState.h"

namespace ZOR {
namespace {

constexpr const char* CARDS_KEY = "GameStateCards";
constexpr const char* TOTAL_MOVES_KEY = "GameStateTotalMoves";
constexpr const char* LAYOUT_ID_KEY = "GameStateLayoutId";

struct MovesList {
  std::vector<ZORMoveData> moveData;
  void Fields(engine::FieldVisitor& fields) { fields("moveData", moveData); }
};

}  // namespace

std::string ZORGameState::SerializeMoves(const std::vector<ZORMoveData>& moves) {
  MovesList list{moves};
  return engine::RecordToJson(list).ToText();
}

std::vector<ZORMoveData> ZORGameState::DeserializeMoves(std::string_view text) {
  MovesList list;
  if (text.empty()) return {};
  engine::Json json;
  if (!engine::Json::Parse(text, json) || !engine::RecordFromJson(json, list)) {
    ZORLogger::LogErrorFormat("Error loading the moves of a saved game: {0}", text);
    _loadingError = true;
    return {};
  }
  return std::move(list.moveData);
}

void ZORGameState::PopulateFromCurrentGame(const ZORPlayfield& argPlayfield, const ZORGameLogicState& argLogicState) {
  if (!argLogicState.currDealBase()) return;
  cards.clear();
  for (const auto& card : argPlayfield.deck()->myCards()) {
    const engine::Ref<ZORCardStack> stack = card->myStack();
    cards.push_back({static_cast<int32_t>(card->rank()), static_cast<int32_t>(card->suit()),
                     stack ? stack->stackIndex() : -1, stack ? stack->GetCardIndex(card) : -1,
                     card->sideShown() == ZORCard::Side::Front ? GameStateCard::SIDE_SHOWING_FRONT
                                                               : GameStateCard::SIDE_SHOWING_BACK});
  }
  movesStack = argLogicState.moveDataStack;
  totalMovesStack = argLogicState.totalMovesDataStack;
}

void ZORGameState::SaveMyData(ZAVIStorageWriter& writer) {
  if (cards.empty()) return;
  std::string text;
  for (const GameStateCard& card : cards) {
    text += engine::Format("{0} {1} {2} {3} ", card.rank, card.suit, card.stackIndex, card.indexInStack);
  }
  writer.SetString(CARDS_KEY, text);
  writer.SetString(TOTAL_MOVES_KEY, SerializeMoves(totalMovesStack));
  SaveUndoStack(writer);
  writer.SetInt(LAYOUT_ID_KEY, layoutId);
}

void ZORGameState::LoadMyData(ZAVIStorageReader& reader) {
  layoutId = reader.GetInt(LAYOUT_ID_KEY, -1);
  if (layoutId == -1) {
    _loadingError = true;
    return;
  }
  LoadCards(reader);
  if (_loadingError) return;
  LoadUndoStack(reader);
  totalMovesStack = DeserializeMoves(reader.GetString(TOTAL_MOVES_KEY, ""));
  if (totalMovesStack.empty()) totalMovesStack = movesStack;
}

void ZORGameState::LoadCards(ZAVIStorageReader& reader) {
  const std::string text = reader.GetString(CARDS_KEY, "");
  const std::vector<std::string> numbers = engine::Split(text, " ", engine::EmptyParts::Drop);
  if (numbers.empty() || numbers.size() % 4 != 0) {
    ZORLogger::LogErrorFormat("Error loading GameState\nCards = {0}", text);
    _loadingError = true;
    return;
  }
  cards.clear();
  for (size_t i = 0; i < numbers.size(); i += 4) {
    const auto number = [&](size_t place) { return StringExtensions::ToInt32(numbers[i + place]); };
    cards.push_back({number(0), number(1), number(2), number(3)});
  }
}

}  // namespace ZOR
