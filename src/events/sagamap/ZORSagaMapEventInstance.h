#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/LimitedSum.h"
#include "events/core/ZOREventInstance.h"

namespace ZOR {

class ZORSagaMapBlockerDefinition;

// An event on a map: so many levels, some of which bring a badge, and barriers between them. All of this is kept with
// it, since a later version of the game may begin its events in another way.
class ZORSagaMapEventInstance : public ZOREventInstance {
 public:
  using ZOREventInstance::ZOREventInstance;

  // The levels of a new event. A saved event keeps its own.
  void SetLevels(int32_t numberOfNodes, std::vector<int32_t> badgeLevels,
                 std::shared_ptr<ZORSagaMapBlockerDefinition> blocker);

  bool IsValid() const override {
    return _numberOfNodes > 0 && _numberOfNodes <= MOST_LEVELS && ZOREventInstance::IsValid();
  }
  int32_t GetNumberOfLevelsInEvent() const override { return _numberOfNodes; }
  const std::vector<int32_t>& badgeLevels() const { return _badgeLevels; }
  ZORSagaMapBlockerDefinition& blockerDefinition() const { return *_blockerDefinition; }
  // The level that the player can play next. After the last level it is one more than there are.
  int32_t highestUnlockedLevel() const { return engine::LimitedSum(GetEventProgress(), 1); }
  // Finds the barrier before the next levels. After a win it has to be called before the level counts, or the player
  // would slip past the barrier.
  void UpdateBlockerLevel();

  void MergeFrom(const ZOREventInstance& cloud) override;
  void ResetEventProgress() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

  // "10,20,30". What is no number is left out.
  static std::vector<int32_t> FormatListOfLevelsFromString(const std::string& argText, char argDivider);
  static std::string FormatStringFromListOfLevels(const std::vector<int32_t>& argLevels);

 private:
  static constexpr int32_t MOST_LEVELS = 100'000;  // more are damage

  int32_t _numberOfNodes = 0;
  std::vector<int32_t> _badgeLevels;
  std::shared_ptr<ZORSagaMapBlockerDefinition> _blockerDefinition;
};

}  // namespace ZOR
