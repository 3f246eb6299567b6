#pragma once

#include <cstdint>
#include <vector>

#include "care/notifications/ZORNotification.h"
#include "foundation/ZAVISaveable.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// Remembers what a session has scheduled, so that the next one can report what the player should have seen meanwhile.
// Only games that want that report keep it.
class ZORNotificationReceivedHistoryArchive final : public virtual ZAVISaveable {
 public:
  void OnDidScheduleLocalNotifications(const std::vector<ZORNotification>& notifications);
  // Adds the latest notifications of the last session that are due by now.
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
