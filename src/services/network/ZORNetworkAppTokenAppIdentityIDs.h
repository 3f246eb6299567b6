#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace ZOR {

// Who the game is to the maker's identity service, which issued all of this. The two keys are settings of the build and
// stand in no file.
class ZORNetworkAppTokenAppIdentityIDs final : public engine::Definition {
 public:
  ZORNetworkAppTokenAppIdentityIDs();

  std::string gameID;
  std::string appID;
  std::string appName;
  std::string appVersionID;
  std::string semanticVersion;

  std::string appSharedKey;
  std::string secretKey;  // signs requests for a token; it is never sent and never logged

  void Fields(engine::FieldVisitor& fields) override;
  void OnFieldsChanged() override;
};

}  // namespace ZOR
