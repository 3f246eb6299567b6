#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

struct ZORMoveData;

// A race against the recorded game of another player.
class ZORMultiplayerGhostMatchReplayer : public engine::Object, public virtual ZAVIUpdatable {
 public:
  virtual bool IsPlayingMatch() const = 0;  // dealt, and not over
  virtual bool CanCardsBeTouchedRightNow() const = 0;
  virtual void HandlePlayerMove(const ZORMoveData& argMove) = 0;
  virtual void OnMultiplayerMatchForfeited(bool argSilent) = 0;
  virtual void OnAppPause() = 0;
  virtual void OnAppResume() = 0;
};

}  // namespace ZOR
