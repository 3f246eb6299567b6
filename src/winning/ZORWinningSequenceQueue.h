#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

// Plays the steps after a win one by one.
class ZORWinningSequenceQueue : public engine::Object, public virtual ZAVIUpdatable {
 public:
  virtual bool IsSequencePlaying() const = 0;
};

}  // namespace ZOR
