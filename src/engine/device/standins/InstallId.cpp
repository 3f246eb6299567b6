/*
 * Keeps a random id for each name in the preferences, under a key such as "InstallId.Player".
 */
#include "engine/device/standins/InstallId.h"

#include "engine/core/Encoding.h"
#include "engine/storage/Preferences.h"

namespace engine {

std::string InstallId(const std::string& name) {
  const std::string key = "InstallId." + name;
  if (!Preferences::HasKey(key)) Preferences::SetString(key, NewGuid());
  return Preferences::GetString(key);
}

}  // namespace engine
