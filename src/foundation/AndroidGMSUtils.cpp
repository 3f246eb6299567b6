#include "foundation/AndroidGMSUtils.h"

#include <optional>
#include <string>

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/device/Java.h"

namespace ZOR {

namespace {

engine::PerGame<std::optional<bool>> isAvailable;

std::string Describe(int32_t status) {
  switch (status) {
    case 1:
      return "SERVICE_MISSING (Google Play Services is not installed)";
    case 2:
      return "SERVICE_VERSION_UPDATE_REQUIRED (Google Play Services is out of date)";
    case 3:
      return "SERVICE_DISABLED (Google Play Services is disabled)";
    case 9:
      return "SERVICE_INVALID (The version of Google Play Services on this device is not authentic)";
    default:
      return engine::Format("UNKNOWN_ERROR (Status Code: {0})", status);
  }
}

bool Ask() {
  try {
    const int32_t status = engine::JavaClass("com.google.android.gms.common.GoogleApiAvailability")
                               .Call<engine::JavaObject>("getInstance")
                               .Call<int32_t>("isGooglePlayServicesAvailable", engine::CurrentActivity());
    if (status == 0) return true;
    engine::LogError("[AndroidGMSUtils] GMS Unavailable: " + Describe(status));
  } catch (const std::exception& error) {
    engine::LogError(std::string("[AndroidGMSUtils] Failed to verify GMS availability: ") + error.what());
  }
  return false;
}

}  // namespace

bool AndroidGMSUtils::IsAvailable() {
  if (!*isAvailable) *isAvailable = Ask();
  return **isAvailable;
}

void AndroidGMSUtils::InvalidateCache() {
  *isAvailable = std::nullopt;
}

}  // namespace ZOR
