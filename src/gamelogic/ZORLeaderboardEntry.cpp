#include "gamelogic/ZORLeaderboardEntry.h"

namespace ZOR {
namespace {

constexpr std::string_view SCORE_KEY = "Score";
constexpr std::string_view TIME_KEY = "Time";
constexpr std::string_view MOVES_KEY = "Moves";

}  // namespace

void ZORLeaderboardEntry::Update(int32_t argScore, int32_t argTime, int32_t argMoves) {
  _score = argScore;
  _time = argTime;
  _moves = argMoves;
}

void ZORLeaderboardEntry::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(SCORE_KEY, _score);
  writer.SetInt(TIME_KEY, _time);
  writer.SetInt(MOVES_KEY, _moves);
}

void ZORLeaderboardEntry::LoadMyData(ZAVIStorageReader& reader) {
  _score = reader.GetInt(SCORE_KEY, 0);
  _time = reader.GetInt(TIME_KEY, 0);
  _moves = reader.GetInt(MOVES_KEY, 0);
}

bool ZORLeaderboardEntry::IsSaved(ZAVIStorageReader& reader, std::string_view prefix) {
  return reader.HasKey(std::string(prefix).append(SCORE_KEY));
}

}  // namespace ZOR
