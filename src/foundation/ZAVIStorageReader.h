#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/DateTime.h"

namespace ZOR {

class ZAVISaveable;

// Reads saved values by key. Read each value with the type with which it was saved: GetInt reads what SetInt has saved.
// An absent key gives the default. A value of another type also gives the default, and is logged.
//
// There are no lists in the store. Save a short list as a single text (see ZORUtil), and a long one as a count and an
// entry for each element.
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
