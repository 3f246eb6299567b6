#include "services/network/TreasureDataManager.h"

#include "engine/core/Clock.h"
#include "engine/core/Encoding.h"
#include "engine/storage/Preferences.h"
#include "foundation/ZORDateTime.h"
#include "services/network/KSESManager.h"

namespace ZOR {

namespace {

constexpr const char* TREASURE_DATA_FIRST_SESSION_DATE_KEY = "treasureDataFirstSessionDate";
constexpr float START_FLUSH_INTERVAL = 3.0f;
constexpr float EVENT_FLUSH_INTERVAL = 15.0f;

const char* SourceOf(bool isPipelineOn, bool isServiceOn) {
  if (isPipelineOn) return isServiceOn ? "BOTH_TD_KSES_ON" : "TD";
  return isServiceOn ? "KSES" : "BOTH_TD_KSES_OFF";
}

}  // namespace

ENGINE_COMPONENT(TreasureDataManager)

void TreasureDataManager::Initialize(engine::Callback<ZORTypedEventParameters&> populator) {
  dataPopulator = std::move(populator);
  _isInitialized = true;
  if (_firstSessionDate == engine::DateTime()) _firstSessionDate = ZORDateTime::Now();
  cachedEvents.SendAll([this](ZORTypedEventParameters& event) { LogEvent(event); });
  SendQueuedEvents();
  eventFlushTimer = START_FLUSH_INTERVAL;
}

void TreasureDataManager::LogEvent(ZORTypedEventParameters& eventParams) {
  const auto service = KSESManager::instance();
  eventParams["kses_session_event"] = eventParams["td_session_event"];
  eventParams["td_kses_sync_id"] = engine::NewGuid();
  eventParams["DataSource_Name"] = SourceOf(tdAnalyticsTrafficEnabledForSession, service->AnalyticsCurrentlyEnabled());
  if (!_isInitialized) return cachedEvents.Add(eventParams);

  dataPopulator(eventParams);
  std::vector<engine::Json::Member> members;
  members.reserve(eventParams.size());
  for (const auto& [key, value] : eventParams) {
    if (!value.isNull()) members.emplace_back(key, value);
  }
  service->AddEvent(engine::Json::Object(std::move(members)));
}

void TreasureDataManager::SendQueuedEvents() {
  KSESManager::instance()->UploadEvents();
  eventFlushTimer = EVENT_FLUSH_INTERVAL;
}

void TreasureDataManager::OnFrame() {
  if (eventFlushTimer <= 0.0f) return;
  eventFlushTimer -= engine::Clock::deltaTime();
  if (eventFlushTimer <= 0.0f) SendQueuedEvents();
}

void TreasureDataManager::SaveData() {
  const std::string date = std::to_string(_firstSessionDate.ticks());
  if (engine::Preferences::GetString(TREASURE_DATA_FIRST_SESSION_DATE_KEY) == date) return;
  engine::Preferences::SetString(TREASURE_DATA_FIRST_SESSION_DATE_KEY, date);
  engine::Preferences::Save();  // otherwise a game that is killed in its first run would save a later date
}

void TreasureDataManager::LoadData() {
  int64_t ticks = 0;
  if (engine::ParseWhole(engine::Preferences::GetString(TREASURE_DATA_FIRST_SESSION_DATE_KEY), ticks)) {
    _firstSessionDate = engine::DateTime::FromTicks(ticks);
  }
}

}  // namespace ZOR
