#pragma once

#include "app/ZORUserSettings.h"

namespace ZOR {

// The settings that only this game has. They aren't shared with other devices.
class QuarrowUserSettings : public ZORUserSettings {
 public:
  bool hardModeEnabled = false;  // in hard mode, Aces can start anywhere on the board
  bool showWinPercentages = true;
  bool showGapGuides = true;  // gaps show which card fits them

  // True if the player has hidden the rows of a menu's section.
  bool goalsHeaderCollapsed = false;
  bool statisticsNormalModeHeaderCollapsed = false;
  bool statisticsHardModeHeaderCollapsed = false;
  bool statisticsLevelingHeaderCollapsed = false;

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
};

}  // namespace ZOR
