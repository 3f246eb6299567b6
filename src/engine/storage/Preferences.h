#pragma once

#include <cstdint>
#include <string>
#include <system_error>

namespace engine {

// Small settings that outlive the saved game: texts and numbers by key. They are kept in memory and written on request,
// and when the app goes to the background or ends. A value of another type than asked for counts as absent.
class Preferences {
 public:
  static bool HasKey(const std::string& key);
  static std::string GetString(const std::string& key, const std::string& otherwise = "");
  static int32_t GetInt(const std::string& key, int32_t otherwise = 0);
  static float GetFloat(const std::string& key, float otherwise = 0.0f);

  static void SetString(const std::string& key, const std::string& value);
  static void SetInt(const std::string& key, int32_t value);
  static void SetFloat(const std::string& key, float value);

  static void DeleteKey(const std::string& key);
  static void DeleteAll();

  // Writes the changes to the disk, and returns the error if that fails. The changes then stay in memory, and the next
  // call tries again.
  static std::error_code Save();
};

}  // namespace engine
