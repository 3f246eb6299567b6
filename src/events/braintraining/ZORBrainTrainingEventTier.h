#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// The badges of an event, in the order in which players win them.
enum class ZORBrainTrainingEventBadgeTier : int32_t { NONE, First, Second, Third, Fourth };

constexpr auto NamesOf(ZORBrainTrainingEventBadgeTier) {
  using enum ZORBrainTrainingEventBadgeTier;
  return engine::Names<ZORBrainTrainingEventBadgeTier>(
      {{"NONE", NONE}, {"First", First}, {"Second", Second}, {"Third", Third}, {"Fourth", Fourth}});
}

// How many points the player needs for one badge. Points begin at 0 for each badge.
struct ZORBrainTrainingEventTierPointsConfig {
  ZORBrainTrainingEventBadgeTier badgeTierLevel = ZORBrainTrainingEventBadgeTier::NONE;
  int32_t cardGamePointsRequired = 0;
  int32_t miniGamePointsRequired = 0;

  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR
