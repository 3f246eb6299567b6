#include "daily/leaderboards/ZORLocalLeaderboardEntry.h"

#include "engine/core/Format.h"

namespace ZOR {
namespace {

constexpr std::string_view DATE_KEY = "Date";
constexpr std::string_view ENTRY_STRING_FORMAT = "<[Date]: {0} | [Score]: {1} | [Time]: {2} | [Moves]: {3}>";

}  // namespace

void ZORLocalLeaderboardEntry::Update(engine::DateTime argDate, int32_t argScore, int32_t argTime, int32_t argMoves) {
  ZORLeaderboardEntry::Update(argScore, argTime, argMoves);
  _date = argDate;
}

std::strong_ordering ZORLocalLeaderboardEntry::operator<=>(const ZORLocalLeaderboardEntry& other) const {
  if (score() != other.score()) return other.score() <=> score();
  return other._date <=> _date;
}

std::string ZORLocalLeaderboardEntry::ToString() const {
  return engine::Format(ENTRY_STRING_FORMAT, _date, score(), time(), moves());
}

void ZORLocalLeaderboardEntry::SaveMyData(ZAVIStorageWriter& writer) {
  ZORLeaderboardEntry::SaveMyData(writer);
  writer.SetDateTime(DATE_KEY, _date);
}

void ZORLocalLeaderboardEntry::LoadMyData(ZAVIStorageReader& reader) {
  ZORLeaderboardEntry::LoadMyData(reader);
  _date = reader.GetDateTime(DATE_KEY, {}).ToUniversalTime();
}

}  // namespace ZOR
