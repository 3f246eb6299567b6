#include "events/core/ZOREventManagerBase.h"

#include <algorithm>
#include <ranges>

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORDealBase.h"
#include "engine/core/LimitedSum.h"
#include "engine/core/Text.h"
#include "engine/ui/PointerSystem.h"
#include "events/core/ZOREventsHubController.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsRewardCollectionReward.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Event = ZOREventManagerBase::Event;

constexpr const char* HAS_SHOWN_CLOUD_SAVE_POPUP_KEY = "HasShownCloudSavePopup";
constexpr const char* NUM_PUT_ASIDE_KEY = "NumPutAside";
constexpr const char* PUT_ASIDE_PREFIX = "PutAside_";

// It counts before its event ends.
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
  if (!eventDefinitionCollection) return nullptr;  // a file that can't be read mustn't hold up the launch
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

// One of this very year comes before that of each year.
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

bool ZOREventManagerBase::IsBegunAndToCome(int32_t definitionId) const {
  return std::ranges::any_of(eventsPutAside, [definitionId](const Event& event) {
    return event->eventDefinitionId() == definitionId && event->IsEventUpcoming();
  });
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
  // Whoever comes back to a level whose event is over may leave it in the first second.
  const bool isOver = _activeEvent && _activeEvent->IsEventExpired();
  if (timeSinceCheck <= UPDATE_INTERVAL && !isOver) return;
  if (IsWinPending()) return;
  timeSinceCheck = 0.0f;
  CheckEventsStatus();
}

void ZOREventManagerBase::UpdateLatestDateTimeEver() {
  latestDateTimeEver = std::max(latestDateTimeEver, ZORDateTime::UtcNow());
}

bool ZOREventManagerBase::IsLevelInPlay() const {
  const auto logic = ZORGameLogic::instance();
  const auto deal = logic && logic->IsGameInProgress() ? logic->currDealBase() : nullptr;
  return deal && IsEventDeal(*deal);
}

// Either it was wrong until now, or it is from now on. Nobody can tell, so what is to come by it is kept, and goes on
// when its time is on again. By some hours it may be behind for a moment, and ends nothing that is in play.
void ZOREventManagerBase::FollowClockBack() {
  const bool hasGoneBack = latestDateTimeEver > ZORDateTime::UtcNow().AddHours(0.1);
  if (hasGoneBack) {
    latestDateTimeEver = ZORDateTime::UtcNow();
    _upcomingEvent = nullptr;
    if (_expiredEvent && !_expiredEvent->IsEventExpired()) _expiredEvent = nullptr;
  }
  if (!_activeEvent || !_activeEvent->IsEventUpcoming() || IsLevelInPlay()) return;
  const bool isNear = _activeEvent->GetEventStartTime() <= ZORDateTime::Now().AddDays(1);
  if (isNear && (!hasGoneBack || _activeEvent->HasEventBeenAttempted())) return;
  const Event event = std::exchange(_activeEvent, nullptr);
  PutAside(event);
  EndEvent(event);
}

// It may close what the player is busy with, or open something, under the next tap.
void ZOREventManagerBase::EndEvent(const Event& event) {
  const auto ui = ZAVUIManager::instance();
  const void* const view = ui ? ui->GetTopDisplayedView().get() : nullptr;
  HandleEventExpired(event);
  if (ui && ui->GetTopDisplayedView().get() != view) engine::PointerSystem::ComeUpUnasked();
}

std::vector<Event>::iterator ZOREventManagerBase::FindPutAside(engine::DateTime start) {
  return std::ranges::find(eventsPutAside, start, &ZOREventInstance::GetEventStartTime);
}

