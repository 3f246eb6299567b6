#pragma once

#include <cstdint>
#include <vector>

#include "events/sagamap/ZORSagaMapEventInstance.h"

namespace ZOR {

// The holiday of one week. Some levels bring a badge, some uncover a picture, and some are a challenge.
class ZORHolidayEventInstance final : public ZORSagaMapEventInstance {
 public:
  using ZORSagaMapEventInstance::ZORSagaMapEventInstance;

  // Sets the special levels of a new event. An event that the player has begun keeps its saved levels.
  void SetSpecialLevels(std::vector<int32_t> decorationLevels, std::vector<int32_t> challengeLevels);
  const std::vector<int32_t>& decorationLevels() const { return _decorationLevels; }
  const std::vector<int32_t>& challengeLevels() const { return _challengeLevels; }
  // A level with a badge or a picture is never a challenge.
  bool IsChallengeLevel(int32_t level) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  std::vector<int32_t> _decorationLevels;
  std::vector<int32_t> _challengeLevels;
};

}  // namespace ZOR
