#include "quarrow/QuarrowScore.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/core/Numbers.h"
#include "foundation/ZORLogger.h"
#include "quarrow/QuarrowBoard.h"

namespace ZOR {
namespace {

constexpr int32_t POINTS_PER_LOCKED_CARD = 100;
constexpr int32_t MIN_MOVES = 15;
constexpr int32_t MAX_MOVES = 60;
constexpr int32_t MAX_BONUS_FOR_MOVES = 20000;
constexpr int32_t MIN_SECONDS_FOR_TIME_BONUS = 10;
constexpr int32_t TIME_BONUS_DIVIDEND = 1000000;
constexpr int32_t MAX_BONUS_FOR_TIME = 100000;
constexpr int32_t ROW_BONUS[] = {1000, 2000, 3000, 5000};  // for the first complete row, the second and so on

constexpr int32_t RowBonus(int32_t rows) {
  return std::accumulate(ROW_BONUS, ROW_BONUS + rows, 0);
}

constexpr int32_t kHighestScore = POINTS_PER_LOCKED_CARD * QuarrowBoard::kCards + RowBonus(QuarrowBoard::kRows) +
                                  MAX_BONUS_FOR_MOVES + MAX_BONUS_FOR_TIME;

}  // namespace

void QuarrowScore::UpdateScore(int32_t argNumCardsLocked, int32_t argNumRowsComplete) {
  if (argNumCardsLocked < 0 || argNumCardsLocked > QuarrowBoard::kCards) {
    ZORLogger::LogErrorFormat("Invalid number of cards locked passed in: {0}", argNumCardsLocked);
    return;
  }
  if (argNumRowsComplete < 0 || argNumRowsComplete > QuarrowBoard::kRows) {
    ZORLogger::LogErrorFormat("Invalid number of rows complete passed in: {0}", argNumRowsComplete);
    return;
  }
  _value = argNumCardsLocked * POINTS_PER_LOCKED_CARD + RowBonus(argNumRowsComplete);
}

void QuarrowScore::AdjustScoreForGameWon(int32_t movesMade) {
  const int32_t moves = std::clamp(movesMade, MIN_MOVES, MAX_MOVES);
  const float spared = static_cast<float>(MAX_MOVES - moves) / static_cast<float>(MAX_MOVES - MIN_MOVES);
  _value += engine::RoundToInt(spared * spared * static_cast<float>(MAX_BONUS_FOR_MOVES));

  const float time = _gameplayTimer ? _gameplayTimer->time() : 0.0f;
  const int32_t seconds = std::isinf(time) ? 0 : engine::FloorToInt(time);
  _value += TIME_BONUS_DIVIDEND / std::max(seconds, MIN_SECONDS_FOR_TIME_BONUS);
  _value = std::clamp(_value, 0, kHighestScore);
}

void QuarrowScore::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt("ScoreValue", _value);
}

void QuarrowScore::LoadMyData(ZAVIStorageReader& reader) {
  _value = reader.GetInt("ScoreValue", _value);
}

}  // namespace ZOR
