#pragma once

#include <cstdint>
#include <string_view>

#include "engine/core/DateTime.h"

namespace ZOR {

class ZAVISaveable;

// Saves values by key. Each save starts with an empty store, so a value that no component writes again is gone.
class ZAVIStorageWriter {
 public:
  virtual ~ZAVIStorageWriter() = default;

  virtual void SetBool(std::string_view key, bool value) = 0;
  virtual void SetFloat(std::string_view key, float value) = 0;
  virtual void SetInt(std::string_view key, int32_t value) = 0;
  virtual void SetUInt(std::string_view key, uint32_t value) = 0;
  virtual void SetLong(std::string_view key, int64_t value) = 0;
  virtual void SetULong(std::string_view key, uint64_t value) = 0;
  virtual void SetString(std::string_view key, std::string_view value) = 0;
  virtual void SetDateTime(std::string_view key, engine::DateTime value) = 0;
  // Saves the date and time that the device's clock shows. They stay the same in every time zone. SetDateTime saves a
  // moment instead, which can be on another day in another time zone.
  void SetWallTime(std::string_view key, engine::DateTime value) {
    SetDateTime(key, value.WithKind(engine::DateTime::Kind::Unspecified));
  }

  // Lets an object write its values under keys that begin with the prefix. Nested prefixes add up, the outermost first.
  virtual void SaveMyDataWithPrefix(ZAVISaveable& argSaveable, std::string_view argPrefix) = 0;
  virtual void AddKeyPrefix(std::string_view argPrefix) = 0;
  virtual void RemoveKeyPrefix(std::string_view argPrefix) = 0;
};

}  // namespace ZOR
