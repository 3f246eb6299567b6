#include "events/core/ZOREventManagerBase.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORDealBase.h"
#include "engine/core/LimitedSum.h"
#include "engine/core/Text.h"
#include "events/core/ZOREventsHubController.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsRewardCollectionReward.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Event = ZOREventManagerBase::Event;

constexpr const char* HAS_SHOWN_CLOUD_SAVE_POPUP_KEY = "HasShownCloudSavePopup";

// No event ends while a win is still being celebrated, since the win must count first.
bool IsWinPending() {
  const auto logic = ZORGameLogic::instance();
  return logic && logic->IsWinPending();
}

}  // namespace

const ZOREventManagerBase::Slot ZOREventManagerBase::SLOTS[] = {
    {"NumUpcoming", "Upcoming_0", &SavedEvents::upcoming},
    {"NumActive", "Active_0", &SavedEvents::active},
    {"NumExpired", "Expired_0", &SavedEvents::expired},
};

void ZOREventManagerBase::OnWake() {
  engine::Component::OnWake();
  eventsTypePrefix = EVENTS_TYPE_PREFIX();
  _eventArchiveCollection = CreateArchiveCollection();
  _eventPopupSuppression.SetKeyPrefix(eventsTypePrefix);
}

std::shared_ptr<ZOREventArchiveCollection> ZOREventManagerBase::CreateArchiveCollection() const {
  return engine::Make<ZOREventArchiveCollection>(
      eventsTypePrefix, ZOREventArchiveCollection::CreateStatus(this, [this] { return CreateRewardsStatus(); }));
}

void ZOREventManagerBase::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("eventDefinitionCollection", eventDefinitionCollection);
  fields("rewardTemplate", rewardTemplate);
}

// --- Definitions ---

engine::Ref<ZOREventDefinitionSO> ZOREventManagerBase::GetEventDefinitionById(int32_t argId) const {
  if (!eventDefinitionCollection) return nullptr;  // the game starts even if the file of definitions can't be read
  const auto& all = eventDefinitionCollection->GetEventDefinitions();
  const auto found =
      std::find_if(all.begin(), all.end(), [argId](const auto& one) { return one->definitionId() == argId; });
  return found == all.end() ? nullptr : *found;
}

engine::DateTime ZOREventManagerBase::GetFirstDefinitionDateTime() const {
  engine::DateTime date;
  const bool isDate =
      eventDefinitionCollection && !eventDefinitionCollection->GetEventDefinitions().empty() &&
      engine::DateTime::Parse(std::to_string(eventDefinitionCollection->GetEventDefinitions().front()->definitionId()),
                              "yyyyMMdd", date);
  return isDate ? date : ZOREventManagerBase::dateFeatureIntroduced();
}

// A definition that was made for this week of this year comes before the definition that returns in this week each
// year.
engine::Ref<ZOREventDefinitionSO> ZOREventManagerBase::GetEventDefinitionByDate(engine::DateTime start,
                                                                                Purpose purpose) const {
  if (!eventDefinitionCollection) return nullptr;
  const engine::DateTime sunday = _schedule.GetSundayOf(start);
  const auto isWanted = [purpose](const engine::Ref<ZOREventDefinitionSO>& one) {
    return one && (purpose == Purpose::Badge || !one->badgeCollectionOnly());
  };
  const auto ofThisYear = GetEventDefinitionById(ZOREventSchedule::GetIdOfSunday(sunday));
  if (isWanted(ofThisYear)) return ofThisYear;
  const auto& all = eventDefinitionCollection->GetEventDefinitions();
  const auto week = static_cast<size_t>(ZOREventSchedule::GetWeekIndexForDate(sunday));
  return week <= all.size() && isWanted(all[week - 1]) ? all[week - 1] : nullptr;
}

// --- From one event to the next ---

void ZOREventManagerBase::DoFirstUpdate() {
  UpdateFeatureAvailability();
  if (isFeatureEnabled && !IsWinPending()) CheckEventsStatus();
}

bool ZOREventManagerBase::HasUserStartedActiveEvent() const {
  return _activeEvent && _activeEvent->IsEventInProgress() && _activeEvent->HasEventBeenAttempted();
}

