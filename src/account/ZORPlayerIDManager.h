#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// The number under which the maker's game services know the player.
class ZORPlayerIDManager : public ZORSingletonManagerBehaviour<ZORPlayerIDManager> {
 public:
  virtual bool playerIDSet() const = 0;
  virtual int32_t playerID() const = 0;
  // Answers whether there is one now.
  virtual void GetPlayerIDForUsername(const std::string& argUserName, engine::Callback<bool> argOnFetched) = 0;
};

}  // namespace ZOR
