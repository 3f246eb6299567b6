#include "account/ZORPlayerIDManager.h"

#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORUtil.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {
namespace {

constexpr const char* ID_KEY = "ZOR_PLAYER_ID";
constexpr const char* IS_SET_KEY = "ZOR_PLAYER_ID_SET";

}  // namespace

ENGINE_COMPONENT(ZORPlayerIDManager)

void ZORPlayerIDManager::GetPlayerIDForUsername(const std::string& argUserName, engine::Callback<bool> argOnFetched) {
  ZORNetworkingManager::Query query = {{"u", argUserName}, {"pf", "android"}, {"v", "0"}};
  query["signature"] = ZORUtil::CalcServerSignatureFromDictionary(query, ZORUtil::SignedText::ValuesOnly, hashSalt);
  const auto onAnswer = [this, argOnFetched](const ZAVRESTResponse& response) {
    int32_t id = 0;
    const bool isNumber =
        engine::ToLower(response.content).find("err") == std::string::npos && engine::ParseWhole(response.content, id);
    _playerID = isNumber ? std::optional(id) : std::nullopt;
    if (!isNumber) ZORLogger::LogErrorFormat("Failed the fetch the player's ID. Reason: {0}", response.content);
    argOnFetched(isNumber);
  };
  ZORNetworkingManager::ExecuteAsyncRESTRequest(ZAVRESTMethod::GET, ZORPlatformStrings::ValueOf(baseURL),
                                                ZORPlatformStrings::ValueOf(playerIDRequestURL), {this, onAnswer},
                                                query);
}

void ZORPlayerIDManager::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(ID_KEY, playerID());
  writer.SetBool(IS_SET_KEY, playerIDSet());
}

void ZORPlayerIDManager::LoadMyData(ZAVIStorageReader& reader) {
  _playerID.reset();
  if (reader.GetBool(IS_SET_KEY, false)) _playerID = reader.GetInt(ID_KEY, 0);
}

void ZORPlayerIDManager::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("baseURL", baseURL);
  fields("playerIDRequestURL", playerIDRequestURL);
  fields("hashSalt", hashSalt);
}

}  // namespace ZOR
