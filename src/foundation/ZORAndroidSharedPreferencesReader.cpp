#include "foundation/ZORAndroidSharedPreferencesReader.h"

#include "foundation/ZORUtil.h"

namespace ZOR {

engine::JavaObject ZORAndroidSharedPreferencesReader::Preferences() const {
  return ZORUtil::GetAndroidSharedPreferences(_sharedPrefsName);
}

bool ZORAndroidSharedPreferencesReader::Contains(const std::string& argKey) const {
  return Preferences().Call<bool>("contains", argKey);
}

std::string ZORAndroidSharedPreferencesReader::GetStringSanitized(const std::string& argKey,
                                                                  const std::string& argDefault) const {
  return ZORUtil::GetAndroidSharedPreferencesStringSanitized(_sharedPrefsName, argKey, argDefault);
}

}  // namespace ZOR
