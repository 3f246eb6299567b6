#pragma once

#include "foundation/ZORDateTime.h"

namespace ZOR {

class ZAVIStorageReader;
class ZAVIStorageWriter;

// Where the device's clock has been while the game ran. Tells later whether it was wrong there.
class ClockHistory {
 public:
  static constexpr double MAX_DAYS = 8.0;  // that a leap takes, or a clock may be ahead

  static void Follow();
  // Since then the clock has been set ahead by more than that, or the player was away for as long. Nobody can tell.
  static bool HasLeapt(engine::DateTime since) { return since < ZORDateTime::Now().AddDays(-MAX_DAYS); }
  // Whether the clock was wrong when it said so: it had leapt there, and has been set back since, by more than a day.
  static bool IsFromWrongLeap(engine::DateTime noted);

  static void SaveMyData(ZAVIStorageWriter& writer);
  static void LoadMyData(ZAVIStorageReader& reader);
};

}  // namespace ZOR
