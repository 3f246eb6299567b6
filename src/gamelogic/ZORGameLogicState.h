#pragma once

#include "engine/core/Object.h"

namespace ZOR {

// Where a deal stands: its moves, its clock, whether it is in progress.
class ZORGameLogicState : public engine::Object {
 public:
  virtual void ResetToBeginning() = 0;
  virtual void ClearCurrentDeal() = 0;
};

}  // namespace ZOR
