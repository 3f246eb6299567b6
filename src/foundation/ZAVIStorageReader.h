#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/DateTime.h"

namespace ZOR {

class ZAVISaveable;

// Saved values by key. An absent key gives the default; so does one that holds another type, which is logged, because
// nothing is converted: what SetInt wrote is read with GetInt.
//
// The store keeps no lists. A list is a count under one key and an entry each under keys or prefixes of the component's
// own; short ones are single texts (see ZORUtil).
class ZAVIStorageReader {
 public:
  virtual ~ZAVIStorageReader() = default;

  virtual bool GetBool(std::string_view key, bool defaultValue) = 0;
  virtual float GetFloat(std::string_view key, float defaultValue) = 0;
  virtual int32_t GetInt(std::string_view key, int32_t defaultValue) = 0;
  virtual uint32_t GetUInt(std::string_view key, uint32_t defaultValue) = 0;
  virtual int64_t GetLong(std::string_view key, int64_t defaultValue) = 0;
  virtual uint64_t GetULong(std::string_view key, uint64_t defaultValue) = 0;
  virtual std::string GetString(std::string_view key, std::string_view defaultValue) = 0;
  virtual engine::DateTime GetDateTime(std::string_view key, engine::DateTime defaultValue) = 0;
  virtual bool HasKey(std::string_view key) = 0;

  // Lets an object read its values from keys that begin with the prefix. Nested prefixes add up, the outermost first.
  virtual void LoadMyDataWithPrefix(ZAVISaveable& argSaveable, std::string_view argPrefix) = 0;
  virtual void AddKeyPrefix(std::string_view argPrefix) = 0;
  virtual void RemoveKeyPrefix(std::string_view argPrefix) = 0;
};

}  // namespace ZOR