void ZOREventManagerBase::PutAside(const Event& event) {
  const auto same = FindPutAside(event->GetEventStartTime());
  if (same != eventsPutAside.end()) eventsPutAside.erase(same);
  eventsPutAside.push_back(event);
  // Those that nobody has played take no place from the others. They may still hold what other deals have earned.
  const auto isPlayed = [](const Event& one) { return one->HasEventBeenAttempted() || one->HasMadeProgressInEvent(); };
  std::vector<Event> ofKind;
  std::ranges::copy_if(eventsPutAside, std::back_inserter(ofKind),
                       [&](const Event& one) { return isPlayed(one) == isPlayed(event); });
  if (std::ssize(ofKind) <= MAX_EVENTS_PUT_ASIDE) return;
  // Whatever date a wrong clock says, the last ones may go on when it is right again.
  constexpr int32_t NUM_LATEST = 3;
  std::erase(eventsPutAside, *std::ranges::min_element(ofKind.begin(), ofKind.end() - NUM_LATEST, {},
                                                       &ZOREventInstance::GetEventStartTime));
}

void ZOREventManagerBase::CheckEventsStatus() {
  FollowClockBack();
  // First, or after a night asleep an event that is over would begin once more.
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
  EndWhatWasPutAside();
  if (!_activeEvent || !_activeEvent->IsEventExpired()) return;
  // Its end changes it, and may come by a clock that is wrong.
  if (const Event asItWas = CopyOf(*_activeEvent)) PutAside(asItWas);
  _expiredEvent = std::exchange(_activeEvent, nullptr);
  EndEvent(_expiredEvent);
}

// A clock that was behind took them away, and their time has passed since.
void ZOREventManagerBase::EndWhatWasPutAside() {
  // It may also be there as it was before, when a clock that was ahead had ended it.
  const auto isFiled = [this](const Event& event) {
    const ZOREventArchive asItIs(*event);
    return std::ranges::any_of(
        _eventArchiveCollection->GetEventArchives() | std::views::reverse,  // most likely there
        [&](const auto& archive) { return archive->IsSameEvent(asItIs) && !asItIs.HasMoreProgressThan(*archive); });
  };
  for (const Event& event : eventsPutAside) {
    if (!event->IsEventExpired() || isFiled(event)) continue;
    _expiredEvent = CopyOf(*event);
    return HandleEventExpired(_expiredEvent);
  }
}

// The one that was queued, or that of a player who comes back in the middle of a week.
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
  if (!_activeEvent) return;
  const auto begun = FindPutAside(_activeEvent->GetEventStartTime());
  if (begun == eventsPutAside.end()) return HandleEventStarted(_activeEvent);
  _activeEvent = std::move(*begun);
  eventsPutAside.erase(begun);
  _activeEvent->ResetEventEndedPopupSeenFlag();
  // It was filed when it seemed to be over. Of an old event the file may know more than what has been put aside.
  const ZOREventArchive asItIs(*_activeEvent);
  auto archives = _eventArchiveCollection->GetEventArchives();
  std::erase_if(archives, [&](const auto& archive) {
    return archive->IsSameEvent(*_activeEvent) && !archive->HasMoreProgressThan(asItIs);
  });
  _eventArchiveCollection->SetEventArchives(std::move(archives));
  HandleEventResumed(_activeEvent);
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
  HandleEventResumed(event);
}

void ZOREventManagerBase::HandleEventResumed(const Event& event) {
  onEventStarted.Trigger(event);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->HandleEventsHubEventsUpdated();
}

void ZOREventManagerBase::HandleEventExpired(const Event& event) {
  if (!event->HasUserShownSignOfDisengagement() && event->HasEventBeenAttempted() && !event->HasMadeProgressInEvent()) {
    event->MarkHasShownSignOfDisengagement();
    _eventPopupSuppression.IncrementEventIgnoredCounter();
  }
  RecordEventArchive(*event);
  onEventExpired.Trigger(event);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->HandleEventsHubEventsUpdated();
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
  if (event.IsEventUpcoming()) return;  // a wrong clock has taken it away, and it isn't over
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

// Where another device's time zone is ahead, an event may be filed there and still be on here.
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

// Who has lost the definition can't show the badge either.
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
  if (!eventsPutAside.empty()) {
    writer.SetInt(eventsTypePrefix + NUM_PUT_ASIDE_KEY, static_cast<int32_t>(eventsPutAside.size()));
  }
  for (size_t i = 0; i < eventsPutAside.size(); i++) {
    writer.SaveMyDataWithPrefix(*eventsPutAside[i], eventsTypePrefix + PUT_ASIDE_PREFIX + std::to_string(i));
  }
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
  eventsPutAside = ReadEventsPutAside(reader);
  _eventArchiveCollection->SetEventArchives(std::move(events.archives));
  _eventPopupSuppression.LoadMyData(reader);
  hasShownCloudSavePopup = reader.GetBool(eventsTypePrefix + HAS_SHOWN_CLOUD_SAVE_POPUP_KEY, false);
  latestDateTimeEver = reader.GetDateTime(LATEST_DATE_TIME_EVER_KEY(), ZORDateTime::Now()).ToUniversalTime();
  const std::string enabledKey = FEATURE_ENABLED_KEY();
  if (!enabledKey.empty()) isFeatureEnabled = reader.GetBool(enabledKey, true);
  UpdateLatestDateTimeEver();
}

