#pragma once

#include <cstdint>

#include "engine/core/Object.h"

namespace ZOR {

// The experience that a win brought, with its bonuses.
class ZORGameWonExpResult : public engine::Object {
 public:
  virtual uint32_t GetTotalExpApplied() const = 0;
  // Beside the usual one, such as for the first win of the day.
  virtual bool HasExtraBonus() const = 0;
};

}  // namespace ZOR
