#include "gamelogic/winningdeals/ZORWinDealLeaderboardEntry.h"

#include "engine/core/Format.h"

namespace ZOR {
namespace {

constexpr std::string_view NAME_KEY = "Name";

}  // namespace

void ZORWinDealLeaderboardEntry::Update(std::string_view argName, int32_t argScore, int32_t argTime, int32_t argMoves) {
  ZORLeaderboardEntry::Update(argScore, argTime, argMoves);
  UpdateName(argName);
}

std::string ZORWinDealLeaderboardEntry::GetSanitizedNicknameString(std::string_view argNickName) {
  std::string name(argNickName);
  std::erase_if(name, [](char c) { return c == '\n' || c == '\t' || c == '\r'; });
  return name;
}

std::string ZORWinDealLeaderboardEntry::ToString() const {
  return engine::Format("<[Name]: {0} | [Score]: {1} | [Time]: {2} | [Moves]: {3}>", _name, score(), time(), moves());
}

void ZORWinDealLeaderboardEntry::SaveMyData(ZAVIStorageWriter& writer) {
  ZORLeaderboardEntry::SaveMyData(writer);
  writer.SetString(NAME_KEY, _name);
}

void ZORWinDealLeaderboardEntry::LoadMyData(ZAVIStorageReader& reader) {
  ZORLeaderboardEntry::LoadMyData(reader);
  _name = reader.GetString(NAME_KEY, "");
}

}  // namespace ZOR
