#pragma once

#include <cstdint>
#include <string>

#include "engine/device/Java.h"

namespace ZOR {

// Reads the preferences that an earlier native version of the app saved on the phone, so that this version can take
// them over. A value of another type throws engine::JavaError.
class ZORAndroidSharedPreferencesReader {
 public:
  explicit ZORAndroidSharedPreferencesReader(std::string argSharedPrefsName)
      : _sharedPrefsName(std::move(argSharedPrefsName)) {}

  bool Contains(const std::string& argKey) const;
  bool GetBool(const std::string& argKey, bool argDefault) const { return Get("getBoolean", argKey, argDefault); }
  float GetFloat(const std::string& argKey, float argDefault) const { return Get("getFloat", argKey, argDefault); }
  int32_t GetInt(const std::string& argKey, int32_t argDefault) const { return Get("getInt", argKey, argDefault); }
  int64_t GetLong(const std::string& argKey, int64_t argDefault) const { return Get("getLong", argKey, argDefault); }
  std::string GetString(const std::string& argKey, const std::string& argDefault) const {
    return Get("getString", argKey, argDefault);
  }
  // Reads a text with any characters. The phone's plug-in encodes the text, so that no character is changed on the way.
  std::string GetStringSanitized(const std::string& argKey, const std::string& argDefault) const;

 private:
  template <class T>
  T Get(const char* operation, const std::string& key, const T& defaultValue) const {
    return Preferences().Call<T>(operation, key, defaultValue);
  }
  engine::JavaObject Preferences() const;

  std::string _sharedPrefsName;
};

}  // namespace ZOR
