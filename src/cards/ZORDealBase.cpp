#include "cards/ZORDealBase.h"

#include "cards/ZORDeck.h"
#include "cards/playfield/ZORPlayfield.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "foundation/ListExtensions.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/winningdeals/ZORWinDealParser.h"
#include "gamelogic/winningdeals/ZORWinningDealLeaderboardResults.h"

namespace ZOR {
namespace {

constexpr std::string_view LAYOUT_ID_KEY = "LayoutId";
constexpr std::string_view TYPE_KEY = "Type";
constexpr std::string_view CARD_ORDER_LIST_KEY = "CardOrderList";
constexpr std::string_view GAME_ID_KEY = "GameId";
constexpr std::string_view RANDOM_SEED = "RandomSeed";
constexpr std::string_view DATE_KEY = "Date";
constexpr std::string_view SOLUTION_KEY = "Solution";
constexpr std::string_view NUM_SLOTS_SERVER_DEFINED_KEY = "NumSlotsServerDefined";
constexpr std::string_view SCORE_LEADERBOARD_KEY = "ScoreTable";
constexpr std::string_view MOVES_LEADERBOARD_KEY = "MovesTable";
constexpr std::string_view FIRST_PLAY_LEADERBOARD_KEY = "FirstPlayTable";
constexpr std::string_view IS_DEBUG_KEY = "IsDebugDeal";
constexpr std::string_view IS_REPLAY_KEY = "IsReplayDeal";
constexpr std::string_view FROM_CACHE_KEY = "IsFromCache";
constexpr std::string_view DEAL_ENTRY_POINT = "dealEntryPoint";

constexpr std::string_view NUM_SLOTS_PARSED_KEY = "maxNumberOfScores";
constexpr int32_t DEFAULT_WINNING_LEADERBOARD_SLOTS = 10;
constexpr int32_t DEFAULT_DAILY_LEADERBOARD_SLOT = 25;

}  // namespace

void ZORDealBase::LoadEncodedDealOrder(std::string_view encodedDealOrder) {
  _cardOrderList.clear();
  LoadEncodedDealOrderIntoList(encodedDealOrder, _cardOrderList);
}

engine::Ref<ZORDeck> ZORDealBase::GetDeck() const {
  return ZORGameLogic::instance()->playfieldBase()->deck();
}

engine::Ref<ZORCard> ZORDealBase::GetCard(int32_t dealOrderIndex) const {
  const CardRankSuit card = ListExtensions::GetIndexOrDefault(_cardOrderList, dealOrderIndex);
  return GetDeck()->GetCard(card.rank, card.suit);
}

void ZORDealBase::CreateRandomShuffle(int32_t argSeed) {
  std::vector<CardRankSuit> order;
  for (const engine::Ref<ZORCard>& card : GetDeck()->myCards()) order.emplace_back(card->rank(), card->suit());
  ListExtensions::Shuffle(order, argSeed);
  SetShuffledOrder(std::move(order), argSeed);
}

void ZORDealBase::CreateRandomShuffle() {
  CreateRandomShuffle(engine::WrapToInt(ZORDateTime::UtcNow().ticks()));
}

void ZORDealBase::SetShuffledOrder(std::vector<CardRankSuit> order, int32_t seed) {
  _cardOrderList = std::move(order);
  _randomSeed = seed;
}

void ZORDealBase::LoadParsedWinDeal(const ZORWinDealParserResult& parseResult) {
  if (_type == Type::Invalid) {
    ZORLogger::LogError(
        "ZORDealBase.LoadParsedWinDeal : Error - you must set the deal type prior to calling this method");
    return;
  }
  LoadEncodedDealOrder(parseResult.deck);
  _gameId = parseResult.gameId;
  solution = parseResult.solution;
  AssignLeaderboardsFromWinDealParseResults(parseResult);
  const std::string* slots = parseResult.extraKeyValues.Find(NUM_SLOTS_PARSED_KEY);
  _numLeaderboardSlotsDefinedByServer = slots != nullptr;
  int32_t numSlots = 0;
  if (slots) {
    engine::ParseWhole(*slots, numSlots);
  } else {
    numSlots = _type == Type::Daily ? DEFAULT_DAILY_LEADERBOARD_SLOT : DEFAULT_WINNING_LEADERBOARD_SLOTS;
  }
  SetNumLeaderboardSlots(numSlots);
}

void ZORDealBase::SetNumLeaderboardSlots(int32_t numSlots) {
  _scoreLeaderboard.numSlots(numSlots);
  _movesLeaderboard.numSlots(numSlots);
  _firstPlayLeaderboard.numSlots(numSlots);
}

void ZORDealBase::AssignLeaderboardsFromWinDealParseResults(const ZORWinDealParserResult& parseResult) {
  _scoreLeaderboard = parseResult.scoreLeaderboard;
  _movesLeaderboard = parseResult.movesLeaderboard;
  _firstPlayLeaderboard = parseResult.firstPlayLeaderboard;
}

ZORWinningDealLeaderboardResults ZORDealBase::UpdateLeaderboards(const ZORGameWonResult& argResults,
                                                                 const std::vector<std::string>& argPlayerAliases) {
  constexpr int32_t kNone = ZORWinDealLeaderboard::INVALID_RANK;
  const int32_t scoreRank = _scoreLeaderboard.UpdateWithResults(argResults, argPlayerAliases);
  int32_t timeRank = scoreRank == kNone ? kNone : _scoreLeaderboard.GetTimeRank(argPlayerAliases);
  if (timeRank > _scoreLeaderboard.numSlots()) timeRank = kNone;
  const int32_t movesRank = _movesLeaderboard.UpdateWithResults(argResults, argPlayerAliases);
  const int32_t firstPlayRank =
      argResults.wasReplay() ? kNone : _firstPlayLeaderboard.UpdateWithResults(argResults, argPlayerAliases);
  return {scoreRank, timeRank, movesRank, firstPlayRank};
}

void ZORDealBase::SaveMyData(ZAVIStorageWriter& writer) {
  if (_type == Type::Invalid) return;
  writer.SetInt(TYPE_KEY, static_cast<int32_t>(_type));
  writer.SetInt(LAYOUT_ID_KEY, _layoutId);
  writer.SetBool(IS_DEBUG_KEY, isDebugDeal);
  writer.SetBool(IS_REPLAY_KEY, isDealReplay);
  writer.SetBool(FROM_CACHE_KEY, isFromCache);
  writer.SetString(CARD_ORDER_LIST_KEY, GetEncodedDealOrder());
  if (IsServerDeal()) {
    writer.SetInt(GAME_ID_KEY, _gameId);
    writer.SetString(SOLUTION_KEY, solution);
    writer.SetBool(NUM_SLOTS_SERVER_DEFINED_KEY, _numLeaderboardSlotsDefinedByServer);
    writer.SaveMyDataWithPrefix(_scoreLeaderboard, SCORE_LEADERBOARD_KEY);
    writer.SaveMyDataWithPrefix(_movesLeaderboard, MOVES_LEADERBOARD_KEY);
    writer.SaveMyDataWithPrefix(_firstPlayLeaderboard, FIRST_PLAY_LEADERBOARD_KEY);
  }
  if (_type == Type::Daily) writer.SetWallTime(DATE_KEY, _date);
  if (HasRandomSeed()) writer.SetInt(RANDOM_SEED, _randomSeed);
  if (IsEventDeal()) writer.SetInt(GAME_ID_KEY, _gameId);
  writer.SetString(DEAL_ENTRY_POINT, _dealEntryPoint);
}

void ZORDealBase::LoadMyData(ZAVIStorageReader& reader) {
  _type = Type{reader.GetInt(TYPE_KEY, 0)};
  if (_type == Type::Invalid) return;
  _layoutId = reader.GetInt(LAYOUT_ID_KEY, _layoutId);
  LoadEncodedDealOrder(reader.GetString(CARD_ORDER_LIST_KEY, ""));
  isDebugDeal = reader.GetBool(IS_DEBUG_KEY, false);
  isDealReplay = reader.GetBool(IS_REPLAY_KEY, false);
  isFromCache = reader.GetBool(FROM_CACHE_KEY, false);
  if (IsServerDeal()) {
    _gameId = reader.GetInt(GAME_ID_KEY, 0);
    solution = reader.GetString(SOLUTION_KEY, "");
    _numLeaderboardSlotsDefinedByServer = reader.GetBool(NUM_SLOTS_SERVER_DEFINED_KEY, false);
    reader.LoadMyDataWithPrefix(_scoreLeaderboard, SCORE_LEADERBOARD_KEY);
    reader.LoadMyDataWithPrefix(_movesLeaderboard, MOVES_LEADERBOARD_KEY);
    reader.LoadMyDataWithPrefix(_firstPlayLeaderboard, FIRST_PLAY_LEADERBOARD_KEY);
  }
  if (_type == Type::Daily) _date = reader.GetDateTime(DATE_KEY, _date);
  if (HasRandomSeed()) _randomSeed = reader.GetInt(RANDOM_SEED, _randomSeed);
  if (IsEventDeal()) _gameId = reader.GetInt(GAME_ID_KEY, 0);
  _dealEntryPoint = reader.GetString(DEAL_ENTRY_POINT, "");
}

}  // namespace ZOR
