#include "events/sagamap/ZORSagaMapEventInstance.h"

#include "engine/core/Text.h"
#include "events/sagamap/ZORSagaMapBlockerDefinition.h"
#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

constexpr std::string_view NUMBER_OF_NODES_KEY = "NumberOfNodes";
constexpr std::string_view BADGE_LEVELS_KEY = "BadgeLevels";
constexpr char DIVIDER = ',';

}  // namespace

void ZORSagaMapEventInstance::SetLevels(int32_t numberOfNodes, std::vector<int32_t> badgeLevels,
                                        std::shared_ptr<ZORSagaMapBlockerDefinition> blocker) {
  _numberOfNodes = numberOfNodes;
  _badgeLevels = std::move(badgeLevels);
  _blockerDefinition = std::move(blocker);
  UpdateBlockerLevel();
}

void ZORSagaMapEventInstance::UpdateBlockerLevel() {
  _blockerDefinition->UpdateBlockedLevel(highestUnlockedLevel(), _numberOfNodes);
}

// The other device may have another version of the game, which began the event with more levels.
void ZORSagaMapEventInstance::MergeFrom(const ZOREventInstance& cloud) {
  const auto& other = static_cast<const ZORSagaMapEventInstance&>(cloud);
  if (other.GetEventProgress() > GetEventProgress() && other._numberOfNodes > _numberOfNodes) {
    _numberOfNodes = other._numberOfNodes;
    _badgeLevels = other._badgeLevels;
  }
  ZOREventInstance::MergeFrom(cloud);
}

void ZORSagaMapEventInstance::ResetEventProgress() {
  ZOREventInstance::ResetEventProgress();
  _blockerDefinition->SetBlockerState(ZORSagaMapBlockerState::NotStarted);
  UpdateBlockerLevel();
}

std::vector<int32_t> ZORSagaMapEventInstance::FormatListOfLevelsFromString(const std::string& argText,
                                                                           char argDivider) {
  std::vector<int32_t> levels;
  if (argText.empty()) return levels;
  for (const std::string& piece : engine::Split(argText, {&argDivider, 1})) {
    int32_t level = 0;
    if (engine::ParseWhole(piece, level)) {
      levels.push_back(level);
    } else {
      ZORLogger::LogErrorFormat("Failed to parse level number {0}", piece);
    }
  }
  return levels;
}

std::string ZORSagaMapEventInstance::FormatStringFromListOfLevels(const std::vector<int32_t>& argLevels) {
  std::string text;
  for (const int32_t level : argLevels) text += (text.empty() ? "" : ",") + std::to_string(level);
  return text;
}

void ZORSagaMapEventInstance::SaveMyData(ZAVIStorageWriter& writer) {
  ZOREventInstance::SaveMyData(writer);
  writer.SetInt(NUMBER_OF_NODES_KEY, _numberOfNodes);
  writer.SetString(BADGE_LEVELS_KEY, FormatStringFromListOfLevels(_badgeLevels));
  _blockerDefinition->SaveMyData(writer);
}

void ZORSagaMapEventInstance::LoadMyData(ZAVIStorageReader& reader) {
  ZOREventInstance::LoadMyData(reader);
  // If the player hasn't begun the event, the levels of this version of the game count, not the saved ones.
  if (!HasEventBeenAttempted() && !HasMadeProgressInEvent()) return UpdateBlockerLevel();
  _numberOfNodes = reader.GetInt(NUMBER_OF_NODES_KEY, _numberOfNodes);
  const std::string levels = reader.GetString(BADGE_LEVELS_KEY, {});
  if (_numberOfNodes > 0) SetEventProgress(GetEventProgress());  // limits the progress to the number of levels
  if (!levels.empty()) _badgeLevels = FormatListOfLevelsFromString(levels, DIVIDER);
  if (reader.HasKey(ZORSagaMapBlockerDefinition::BLOCKER_DISTANCE_KEY)) _blockerDefinition->LoadMyData(reader);
  UpdateBlockerLevel();
}

}  // namespace ZOR
