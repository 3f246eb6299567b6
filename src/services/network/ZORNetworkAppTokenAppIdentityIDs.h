#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace ZOR {

// The ids and keys with which the game identifies itself to the maker's identity service. The two keys come from build
// settings and are in no file.
class ZORNetworkAppTokenAppIdentityIDs final : public engine::Definition {
 public:
  ZORNetworkAppTokenAppIdentityIDs();

  std::string gameID;
  std::string appID;
  std::string appName;
  std::string appVersionID;
  std::string semanticVersion;

  std::string appSharedKey;
  std::string secretKey;  // signs requests for a token; must never be sent or logged

  void Fields(engine::FieldVisitor& fields) override;
  void OnFieldsChanged() override;
};

}  // namespace ZOR
