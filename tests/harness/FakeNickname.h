#pragma once

#include "account/ZORNickname.h"

namespace ZOR {

// A player with a nickname. When the player asks for another name, the test answers in place of the server.
class FakeNickname final : public ZORNickname {
 public:
  explicit FakeNickname(std::string own) : name(std::move(own)) {}

  const std::string& nickname() const override { return name; }
  bool HasValidNickname() const override { return ZORNickname::HasValidNickname(name); }
  const std::string& nicknameUuid() const override { return name; }
  engine::Ref<ZAVINicknameServer> nicknameServer() const override { return server; }
  void AttemptNicknameUpdate(const std::string& wish, engine::Ref<ZORPlatformStrings>,
                             engine::Ref<ZORPlatformStrings>) override {
    wishes += wish + " ";
  }
  void SetUpdatedNickname(const std::string& updated) override { name = updated; }

  std::string name;
  std::string wishes;
  std::shared_ptr<ZAVINicknameServer> server = engine::Make<ZAVINicknameServer>();
};

}  // namespace ZOR