void ZOREventManagerBase::UpdateFeatureAvailability() {
  isFeatureEnabled = ShouldEnableFeature();
  if (isFeatureEnabled) return;
  if (const Event last = std::exchange(_activeEvent, nullptr)) HandleEventExpired(last);
  _upcomingEvent = _expiredEvent = nullptr;
}

void ZOREventManagerBase::DoUpdate(ZORTimeVals argTimeVals) {
  if (!IsFeatureEnabled()) return;
  timeSinceCheck += argTimeVals.deltaRealTime();
  // Events are checked once a second. But an event whose time is up ends at once, so that nobody goes on playing it.
  const bool isOver = _activeEvent && _activeEvent->IsEventExpired();
  if (timeSinceCheck <= UPDATE_INTERVAL && !isOver) return;
  if (IsWinPending()) return;
  timeSinceCheck = 0.0f;
  CheckEventsStatus();
}

// latestDateTimeEver is the latest time that the clock has ever shown, so no event comes a second time when the clock
// is set back. A time far in the future is dropped, since no event would begin until then.
void ZOREventManagerBase::UpdateLatestDateTimeEver() {
  const engine::DateTime before = latestDateTimeEver;
  latestDateTimeEver = std::max(ZORDateTime::UnlessFarAhead(before), ZORDateTime::UtcNow());
  if (latestDateTimeEver >= before) return;
  _upcomingEvent = _expiredEvent = nullptr;
  if (_activeEvent && _activeEvent->IsEventUpcoming()) HandleEventExpired(std::exchange(_activeEvent, nullptr));
}

void ZOREventManagerBase::CheckEventsStatus() {
  if (ZORDateTime::Now() < dateFeatureIntroduced()) return;  // the device's clock isn't set, as after an empty battery
  // Must come first: after a night in the background the latest time is still yesterday's, and would begin an event
  // that is already over.
  UpdateLatestDateTimeEver();
  DropWhatIsInvalid();
  CheckForExpiredEvents();
  CheckForActiveEvents();
  CheckForUpcomingEvents();
}

void ZOREventManagerBase::DropWhatIsInvalid() {
  for (Event* event : {&_upcomingEvent, &_activeEvent, &_expiredEvent}) {
    if (*event && !(*event)->IsValid()) *event = nullptr;
  }
}

void ZOREventManagerBase::CheckForExpiredEvents() {
  if (!_activeEvent || !_activeEvent->IsEventExpired()) return;
  _expiredEvent = std::exchange(_activeEvent, nullptr);
  HandleEventExpired(_expiredEvent);
}

// Begins the upcoming event when its time has come. If there is none, begins this week's event late: the game may not
// have been running when the event started.
void ZOREventManagerBase::CheckForActiveEvents() {
  if (_activeEvent) return;
  if (_upcomingEvent && _upcomingEvent->IsEventInProgress()) {
    _activeEvent = std::exchange(_upcomingEvent, nullptr);
  } else {
    const auto period = _schedule.GetLatestPeriod(GetLatestDateTimeEver());
    const bool wasOn = _expiredEvent && _expiredEvent->GetEventStartTime() == period.start;
    if (wasOn || GetLatestDateTimeEver() <= period.start || GetLatestDateTimeEver() >= period.end) return;
    _activeEvent = MakeEvent(period);
  }
  if (_activeEvent) HandleEventStarted(_activeEvent);
}

void ZOREventManagerBase::CheckForUpcomingEvents() {
  if (_upcomingEvent && !_upcomingEvent->IsEventUpcoming()) _upcomingEvent = nullptr;
  if (_upcomingEvent) return;
  _upcomingEvent = MakeEvent(_schedule.GetNextPeriod(GetLatestDateTimeEver()));
  if (_upcomingEvent) HandleEventQueued(_upcomingEvent);
}

Event ZOREventManagerBase::MakeEvent(const ZOREventSchedule::Period& period, Purpose purpose) const {
  const auto definition = GetEventDefinitionByDate(period.start, purpose);
  if (!definition) return nullptr;
  const Event event = CreateEventInstance(definition);
  event->SetRewardsStatus(CreateRewardsStatus());
  event->SetEventTimes(period.start, period.end);
  return event;
}

