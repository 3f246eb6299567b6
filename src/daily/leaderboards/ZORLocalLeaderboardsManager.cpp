#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"

namespace ZOR {
namespace {

using TimeScope = ZORLocalLeaderboardTimeScope;

constexpr std::string_view HAS_UNVIEWED_ENTRIES_KEY = "HasUnviewedLocalLeaderboardEntries";

constexpr struct {
  TimeScope timeScope;
  std::string_view prefixFormat;
} SCOPES[] = {
    {TimeScope::Week, "WeeklyLeaderboard_{0}_"},
    {TimeScope::Month, "MonthlyLeaderboard_{0}_"},
    {TimeScope::AllTime, "AllTimeLeaderboard_{0}_"},
};

std::string PrefixOf(const std::pair<int32_t, TimeScope>& board) {
  return engine::Format(SCOPES[static_cast<size_t>(board.second)].prefixFormat, board.first);
}

}  // namespace

ENGINE_COMPONENT(ZORLocalLeaderboardsManager)

void ZORLocalLeaderboardsManager::RegisterLeaderboard(int32_t argLeaderboardType) {
  for (const auto& scope : SCOPES) RegisterLeaderboard(argLeaderboardType, scope.timeScope);
}

void ZORLocalLeaderboardsManager::RegisterLeaderboard(int32_t argLeaderboardType, TimeScope argTimeScope) {
  leaderboards.try_emplace({argLeaderboardType, argTimeScope}, argTimeScope);
}

ZORLocalLeaderboard* ZORLocalLeaderboardsManager::GetLeaderboard(int32_t argLeaderboardType, TimeScope argTimeScope) {
  const auto found = leaderboards.find({argLeaderboardType, argTimeScope});
  return found == leaderboards.end() ? nullptr : &found->second;
}

ZORLocalLeaderboardsManager::Results ZORLocalLeaderboardsManager::UpdateLeaderboardsForGameWonResult(
    int32_t argLeaderboardType, const ZORGameWonResult& argResult) {
  Results results;
  for (const auto& scope : SCOPES) {
    ZORLocalLeaderboard* const board = GetLeaderboard(argLeaderboardType, scope.timeScope);
    if (!board) continue;
    board->ClearExtraEntries();  // makes room by removing games that have become too old
    const bool wasFull = board->IsFull();
    const int32_t rank = board->OnGameWon(argResult);
    if (!wasFull || rank == ZORLocalLeaderboard::INVALID_RANK) continue;
    _hasUnviewedEntries = true;
    results.push_back(engine::Make<ZORLocalLeaderboardResult>(rank, argLeaderboardType, scope.timeScope));
  }
  return results;
}

void ZORLocalLeaderboardsManager::ClearAllEntries() {
  for (auto& [key, board] : leaderboards) board.ClearAllEntries();
}

void ZORLocalLeaderboardsManager::SaveMyData(ZAVIStorageWriter& writer) {
  for (auto& [key, board] : leaderboards) writer.SaveMyDataWithPrefix(board, PrefixOf(key));
  writer.SetBool(HAS_UNVIEWED_ENTRIES_KEY, _hasUnviewedEntries);
}

void ZORLocalLeaderboardsManager::LoadMyData(ZAVIStorageReader& reader) {
  for (auto& [key, board] : leaderboards) reader.LoadMyDataWithPrefix(board, PrefixOf(key));
  _hasUnviewedEntries = reader.GetBool(HAS_UNVIEWED_ENTRIES_KEY, false);
}

}  // namespace ZOR
