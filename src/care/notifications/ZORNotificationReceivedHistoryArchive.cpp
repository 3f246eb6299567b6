#include "care/notifications/ZORNotificationReceivedHistoryArchive.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/scene/RecordJson.h"
#include "foundation/ZORDateTime.h"

namespace ZOR {

namespace {

constexpr const char* KEY_SESSION_SCHEDULE = "SESSION_SCHEDULE";
constexpr size_t MAX_RECORDED_NOTIFICATIONS = 5;

}  // namespace

void ZORNotificationReceivedHistoryArchive::OnDidScheduleLocalNotifications(
    const std::vector<ZORNotification>& notifications) {
  sessionSchedule.scheduled.clear();
  for (const ZORNotification& notification : notifications) {
    sessionSchedule.scheduled.push_back({notification.fireDate.ToBinary(), notification.requestCode});
  }
}

void ZORNotificationReceivedHistoryArchive::AddOnStartParameters(ZOREventParameters& parameters) const {
  std::vector<std::pair<engine::DateTime, int32_t>> received;
  for (const SentData& sent : lastSessionSchedule.scheduled) {
    engine::DateTime date;
    if (engine::DateTime::FromBinary(sent.binaryTime, date) && date <= ZORDateTime::Now()) {
      received.push_back({date, sent.requestCode});
    }
  }
  std::stable_sort(received.begin(), received.end(),
                   [](const auto& one, const auto& other) { return one.first > other.first; });
  if (received.size() > MAX_RECORDED_NOTIFICATIONS) received.resize(MAX_RECORDED_NOTIFICATIONS);
  std::string text;
  for (const auto& [date, code] : received) {
    text += engine::Format("{0}: {1:yyyy-MM-dd HH:mm:ss zz},", code, date);
  }
  if (!text.empty()) parameters["notification_received"] = text;
}

void ZORNotificationReceivedHistoryArchive::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetString(KEY_SESSION_SCHEDULE, engine::RecordToJson(sessionSchedule).ToText());
}

void ZORNotificationReceivedHistoryArchive::LoadMyData(ZAVIStorageReader& reader) {
  sessionSchedule = {};
  engine::Json json;
  if (engine::Json::Parse(reader.GetString(KEY_SESSION_SCHEDULE, ""), json)) {
    engine::RecordFromJson(json, sessionSchedule);
  }
  lastSessionSchedule = sessionSchedule;
}

void ZORNotificationReceivedHistoryArchive::SentData::Fields(engine::FieldVisitor& fields) {
  fields("binaryTime", binaryTime);
  fields("requestCode", requestCode);
}

void ZORNotificationReceivedHistoryArchive::HistoryData::Fields(engine::FieldVisitor& fields) {
  fields("scheduled", scheduled);
}

}  // namespace ZOR