void ZOREventManagerBase::HandleEventQueued(const Event& event) {
  onEventUpcoming.Trigger(event);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->HandleEventsHubEventsUpdated();
}

void ZOREventManagerBase::HandleEventStarted(const Event& event) {
  onEventStarted.Trigger(event);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->HandleEventsHubEventsUpdated();
}

void ZOREventManagerBase::HandleEventExpired(const Event& event) {
  RecordEventArchive(*event);  // first, since the player may look at the event's badges right away
  if (!IsLeadingOn()) LeaveExpiredEvent(event);
  if (!event->HasUserShownSignOfDisengagement() && event->HasEventBeenAttempted() && !event->HasMadeProgressInEvent()) {
    event->MarkHasShownSignOfDisengagement();
    _eventPopupSuppression.IncrementEventIgnoredCounter();
  }
  onEventExpired.Trigger(event);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->HandleEventsHubEventsUpdated();
}

bool ZOREventManagerBase::IsLeadingOn() const {
  const auto logic = ZORGameLogic::instance();
  return logic && logic->IsDoingWinningSequence();
}

// Closes the screens of an event that has ended, and tells the player. A player who is busy elsewhere is told at the
// next start.
void ZOREventManagerBase::LeaveExpiredEvent(const Event& event) {
  const bool wasInEvent = CloseExpiredEvent(event);
  if (!ZORGameManagerBase::instance()->isInitialized() || ZAVUIManager::instance()->IsViewDisplayed() ||
      ZORGameLogic::instance()->IsGameBeingReplayed()) {
    return;
  }
  const bool isTold = wasInEvent ? TellOfEndedEvent() : AttemptToShowEventExpiredPrompt();
  if (wasInEvent && !isTold) ShowPlayMenuBetweenDeals();
}

void ZOREventManagerBase::HandleEventCompleted() {
  if (const auto hub = Available<ZOREventsHubManager>()) hub->UpdatePlayfieldButton();
}

bool ZOREventManagerBase::HandleExpiredEventResultScreen() {
  if (!ZAVUIManager::instance()->IsResultsUIShowing()) return false;
  ZORGameLogic::instance()->OnEndGameFlowFinished();
  return true;
}

void ZOREventManagerBase::RecordEventArchive(const ZOREventInstance& event) {
  _eventArchiveCollection->AddOrUpdateEventArchive(engine::Make<ZOREventArchive>(event));
}

bool ZOREventManagerBase::RestorePastEvents(const engine::Dictionary<std::string, std::string>& argParameters,
                                            std::string_view key,
                                            const std::function<void(ZOREventInstance&)>& complete) {
  const std::string* wanted = argParameters.Find(std::string(key));
  if (!wanted) return false;
  int32_t weeks = 0;
  if (!engine::ParseWhole(*wanted, weeks)) {
    ZORLogger::LogError("Skipping Reward Collection Restore: Number of weeks to restore is not an integer");
    return false;
  }
  if (weeks <= 0) {
    ZORLogger::LogErrorFormat(
        "Skipping Reward Collection Restore: Number of reward collection weeks to restore is out of range. Restore "
        "weeks = {0}.",
        weeks);
    return false;
  }
  RestoreEventWeeks(weeks, 0, complete);
  return true;
}

void ZOREventManagerBase::RestoreEventWeeks(int32_t weeks, int32_t weeksOffset,
                                            const std::function<void(ZOREventInstance&)>& complete) {
  const ZOREventSchedule::Period latest = _schedule.GetLatestPeriod(GetLatestDateTimeEver());
  const int32_t first = weeksOffset + (latest.end > GetLatestDateTimeEver() ? 1 : 0);
  for (int32_t week = 0; week < weeks; week++) {
    const int32_t days = -7 * (first + week);
    const ZOREventSchedule::Period period{latest.start.AddDays(days), latest.end.AddDays(days)};
    if (period.start < dateFeatureIntroduced()) return RestoreWeeksBeforeFeature(weeks - week, weeksOffset + week);
    const Event event = MakeEvent(period, Purpose::Badge);
    if (!event) return;
    complete(*event);
    RecordEventArchive(*event);
  }
}