std::vector<Event> ZOREventManagerBase::ReadEventsPutAside(ZAVIStorageReader& reader) const {
  std::vector<Event> events;
  const auto count =
      std::min<int32_t>(reader.GetInt(eventsTypePrefix + NUM_PUT_ASIDE_KEY, 0), 2 * MAX_EVENTS_PUT_ASIDE);
  for (int32_t i = 0; i < count; i++) {
    const Event event = LoadEvent(reader, eventsTypePrefix + PUT_ASIDE_PREFIX + std::to_string(i));
    if (event) events.push_back(event);
  }
  return events;
}

// Missing when what is there is no event any more.
Event ZOREventManagerBase::LoadEvent(ZAVIStorageReader& reader, const std::string& prefix) const {
  const Event event =
      CreateEventInstance(ZOREventInstance::FindDefinition(this, &ZOREventManagerBase::GetEventDefinitionById));
  event->SetRewardsStatus(CreateRewardsStatus());
  reader.LoadMyDataWithPrefix(*event, prefix);
  return event->IsValid() ? event : nullptr;
}

Event ZOREventManagerBase::CopyOf(ZOREventInstance& event) const {
  ZORDictionaryStorage storage;
  event.SaveMyData(storage);
  return LoadEvent(storage, "");
}

void ZOREventManagerBase::MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) {
  const SavedEvents events = ReadEvents(newData);
  _eventArchiveCollection->MergeFrom(events.archives);
  _eventPopupSuppression.MergeNewDataFromCloud(newData, previousData);
  std::vector<Event> clouds = ReadEventsPutAside(newData);
  clouds.push_back(events.active);
  // Else it was put aside before a clock ended it that is ahead of this one.
  if (events.expired && events.expired->IsEventExpired()) clouds.push_back(events.expired);
  for (const Event& cloud : clouds) {
    if (!cloud) continue;
    const ZOREventArchive archive(*cloud);
    if (_activeEvent && archive.IsSameEvent(*_activeEvent)) {
      MergeActiveEvent(*cloud);
      continue;
    }
    const auto begun = FindPutAside(cloud->GetEventStartTime());
    if (begun != eventsPutAside.end()) {
      (*begun)->MergeFrom(*cloud);
    } else if (const Event asItIs = CopyOf(*cloud)) {  // either clock may be wrong
      PutAside(asItIs);
    }
    if (!cloud->IsEventExpired()) continue;
    MergeExpiredEvent(*cloud);
    if (_expiredEvent && archive.IsSameEvent(*_expiredEvent)) _expiredEvent->MergeFlagsFrom(*cloud);
  }
}

void ZOREventManagerBase::ResetPlayerAccountData() {
  eventsPutAside.clear();
  _eventArchiveCollection->Clear();
  _eventPopupSuppression.Reset();
  if (_activeEvent) _activeEvent->ResetEventProgress();
  if (_expiredEvent) {
    _expiredEvent->ResetEventProgress();  // or its badge would join the next player's
    _expiredEvent->ResetEventEndedPopupSeenFlag();
    _expiredEvent->ResetEventAttemptedFlag();
  }
}

}  // namespace ZOR
