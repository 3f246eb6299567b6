#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

class ZORPlatformStrings;

// The server that gives each player a unique name. It answers each request with one of these events.
class ZAVINicknameServer : public engine::Object {
 public:
  engine::CallbackList<> confirmationMessageReceived;
  engine::CallbackList<> duplicateResponseReceived;  // another player has the name
  engine::CallbackList<> errorMessageReceived;
};

// The name that other players see.
class ZORNickname : public engine::Object, public virtual ZAVISaveable {
 public:
  static bool HasValidNickname(const std::string& name) { return !name.empty() && name != ANONYMOUS_NICKNAME; }

  virtual const std::string& nickname() const = 0;
  virtual bool HasValidNickname() const = 0;
  virtual const std::string& nicknameUuid() const = 0;  // the player's id on the servers

  virtual engine::Ref<ZAVINicknameServer> nicknameServer() const = 0;
  // Requests a name from the server. When the server confirms it, the caller must call SetUpdatedNickname.
  virtual void AttemptNicknameUpdate(const std::string& name, engine::Ref<ZORPlatformStrings> baseAddress,
                                     engine::Ref<ZORPlatformStrings> command) = 0;
  virtual void SetUpdatedNickname(const std::string& name) = 0;

 protected:
  static constexpr const char* ANONYMOUS_NICKNAME = ".";
};

}  // namespace ZOR
