#pragma once

#include <string>

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// The name under which others see the player.
class ZORNickname : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual const std::string& nickname() const = 0;
  virtual bool HasValidNickname() const = 0;
  virtual const std::string& nicknameUuid() const = 0;  // under which the servers know it
};

}  // namespace ZOR
