#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/LimitedSum.h"
#include "events/core/ZOREventInstance.h"

namespace ZOR {

class ZORSagaMapBlockerDefinition;

// An event that is played on a map. The levels, badges and barriers are saved with the event, since they may be
// different in a later version of the game.
class ZORSagaMapEventInstance : public ZOREventInstance {
 public:
  using ZOREventInstance::ZOREventInstance;

  // Sets the levels of a new event. An event that the player has begun keeps its saved levels.
  void SetLevels(int32_t numberOfNodes, std::vector<int32_t> badgeLevels,
                 std::shared_ptr<ZORSagaMapBlockerDefinition> blocker);

  bool IsValid() const override {
    return _numberOfNodes > 0 && _numberOfNodes <= MOST_LEVELS && ZOREventInstance::IsValid();
  }
  int32_t GetNumberOfLevelsInEvent() const override { return _numberOfNodes; }
  const std::vector<int32_t>& badgeLevels() const { return _badgeLevels; }
  ZORSagaMapBlockerDefinition& blockerDefinition() const { return *_blockerDefinition; }
  // The level that the player can play next. After the last level, the number of levels plus 1.
  int32_t highestUnlockedLevel() const { return engine::LimitedSum(GetEventProgress(), 1); }
  // Finds the next barrier. After a win, must be called before the progress is raised, or the player would get past the
  // barrier.
  void UpdateBlockerLevel();

  void MergeFrom(const ZOREventInstance& cloud) override;
  void ResetEventProgress() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

  // Reads a text such as "10,20,30". Pieces that aren't numbers are left out.
  static std::vector<int32_t> FormatListOfLevelsFromString(const std::string& argText, char argDivider);
  static std::string FormatStringFromListOfLevels(const std::vector<int32_t>& argLevels);

 private:
  static constexpr int32_t MOST_LEVELS = 100'000;  // higher numbers come from damaged data

  int32_t _numberOfNodes = 0;
  std::vector<int32_t> _badgeLevels;
  std::shared_ptr<ZORSagaMapBlockerDefinition> _blockerDefinition;
};

}  // namespace ZOR
