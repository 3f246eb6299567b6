#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORPlatformStrings;

// The number by which the maker's game services identify the player. Each nickname has its own number.
class ZORPlayerIDManager : public ZORSingletonManagerBehaviour<ZORPlayerIDManager> {
 public:
  bool playerIDSet() const { return _playerID.has_value(); }
  int32_t playerID() const { return _playerID.value_or(0); }
  // Calls back with whether the player has an id now.
  virtual void GetPlayerIDForUsername(const std::string& argUserName, engine::Callback<bool> argOnFetched);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::optional<int32_t> _playerID;

 private:
  // Set in the scene.
  engine::Ref<ZORPlatformStrings> baseURL;
  engine::Ref<ZORPlatformStrings> playerIDRequestURL;
  std::string hashSalt;
};

}  // namespace ZOR
