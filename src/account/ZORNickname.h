#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

class ZORPlatformStrings;

// The maker's server that gives out names, each to one player. It answers every wish by one of these.
class ZAVINicknameServer : public engine::Object {
 public:
  engine::CallbackList<> confirmationMessageReceived;
  engine::CallbackList<> duplicateResponseReceived;  // somebody has it
  engine::CallbackList<> errorMessageReceived;
};

// The name under which others see the player.
class ZORNickname : public engine::Object, public virtual ZAVISaveable {
 public:
  static bool HasValidNickname(const std::string& name) { return !name.empty() && name != ANONYMOUS_NICKNAME; }

  virtual const std::string& nickname() const = 0;
  virtual bool HasValidNickname() const = 0;
  virtual const std::string& nicknameUuid() const = 0;  // under which the servers know it

  virtual engine::Ref<ZAVINicknameServer> nicknameServer() const = 0;
  // Asks the server for a name. Once the server agrees, the caller sets it with SetUpdatedNickname.
  virtual void AttemptNicknameUpdate(const std::string& name, engine::Ref<ZORPlatformStrings> baseAddress,
                                     engine::Ref<ZORPlatformStrings> command) = 0;
  virtual void SetUpdatedNickname(const std::string& name) = 0;

 protected:
  static constexpr const char* ANONYMOUS_NICKNAME = ".";
};

}  // namespace ZOR
