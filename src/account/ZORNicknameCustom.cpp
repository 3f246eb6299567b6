#include "account/ZORNicknameCustom.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Encoding.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"
#include "foundation/ZORPlatformStrings.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {
namespace {

constexpr const char* NAME_KEY = "Nickname";
constexpr const char* UUID_KEY = "Nickname_UUID";
constexpr const char* DUPLICATE = "ERR D";
constexpr std::string_view ERRORS[] = {"ERR B", "ERR M", "ERR 6", "ERR 1", "ERR 3", "ERR 8"};

}  // namespace

// --- The server ---

void ZORNicknameCustomServer::UpdateCreateNickname(const std::string& name, const std::string& uuid,
                                                   const std::string& baseAddress, const std::string& command) {
  if (request) request->Cancel();
  const auto onAnswer = [this](const ZAVRESTResponse& response) {
    if (!response.isOk() || std::ranges::count(ERRORS, response.content) > 0) {
      errorMessageReceived.Trigger();
    } else if (response.content == DUPLICATE) {
      duplicateResponseReceived.Trigger();
    } else {
      confirmationMessageReceived.Trigger();
    }
  };
  const ZORNetworkingManager::Query query = {{"a", name}, {"u", uuid}, {"p", "android"}};
  request =
      ZORNetworkingManager::ExecuteAsyncRESTRequest(ZAVRESTMethod::GET, baseAddress, command, {this, onAnswer}, query);
}

// --- The nickname ---

void ZORNicknameCustom::AttemptNicknameUpdate(const std::string& name, engine::Ref<ZORPlatformStrings> baseAddress,
                                              engine::Ref<ZORPlatformStrings> command) {
  if (HasValidNickname(name))
    server->UpdateCreateNickname(name, uuid, ZORPlatformStrings::ValueOf(baseAddress),
                                 ZORPlatformStrings::ValueOf(command));
}

void ZORNicknameCustom::SetUpdatedNickname(const std::string& name) {
  _nickname = name.empty() ? ANONYMOUS_NICKNAME : name;
  ZORGameManagerBase::instance()->SavePreferences({});
}

void ZORNicknameCustom::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetString(NAME_KEY, HasValidNickname() ? _nickname : "");
  writer.SetString(UUID_KEY, uuid);
}

void ZORNicknameCustom::LoadMyData(ZAVIStorageReader& reader) {
  _nickname = reader.GetString(NAME_KEY, "");
  if (_nickname.empty()) _nickname = ANONYMOUS_NICKNAME;
  uuid = reader.GetString(UUID_KEY, "");
  if (uuid.empty()) uuid = engine::NewGuid();
}

}  // namespace ZOR
