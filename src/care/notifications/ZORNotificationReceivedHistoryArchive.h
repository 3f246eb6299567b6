#pragma once

#include <cstdint>
#include <vector>

#include "care/notifications/ZORNotification.h"
#include "foundation/ZAVISaveable.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// Remembers the notifications that were scheduled, so that the next start can report which of them the player has
// probably seen.
// This game doesn't use the class.
class ZORNotificationReceivedHistoryArchive final : public virtual ZAVISaveable {
 public:
  void OnDidScheduleLocalNotifications(const std::vector<ZORNotification>& notifications);
  // Adds the latest notifications that were due between the last session and this one.
  void AddOnStartParameters(ZOREventParameters& parameters) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  struct SentData {
    int64_t binaryTime = 0;
    int32_t requestCode = 0;
    void Fields(engine::FieldVisitor& fields);
  };
  struct HistoryData {
    std::vector<SentData> scheduled;
    void Fields(engine::FieldVisitor& fields);
  };

  HistoryData sessionSchedule;
  HistoryData lastSessionSchedule;
};

}  // namespace ZOR
