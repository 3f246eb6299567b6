#pragma once

#include <memory>
#include <string>

#include "account/ZORNickname.h"

namespace ZOR {

class ZAVRESTRequest;

// Registers the names that players choose with the maker's server.
class ZORNicknameCustomServer final : public ZAVINicknameServer {
 public:
  // Cancels an earlier request, since its answer would count for the new name.
  void UpdateCreateNickname(const std::string& name, const std::string& uuid, const std::string& baseAddress,
                            const std::string& command);

 private:
  std::shared_ptr<ZAVRESTRequest> request;
};

// The player's name, kept in the saved game. Servers identify the player by an id that never changes.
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
