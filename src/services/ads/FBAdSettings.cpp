#include "services/ads/FBAdSettings.h"

#include "engine/device/Java.h"

namespace ZOR {

namespace {

const engine::JavaClass& Settings() {
  static const engine::JavaClass settings("com.kestrine.advertising.NetworkAdSettings");
  return settings;
}

}  // namespace

void FBAdSettings::SetDataProcessingOptions(const std::vector<std::string>& options) {
  Settings().Call("setDataProcessingOptions", options);
}

void FBAdSettings::SetDataProcessingOptions(const std::vector<std::string>& options, int32_t country, int32_t state) {
  Settings().Call("setDataProcessingOptions", options, country, state);
}

}  // namespace ZOR