// The active event may be archived already, if the player has another device in a time zone further east. So this event
// is left out.
ZOREventArchiveCollection::Archives ZOREventManagerBase::GetPastEvents() const {
  ZOREventArchiveCollection::Archives past = _eventArchiveCollection->GetEventArchives();
  if (_activeEvent) std::erase_if(past, [this](const auto& archive) { return archive->IsSameEvent(*_activeEvent); });
  return past;
}

int32_t ZOREventManagerBase::SumPastEvents(const std::function<int32_t(const ZOREventArchive&)>& count) const {
  int32_t sum = 0;
  for (const auto& archive : GetPastEvents()) sum = engine::LimitedSum(sum, count(*archive));
  return sum;
}

int32_t ZOREventManagerBase::GetNumRewardsEarned() const {
  return SumPastEvents([](const ZOREventArchive& event) { return event.rewardsStatus->IsRewardEarned() ? 1 : 0; }) +
         (_activeEvent && _activeEvent->rewardsStatus()->IsRewardEarned() ? 1 : 0);
}

std::string ZOREventManagerBase::GetEventPopupSetting() const {
  if (!ZORGameManagerBase::instance()->baseSettings().eventsEnabled) return "Null";
  return _eventPopupSuppression.DoNotShowEventPromptsChecked() ? "Off" : "On";
}

void ZOREventManagerBase::AddRewardCollectionData(std::vector<ZOREventsRewardCollectionData>& rewards) const {
  if (_activeEvent) {
    rewards.push_back({_activeEvent->eventDefinition(), _activeEvent->rewardsStatus(),
                       _activeEvent->GetEventStartTime(), _activeEvent->GetEventEndTime(), rewardTemplate});
  }
  for (const auto& archive : GetPastEvents()) {
    const auto definition = GetEventDefinitionById(archive->eventDefinitionId);
    if (!definition) continue;
    rewards.push_back({definition, archive->rewardsStatus, archive->startTime, archive->endTime, rewardTemplate});
  }
}

// --- Deals and screens ---

bool ZOREventManagerBase::IsEventDeal(const ZORDealBase& argDeal) const {
  return argDeal.type() != ZORDealBaseType::Invalid && argDeal.type() == GetEventDealType();
}

bool ZOREventManagerBase::IsPlayingEventDeal() const {
  const auto deal = ZORGameLogic::instance()->currDealBase();
  return deal && IsEventDeal(*deal);
}

void ZOREventManagerBase::ShowEventViewOrHub(const std::string& argEntryPoint) {
  const auto hub = Available<ZOREventsHubManager>();
  ZAVUIManager::instance()->DismissPlayMenu();
  if (IsEventInProgress()) {
    if (hub) hub->DismissEventsHub(false);
    ShowEventView(argEntryPoint);
  } else if (hub && !hub->IsEventsHubDisplayed()) {
    hub->ShowEventsHub();
  }
}

LinkStatus ZOREventManagerBase::AttemptHandleLink(PendingLink& pendingLink, HandlingContext) {
  if (!IsFeatureEnabled() || IsEventViewDisplayed()) return LinkStatus::Cancel;
  const auto ui = ZAVUIManager::instance();
  const LinkStatus status = ui->CanDeepLinkToView();
  if (status != LinkStatus::Handle) return status;
  const auto topmost = ui->GetTopmostUI();
  const bool isInTheWay = topmost && !topmost.As<ZORPlayMenuController>() && !topmost.As<ZOREventsHubController>();
  if (isInTheWay) return LinkStatus::Wait;
  HandleLink(pendingLink);
  return LinkStatus::Handle;
}

// --- Saving ---

void ZOREventManagerBase::SaveEvents(ZAVIStorageWriter& writer) const {
  const SavedEvents events{_upcomingEvent, _activeEvent, _expiredEvent, {}};
  for (const Slot& slot : SLOTS) {
    const Event& event = events.*slot.event;
    writer.SetInt(eventsTypePrefix + slot.countKey, event ? 1 : 0);
    if (event) writer.SaveMyDataWithPrefix(*event, eventsTypePrefix + slot.prefix);
  }
  _eventArchiveCollection->SaveMyData(writer);
}

