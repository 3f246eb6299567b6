#pragma once

#include <memory>

#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

struct ZORMultiplayerGhostMatches;

// Fetches recorded games to race against.
class ZORMultiplayerManager : public ZORSingletonManagerBehaviour<ZORMultiplayerManager> {
 public:
  // None when nobody can be asked.
  virtual void RequestMultiplayerMatch(
      engine::Callback<std::shared_ptr<ZORMultiplayerGhostMatches>> argOnRequestComplete) = 0;
  virtual void ClearCachedMatches() = 0;
};

}  // namespace ZOR
