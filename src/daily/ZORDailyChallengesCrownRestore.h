#pragma once

#include <string>

#include "engine/core/Ref.h"

namespace ZOR {

class ZORDailyChallengesArchives;

// Gives back the crowns that a player has lost, by a link of customer support.
class ZORDailyChallengesCrownRestore {
 public:
  // False when the hash doesn't belong to the code.
  static bool RestoreCrowns(engine::Ref<ZORDailyChallengesArchives>, const std::string&, const std::string&) {
    return false;
  }
};

}  // namespace ZOR
