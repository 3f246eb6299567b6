#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

// Shows on the table how a deal is won.
class ZORDealReplayer : public engine::Object, public virtual ZAVIUpdatable {
 public:
  virtual bool IsActive() const = 0;
  // A card of the solution flies.
  virtual bool IsWaitingForMove() const = 0;
  virtual void OnMovePerformed() = 0;
};

}  // namespace ZOR
