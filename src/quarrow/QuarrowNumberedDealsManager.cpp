#include "quarrow/QuarrowNumberedDealsManager.h"

#include <algorithm>
#include <vector>

#include "engine/core/Text.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUserSettings.h"
#include "quarrow/QuarrowWinningDealsManagerUtils.h"

namespace ZOR {
namespace {

constexpr std::string_view NUMBERED_DEAL_LAST_NUMBER_DEALT_KEY = "NUMBERED_DEAL_LAST_NUMBER_DEALT";
// The number and state of each deal, like "12,1|40,2|".
constexpr std::string_view NUMBERED_DEAL_STATES_KEY = "NUMBERED_DEAL_STATES";
constexpr std::string_view NUMBERED_DEAL_VALUE_SEPARATOR = ",";
constexpr std::string_view NUMBERED_DEAL_STATE_SEPARATOR = "|";
constexpr std::string_view NUMBERED_DEAL_RANGE_SEPARATOR = ", ";
constexpr std::string_view NUMBERED_DEAL_RANGE_TRUNCATION = ", ...";
constexpr int32_t LONGEST_ENDING = std::string_view("9999-9999, ...").size();

std::vector<std::string> GetRangeStrings(std::vector<int32_t> numbers) {
  std::sort(numbers.begin(), numbers.end());
  std::vector<std::string> ranges;
  for (size_t first = 0, next = 0; first < numbers.size(); first = next) {
    do {
      ++next;
    } while (next < numbers.size() && numbers[next] == numbers[next - 1] + 1);
    std::string& range = ranges.emplace_back(std::to_string(numbers[first]));
    if (next - first > 1) range += "-" + std::to_string(numbers[next - 1]);
  }
  return ranges;
}

std::string JoinWhatFits(const std::vector<std::string>& ranges, int32_t limit) {
  if (limit == -1) return engine::Join(ranges, NUMBERED_DEAL_RANGE_SEPARATOR);
  size_t count = 0;
  for (int32_t length = 0; count < ranges.size() && length <= limit - LONGEST_ENDING; ++count) {
    length += static_cast<int32_t>(ranges[count].size() + NUMBERED_DEAL_RANGE_SEPARATOR.size());
  }
  std::string text = engine::Join(std::span(ranges).first(count), NUMBERED_DEAL_RANGE_SEPARATOR);
  if (count > 0 && count < ranges.size()) text += NUMBERED_DEAL_RANGE_TRUNCATION;
  return text;
}

}  // namespace

ENGINE_COMPONENT(QuarrowNumberedDealsManager)

void QuarrowNumberedDealsManager::SetLastDealNumberDealt(int32_t number) {
  _lastDealNumberDealt = std::min(number, MAX_DEAL_NUMBER);
}

int32_t QuarrowNumberedDealsManager::GetNextDealNumber() const {
  const int32_t next = _lastDealNumberDealt + 1;
  return IsValidGameNumber(next) ? next : MIN_DEAL_NUMBER;
}

// --- The server's deals ---

int32_t QuarrowNumberedDealsManager::GetCurrentDealTypeIndex() const {
  return QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled ? 1 : 0;
}

int32_t QuarrowNumberedDealsManager::GetDealTypeIndexFromDeal(const ZORDealBase& argDeal) const {
  return dynamic_cast<const QuarrowDeal&>(argDeal).hardModeEnabled() ? 1 : 0;
}

ZORWinningDealsManagerBase::Parameters QuarrowNumberedDealsManager::GetRequestParams(
    const ZORWinningDealRequestInfo& info) const {
  return {{"g", std::to_string(info.gameId)},
          {"p", "android"},
          {"h", std::to_string(info.gameTypeIndex)},
          {"v", "0"},
          {"statRows", "100"},
          {"statTabs", "3"}};
}

std::shared_ptr<ZORDealBase> QuarrowNumberedDealsManager::CreateGameDeal() const {
  return engine::Make<QuarrowDeal>();
}

std::shared_ptr<ZORDealBase> QuarrowNumberedDealsManager::CreateDealFromParserResult(
    const std::shared_ptr<ZORWinDealParserResult>& argResult, const ZORWinningDealRequestInfo&) const {
  return QuarrowDeal::CreateNumberedDeal(argResult);
}

void QuarrowNumberedDealsManager::ReportWinningDealResults(std::shared_ptr<ZORDealBase> argDeal,
                                                           std::shared_ptr<ZORGameWonResult> argResults) {
  QuarrowWinningDealsManagerUtils::ReportWinningDealResults(*this, std::move(argDeal), std::move(argResults));
}

// --- Played and won deals ---

QuarrowNumberedDealsManager::NumberedDealState QuarrowNumberedDealsManager::GetStateForNumberedDeal(
    int32_t number) const {
  const NumberedDealState* const state = numberedDealStates.Find(number);
  return state ? *state : NumberedDealState::NeverPlayed;
}

void QuarrowNumberedDealsManager::MarkDealAsDealt(int32_t number) {
  NumberedDealState& state = numberedDealStates[number];
  if (state == NumberedDealState::NeverPlayed) state = NumberedDealState::Dealt;
}

void QuarrowNumberedDealsManager::MarkDealAsWon(int32_t number) {
  NumberedDealState& state = numberedDealStates[number];
  wonDealsStringNeedsUpdate |= state != NumberedDealState::Won;
  state = NumberedDealState::Won;
}

const std::string& QuarrowNumberedDealsManager::wonDealsString() {
  if (!wonDealsStringNeedsUpdate) return _wonDealsString;
  wonDealsStringNeedsUpdate = false;
  std::vector<int32_t> won;
  for (const auto& [number, state] : numberedDealStates) {
    if (state == NumberedDealState::Won) won.push_back(number);
  }
  return _wonDealsString = JoinWhatFits(GetRangeStrings(std::move(won)), wonDealRangeCharacterLimit);
}

void QuarrowNumberedDealsManager::SetWonDealRangeCharacterLimit(int32_t limit) {
  wonDealsStringNeedsUpdate |= limit != wonDealRangeCharacterLimit;
  wonDealRangeCharacterLimit = limit;
}

// --- Saved games ---

void QuarrowNumberedDealsManager::SaveMyData(ZAVIStorageWriter& writer) {
  ZORWinningDealsManagerBase::SaveMyData(writer);
  std::string states;
  for (const auto& [number, state] : numberedDealStates) {
    states += std::to_string(number);
    states += NUMBERED_DEAL_VALUE_SEPARATOR;
    states += std::to_string(static_cast<int32_t>(state));
    states += NUMBERED_DEAL_STATE_SEPARATOR;
  }
  writer.SetInt(NUMBERED_DEAL_LAST_NUMBER_DEALT_KEY, _lastDealNumberDealt);
  writer.SetString(NUMBERED_DEAL_STATES_KEY, states);
}

// Skips deals whose saved state can't be read.
void QuarrowNumberedDealsManager::LoadMyData(ZAVIStorageReader& reader) {
  ZORWinningDealsManagerBase::LoadMyData(reader);
  SetLastDealNumberDealt(reader.GetInt(NUMBERED_DEAL_LAST_NUMBER_DEALT_KEY, 0));
  numberedDealStates.Clear();
  wonDealsStringNeedsUpdate = true;
  const std::string states = reader.GetString(NUMBERED_DEAL_STATES_KEY, "");
  for (const std::string& piece : engine::Split(states, NUMBERED_DEAL_STATE_SEPARATOR)) {
    const std::vector<std::string> parts = engine::Split(piece, NUMBERED_DEAL_VALUE_SEPARATOR);
    int32_t number = 0, state = 0;
    if (parts.size() == 2 && engine::ParseWhole(parts[0], number) && engine::ParseWhole(parts[1], state)) {
      numberedDealStates[number] = NumberedDealState{state};
    }
  }
}

}  // namespace ZOR
