#include "quarrow/QuarrowUserSettings.h"

#include <utility>

namespace ZOR {

namespace {

using Settings = QuarrowUserSettings;

// The settings, each under the key with which it is saved.
constexpr std::pair<const char*, bool Settings::*> SWITCHES[] = {
    {"HardModeEnabled", &Settings::hardModeEnabled},
    {"goalsHeaderCollapsed", &Settings::goalsHeaderCollapsed},
    {"statisticsNormalModeHeaderCollapsed", &Settings::statisticsNormalModeHeaderCollapsed},
    {"statisticsHardModeHeaderCollapsed", &Settings::statisticsHardModeHeaderCollapsed},
    {"statisticsLevelingHeaderCollapsed", &Settings::statisticsLevelingHeaderCollapsed},
    {"settings_showwinpercentages", &Settings::showWinPercentages},
    {"settings_showGapGuides", &Settings::showGapGuides},
};

}  // namespace

void QuarrowUserSettings::SaveMyData(ZAVIStorageWriter& argWriter) {
  ZORUserSettings::SaveMyData(argWriter);
  for (const auto& [key, setting] : SWITCHES) argWriter.SetBool(key, this->*setting);
}

void QuarrowUserSettings::LoadMyData(ZAVIStorageReader& argReader) {
  ZORUserSettings::LoadMyData(argReader);
  const Settings defaults;
  for (const auto& [key, setting] : SWITCHES) this->*setting = argReader.GetBool(key, defaults.*setting);
}

}  // namespace ZOR
