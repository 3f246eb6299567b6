#include "quarrow/QuarrowUserSettings.h"

namespace ZOR {

namespace {

using Settings = QuarrowUserSettings;

struct Switch {
  const char* key;
  bool Settings::*value;
  bool standard;
};
constexpr Switch SWITCHES[] = {
    {"goalsHeaderCollapsed", &Settings::goalsHeaderCollapsed, false},
    {"statisticsNormalModeHeaderCollapsed", &Settings::statisticsNormalModeHeaderCollapsed, false},
    {"statisticsHardModeHeaderCollapsed", &Settings::statisticsHardModeHeaderCollapsed, false},
    {"statisticsLevelingHeaderCollapsed", &Settings::statisticsLevelingHeaderCollapsed, false},
    {"settings_showwinpercentages", &Settings::showWinPercentages, true},
    {"settings_showGapGuides", &Settings::showGapGuides, true},
};
constexpr const char* HARD_MODE_ENABLED_KEY = "HardModeEnabled";

}  // namespace

void QuarrowUserSettings::SaveMyData(ZAVIStorageWriter& argWriter) {
  ZORUserSettings::SaveMyData(argWriter);
  argWriter.SetBool(HARD_MODE_ENABLED_KEY, hardModeEnabled);
  for (const Switch& one : SWITCHES) argWriter.SetBool(one.key, this->*one.value);
}

void QuarrowUserSettings::LoadMyData(ZAVIStorageReader& argReader) {
  ZORUserSettings::LoadMyData(argReader);
  hardModeEnabled = argReader.GetBool(HARD_MODE_ENABLED_KEY, hardModeEnabled);
  for (const Switch& one : SWITCHES) this->*one.value = argReader.GetBool(one.key, one.standard);
}

}  // namespace ZOR
