#pragma once

#include "app/ZORUserSettings.h"

namespace ZOR {

// The options that only this game has. They stay on the device.
class QuarrowUserSettings : public ZORUserSettings {
 public:
  bool hardModeEnabled = false;  // new deals have their Aces anywhere
  bool showWinPercentages = false;
  bool showGapGuides = false;  // gaps show which card fits them

  // Which sections of the settings menu and of the statistics are folded up.
  bool goalsHeaderCollapsed = false;
  bool statisticsNormalModeHeaderCollapsed = false;
  bool statisticsHardModeHeaderCollapsed = false;
  bool statisticsLevelingHeaderCollapsed = false;

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
};

}  // namespace ZOR