ZOREventManagerBase::SavedEvents ZOREventManagerBase::ReadEvents(ZAVIStorageReader& reader) const {
  SavedEvents events;
  for (const Slot& slot : SLOTS) {
    const bool isThere = reader.GetInt(eventsTypePrefix + slot.countKey, 0) > 0;
    if (isThere) events.*slot.event = LoadEvent(reader, eventsTypePrefix + slot.prefix);
  }
  const auto archives = CreateArchiveCollection();
  archives->LoadMyData(reader);
  events.archives = archives->GetEventArchives();
  return events;
}

void ZOREventManagerBase::SaveMyData(ZAVIStorageWriter& writer) {
  SaveEvents(writer);
  _eventPopupSuppression.SaveMyData(writer);
  writer.SetBool(eventsTypePrefix + HAS_SHOWN_CLOUD_SAVE_POPUP_KEY, hasShownCloudSavePopup);
  writer.SetDateTime(LATEST_DATE_TIME_EVER_KEY(), latestDateTimeEver);
  const std::string enabledKey = FEATURE_ENABLED_KEY();
  if (!enabledKey.empty()) writer.SetBool(enabledKey, isFeatureEnabled);
}

void ZOREventManagerBase::LoadMyData(ZAVIStorageReader& reader) {
  SavedEvents events = ReadEvents(reader);
  _upcomingEvent = std::move(events.upcoming);
  _activeEvent = std::move(events.active);
  _expiredEvent = std::move(events.expired);
  _eventArchiveCollection->SetEventArchives(std::move(events.archives));
  _eventPopupSuppression.LoadMyData(reader);
  hasShownCloudSavePopup = reader.GetBool(eventsTypePrefix + HAS_SHOWN_CLOUD_SAVE_POPUP_KEY, false);
  latestDateTimeEver =
      std::max(reader.GetDateTime(LATEST_DATE_TIME_EVER_KEY(), {}).ToUniversalTime(), ZORDateTime::UtcNow());
  const std::string enabledKey = FEATURE_ENABLED_KEY();
  if (!enabledKey.empty()) isFeatureEnabled = reader.GetBool(enabledKey, true);
}

Event ZOREventManagerBase::LoadEvent(ZAVIStorageReader& reader, const std::string& prefix) const {
  const Event event =
      CreateEventInstance(ZOREventInstance::FindDefinition(this, &ZOREventManagerBase::GetEventDefinitionById));
  event->SetRewardsStatus(CreateRewardsStatus());
  reader.LoadMyDataWithPrefix(*event, prefix);
  return event->IsValid() ? event : nullptr;
}

void ZOREventManagerBase::MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) {
  const SavedEvents events = ReadEvents(newData);
  _eventArchiveCollection->MergeFrom(events.archives);
  _eventPopupSuppression.MergeNewDataFromCloud(newData, previousData);
  for (const Event& cloud : {events.active, events.expired}) {
    if (!cloud) continue;
    const ZOREventArchive archive(*cloud);
    if (_activeEvent && archive.IsSameEvent(*_activeEvent)) {
      MergeActiveEvent(*cloud);
      continue;
    }
    if (!cloud->IsEventExpired()) continue;
    MergeExpiredEvent(*cloud);
    if (_expiredEvent && archive.IsSameEvent(*_expiredEvent)) _expiredEvent->MergeFlagsFrom(*cloud);
  }
}

void ZOREventManagerBase::ResetPlayerAccountData() {
  _eventArchiveCollection->Clear();
  _eventPopupSuppression.Reset();
  if (_activeEvent) _activeEvent->ResetEventProgress();
  if (_expiredEvent) {
    _expiredEvent->ResetEventProgress();  // otherwise the next player would get the event's badge
    _expiredEvent->ResetEventEndedPopupSeenFlag();
    _expiredEvent->ResetEventAttemptedFlag();
  }
}

}  // namespace ZOR
