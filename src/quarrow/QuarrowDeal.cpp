#include "quarrow/QuarrowDeal.h"

#include <algorithm>
#include <optional>

#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealAsset.h"
#include "engine/assets/Assets.h"
#include "engine/core/PerGame.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "foundation/ListExtensions.h"
#include "gamelogic/ZORMoveData.h"
#include "gamelogic/winningdeals/ZORWinDealParser.h"
#include "quarrow/QuarrowDealCollection.h"
#include "quarrow/QuarrowDealOrder.h"
#include "quarrow/QuarrowFairPlayer.h"
#include "quarrow/QuarrowMiniShuffle.h"
#include "quarrow/QuarrowUserSettings.h"

namespace ZOR {
namespace {

constexpr std::string_view HARD_MODE_ENABLED_KEY = "hardModeEnabledForDeal";
constexpr std::string_view CUSTOM_MINI_SHUFFLE_DATA_KEY = "customMiniShuffleData";
constexpr std::string_view DEAL_INDEX_KEY = "dealIndex";
constexpr std::string_view WIN_RATE_KEY = "winRate";
constexpr std::string_view HAS_DOWNLOADED_LEADERBOARD_KEY = "HAS_DOWNLOADED_LEADERBOARD";
constexpr std::string_view PARSE_RESULT_DIFFICULTY_OPTION_KEY = "hardmode";
constexpr std::string_view PARSE_RESULTS_WIN_RATE_KEY = "win_rate";

struct DealCollections {
  std::optional<QuarrowDealCollection> acesLocked, acesRandom;
};
engine::PerGame<DealCollections> dealCollections;  // the files are read when they are first needed

bool IsPlayerInHardMode() {
  const auto app = ZORGameManagerBase::instance();
  const auto* settings = app ? dynamic_cast<const QuarrowUserSettings*>(&app->baseSettings()) : nullptr;
  return settings && settings->hardModeEnabled;
}

// Solutions name each cell by one character: 0 to 9, then letters from A on.
int32_t StackOf(char digit) {
  return digit < 'A' ? digit - '0' : digit - 'A' + 10;
}
char DigitOf(int32_t stack) {
  return static_cast<char>(stack < 10 ? '0' + stack : 'A' + stack - 10);
}

constexpr int64_t DAYS_IN_FOUR_YEARS = 1461;

std::string ReadDeals(const char* name) {
  std::string bytes;
  engine::Assets::ReadFile(std::string("deals/") + name, bytes);
  return bytes;
}

}  // namespace

QuarrowDeal::QuarrowDeal(Type argType, engine::DateTime argDate, int32_t argLayoutId) : ZORDealBase(argType, argDate) {
  layoutId(argLayoutId);
}

std::shared_ptr<QuarrowDeal> QuarrowDeal::CreateTutorialDeal(std::string_view encodedDeal,
                                                             std::string customMiniShuffleData) {
  const auto deal = engine::Make<QuarrowDeal>(Type::Tutorial);
  deal->LoadEncodedDealOrder(encodedDeal);
  deal->_customMiniShuffleData = std::move(customMiniShuffleData);
  return deal;
}

std::shared_ptr<QuarrowDeal> QuarrowDeal::CreateRandomDeal() {
  return CreateRandomDeal(IsPlayerInHardMode());
}

std::shared_ptr<QuarrowDeal> QuarrowDeal::CreateRandomDeal(bool hardModeEnabled) {
  const int32_t index = engine::Random::General().Next(0, GetDealCollection(hardModeEnabled).GetSize());
  return CreateDealWithIndex(index, Type::Random, hardModeEnabled);
}

std::shared_ptr<QuarrowDeal> QuarrowDeal::CreateNumberedDeal(int32_t gameId) {
  const auto deal = CreateDealWithIndex(gameId - 1, Type::Numbered, IsPlayerInHardMode());
  deal->gameId(gameId);
  return deal;
}

std::shared_ptr<QuarrowDeal> QuarrowDeal::CreateDealWithIndex(int32_t dealIndex, Type dealType, bool hardModeEnabled) {
  const auto deal = engine::Make<QuarrowDeal>(dealType);
  deal->_hardModeEnabled = hardModeEnabled;
  const QuarrowDealCollection::DealData data = GetDealCollection(hardModeEnabled).GetDealData(dealIndex);
  deal->LoadEncodedDealOrder(data.encodedDealOrderString);
  if (deal->IsValidDeal()) {
    deal->_dealIndex = dealIndex;
    deal->_winRate = data.dealWinPercent;
  } else {
    deal->CreateRandomShuffle();
  }
  return deal;
}

std::shared_ptr<QuarrowDeal> QuarrowDeal::CreateNumberedDeal(
    const std::shared_ptr<ZORWinDealParserResult>& parseResult) {
  return CreateWinningDeal(parseResult, Type::Numbered, {});
}

std::shared_ptr<QuarrowDeal> QuarrowDeal::CreateDailyChallengeDeal(
    const std::shared_ptr<ZORWinDealParserResult>& parseResult, engine::DateTime date) {
  return CreateWinningDeal(parseResult, Type::Daily, date);
}

std::shared_ptr<QuarrowDeal> QuarrowDeal::CreateWinningDeal(const std::shared_ptr<ZORWinDealParserResult>& parseResult,
                                                            Type dealType, engine::DateTime date) {
  if (!parseResult) return nullptr;
  const auto number = [&parseResult](std::string_view key) {
    const std::string* text = parseResult->extraKeyValues.Find(key);
    int32_t value = 0;
    if (text) engine::ParseWhole(*text, value);
    return value;
  };
  const auto deal = engine::Make<QuarrowDeal>(dealType, date);
  deal->_hardModeEnabled = number(PARSE_RESULT_DIFFICULTY_OPTION_KEY) != 0;
  deal->_winRate = static_cast<float>(number(PARSE_RESULTS_WIN_RATE_KEY)) / 100.0f;
  deal->LoadParsedWinDeal(*parseResult);
  deal->_hasDownloadedLeaderboardData = true;
  return deal->IsValidDeal() ? deal : nullptr;
}

std::shared_ptr<QuarrowDeal> QuarrowDeal::CreateDailyChallengeDeal(engine::DateTime date, bool hardModeEnabled) {
  const QuarrowDealCollection deals(ReadDeals(hardModeEnabled ? "harddays.bin" : "normaldays.bin"));
  const auto day = static_cast<int32_t>(date.ticks() / engine::TimeSpan::kTicksPerDay % DAYS_IN_FOUR_YEARS);
  const QuarrowDealCollection::DealData data = deals.GetDealData(day);
  const auto deal = engine::Make<QuarrowDeal>(Type::Daily, date);
  deal->_hardModeEnabled = hardModeEnabled;
  deal->_winRate = data.dealWinPercent;
  deal->LoadEncodedDealOrder(data.encodedDealOrderString);
  return deal;
}

const QuarrowDealCollection& QuarrowDeal::GetDealCollection(bool isHardMode) {
  std::optional<QuarrowDealCollection>& collection =
      isHardMode ? dealCollections->acesRandom : dealCollections->acesLocked;
  if (!collection) {
    collection.emplace(ReadDeals(isHardMode ? "hard.bin" : "normal.bin"));
  }
  return *collection;
}

QuarrowBoard QuarrowDeal::GetBoard() const {
  QuarrowBoard board;
  GetDealtBoard(cardOrderList(), board);
  return board;
}

bool QuarrowDeal::IsValidDeal() const {
  QuarrowBoard board;
  return ZORDealBase::IsValidDeal() && GetDealtBoard(cardOrderList(), board);
}

bool QuarrowDeal::IsOutOfSyncWithSettings() const {
  return _hardModeEnabled != IsPlayerInHardMode();
}

void QuarrowDeal::CreateRandomShuffle(int32_t seed) {
  const QuarrowAces aces = _hardModeEnabled ? QuarrowAces::AtRandom : QuarrowAces::InFirstColumn;
  SetShuffledOrder(GetCardOrderList(GetShuffledDeal(seed, aces)), seed);
}

int32_t QuarrowDeal::GetMiniShuffleSeed(int32_t shuffleIndex) const {
  return ZOR::GetMiniShuffleSeed(GetBoard(), shuffleIndex);
}

bool QuarrowDeal::PerformCustomMiniShuffle(int32_t shuffleIndex, std::vector<QuarrowCard>& freeCardList) const {
  const std::vector<std::string> lines = engine::Split(_customMiniShuffleData, "\n");
  const std::string line = ListExtensions::GetIndexOrDefault(lines, shuffleIndex);
  std::vector<CardRankSuit> entries;
  LoadEncodedDealOrderIntoList(ZORDealAsset::GetEncodedStringForDeal(line), entries);
  std::vector<QuarrowCard> order;
  for (const CardRankSuit& entry : entries) order.push_back(QuarrowCard::Of(entry.rank, entry.suit));
  if (!std::is_permutation(order.begin(), order.end(), freeCardList.begin(), freeCardList.end())) return false;
  freeCardList = std::move(order);
  return true;
}

std::vector<ZORMoveData> QuarrowDeal::GetSolutionMoves() const {
  std::vector<ZORMoveData> moves;
  for (size_t i = 0; i + 1 < solution.size(); i += 2) {
    const int32_t from = StackOf(solution[i]), to = StackOf(solution[i + 1]);
    if (std::min(from, to) < 0 || std::max(from, to) >= QuarrowBoard::kCells) return {};
    const bool isMiniShuffle = from == 0 && to == 0;
    moves.push_back(
        {.fromStackIdx = from, .toStackIdx = to, .numCards = isMiniShuffle ? 0 : 1, .gameplayTimestamp = -1.0f});
  }
  return moves;
}

void QuarrowDeal::FindSolutionIfNeeded() {
  if (!solution.empty()) return;
  for (const QuarrowMove& move : FindSolution(GetBoard())) {
    const auto cell = [&move](int8_t number) { return DigitOf(move.IsNone() ? 0 : number); };
    solution += {cell(move.from), cell(move.to)};
  }
}

int32_t QuarrowDeal::GetNumSolutionMoves() const {
  return static_cast<int32_t>(GetSolutionMoves().size());
}

bool QuarrowDeal::IsFromDealCollection() const {
  const QuarrowDealCollection& collection = GetDealCollection(_hardModeEnabled);
  return _dealIndex >= 0 && _dealIndex < collection.GetSize() &&
         collection.GetDealData(_dealIndex).encodedDealOrderString == GetEncodedDealOrder();
}

std::string QuarrowDeal::GetDealOrderAsByteString() const {
  return GetDealCollection(_hardModeEnabled).GetDealOrderAsByteString(_dealIndex);
}

void QuarrowDeal::SaveMyData(ZAVIStorageWriter& writer) {
  ZORDealBase::SaveMyData(writer);
  writer.SetBool(HARD_MODE_ENABLED_KEY, _hardModeEnabled);
  writer.SetString(CUSTOM_MINI_SHUFFLE_DATA_KEY, _customMiniShuffleData);
  writer.SetInt(DEAL_INDEX_KEY, _dealIndex);
  writer.SetFloat(WIN_RATE_KEY, _winRate);
  writer.SetBool(HAS_DOWNLOADED_LEADERBOARD_KEY, _hasDownloadedLeaderboardData);
}

void QuarrowDeal::LoadMyData(ZAVIStorageReader& reader) {
  ZORDealBase::LoadMyData(reader);
  _hardModeEnabled = reader.GetBool(HARD_MODE_ENABLED_KEY, false);
  _customMiniShuffleData = reader.GetString(CUSTOM_MINI_SHUFFLE_DATA_KEY, "");
  _dealIndex = reader.GetInt(DEAL_INDEX_KEY, 0);
  _winRate = reader.GetFloat(WIN_RATE_KEY, 0.0f);
  _hasDownloadedLeaderboardData = reader.GetBool(HAS_DOWNLOADED_LEADERBOARD_KEY, false);
}

}  // namespace ZOR
