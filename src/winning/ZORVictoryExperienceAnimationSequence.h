#pragma once

#include <string>

#include "winning/ZORWinningStep.h"

namespace ZOR {

class ZORGameWonExpResult;

// Shows the experience that the win brought, and lets it fly to the bar.
class ZORVictoryExperienceAnimationSequence : public ZORWinningStep {
 public:
  // A line for each special bonus.
  static std::string GetBonusXPString(const ZORGameWonExpResult& argResults) { return {}; }
};

}  // namespace ZOR
