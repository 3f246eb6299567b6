#pragma once

#include <memory>
#include <string>

#include "account/ZORNickname.h"

namespace ZOR {

class ZAVRESTRequest;

// The maker's server of names, asked over the network.
class ZORNicknameCustomServer final : public ZAVINicknameServer {
 public:
  // One wish at a time: the answer to an earlier one would count for this one.
  void UpdateCreateNickname(const std::string& name, const std::string& uuid, const std::string& baseAddress,
                            const std::string& command);

 private:
  std::shared_ptr<ZAVRESTRequest> request;
};

// The player's name, kept in the saved game. Servers know the player by an id that this install was given once.
class ZORNicknameCustom final : public ZORNickname {
 public:
  using ZORNickname::HasValidNickname;

  const std::string& nickname() const override { return _nickname; }
  bool HasValidNickname() const override { return HasValidNickname(_nickname); }
  const std::string& nicknameUuid() const override { return uuid; }
  engine::Ref<ZAVINicknameServer> nicknameServer() const override { return server; }
  void AttemptNicknameUpdate(const std::string& name, engine::Ref<ZORPlatformStrings> baseAddress,
                             engine::Ref<ZORPlatformStrings> command) override;
  void SetUpdatedNickname(const std::string& name) override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  std::string _nickname = ANONYMOUS_NICKNAME;
  std::string uuid;
  const std::shared_ptr<ZORNicknameCustomServer> server = engine::Make<ZORNicknameCustomServer>();
};

}  // namespace ZOR
