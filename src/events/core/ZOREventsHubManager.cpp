#include "events/core/ZOREventsHubManager.h"

#include <algorithm>
#include <tuple>

#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORDealBase.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "events/core/ZAVIDealEventManager.h"
#include "events/core/ZOREventCalendar.h"
#include "events/core/ZOREventManagerBase.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/toasts/ZORToastController.h"

namespace ZOR {
namespace {

using Event = ZOREventsHubManager::Event;

constexpr std::string_view LINK_KEY = "events";
constexpr std::string_view SUPPRESS_FEATURES_DATE_KEY = "suppressFeaturesDate";
constexpr std::string_view SUPPRESS_FEATURES_INSTALL_DATE_KEY = "eventSuppressInstallDate";
constexpr std::string_view USE_SUPPRESS_FEATURES_DATE_KEY = "useSuppressFeaturesDate";
constexpr std::string_view HAS_EVENT_EVER_BEEN_ATTEMPTED_KEY = "hasEventEverBeenAttempted";
constexpr int32_t EVENTS_SUPPRESSION_DAYS = 7;
constexpr double DAYS_UNTIL_REDUCED_POPUPS = 30.0;

bool EndsEarlier(const Event& one, const Event& other) {
  const auto order = [](const Event& event) {
    return std::tuple(event->IsEventCompleted(), event->GetEventEndTime(), event->GetEventDuration());
  };
  return order(one) < order(other);
}

std::string NameOfManager(const ZOREventManagerBase& manager) {
  return engine::TypeNameOf(typeid(manager));
}

template <class Get>
std::vector<Event> Collect(const std::vector<ZOREventsHubManager::Manager>& managers, Get get) {
  std::vector<Event> events;
  for (const auto& manager : managers) {
    if (!manager->IsFeatureEnabled()) continue;
    if (const Event& event = get(*manager)) events.push_back(event);
  }
  return events;
}

}  // namespace

ENGINE_COMPONENT(ZOREventsHubManager)

void ZOREventsHubManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields.Needs("calendar", calendar);
  fields.Needs("playfieldButtonToastTemplate", playfieldButtonToastTemplate);
}

// --- The events ---

void ZOREventsHubManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  _eventManagers = GetComponents<ZOREventManagerBase>(engine::Scope::Children);
  for (const Manager& manager : _eventManagers) {
    const ZOREventSchedule* schedule = calendar ? calendar->GetSchedule(manager->EVENTS_TYPE_PREFIX()) : nullptr;
    if (schedule) manager->SetSchedule(*schedule);
  }
  ZORLinkManager::RegisterLinkHandler(
      this, LinkType::DeepLink, LINK_KEY,
      HandlingContext::AfterStartupPrompts | HandlingContext::ViewDismissed | HandlingContext::LinkReceived,
      LinkUsageLimit::Unlimited);
}

std::vector<Event> ZOREventsHubManager::GetActiveEvents() const {
  return Collect(runningManagers, [](const ZOREventManagerBase& manager) { return manager.activeEvent(); });
}

std::vector<Event> ZOREventsHubManager::GetUpcomingEvents() const {
  return Collect(runningManagers, [](const ZOREventManagerBase& manager) { return manager.upcomingEvent(); });
}

std::vector<Event> ZOREventsHubManager::GetSortedListOfEventsForEventsHub() const {
  std::vector<Event> events = GetActiveEvents();
  std::stable_sort(events.begin(), events.end(), EndsEarlier);
  const std::vector<Event> upcoming = GetUpcomingEvents();
  const auto next = std::min_element(upcoming.begin(), upcoming.end(), [](const Event& one, const Event& other) {
    return one->GetEventStartTime() < other->GetEventStartTime();
  });
  if (next != upcoming.end()) events.push_back(*next);
  return events;
}

ZOREventsHubManager::Manager ZOREventsHubManager::GetEventManagerForDeal(
    const std::shared_ptr<ZORDealBase>& argDeal) const {
  if (!argDeal) return nullptr;
  const auto found = std::find_if(runningManagers.begin(), runningManagers.end(),
                                  [&argDeal](const Manager& manager) { return manager->IsEventDeal(*argDeal); });
  return found == runningManagers.end() ? nullptr : *found;
}

engine::Ref<ZAVIDealEventManager> ZOREventsHubManager::GetDealEventManager(ZORDealBaseType type) const {
  if (type == ZORDealBaseType::Invalid) return nullptr;
  const auto found = std::find_if(runningManagers.begin(), runningManagers.end(), [type](const Manager& manager) {
    return manager->GetEventDealType() == type && manager->IsFeatureEnabled();
  });
  return found == runningManagers.end() ? nullptr : found->As<ZAVIDealEventManager>();
}

bool ZOREventsHubManager::IsPlayingEvent() const {
  return std::any_of(runningManagers.begin(), runningManagers.end(),
                     [](const Manager& manager) { return manager->IsPlayingEventDeal(); });
}

bool ZOREventsHubManager::IsPlayingEvent(const ZOREventInstance& event) const {
  return std::any_of(runningManagers.begin(), runningManagers.end(),
                     [&event](const Manager& manager) { return manager->GetEventForCurrentDeal().get() == &event; });
}

void ZOREventsHubManager::HandleEventSelected(const Event& event) {
  for (const Manager& manager : runningManagers) {
    if (manager->activeEvent() != event) continue;
    if (manager->ShouldDismissEventsHubOnEventSelected()) DismissEventsHub(false);
    return manager->HandleEventSelected();
  }
}

// --- When events may show prompts ---

// Lets one event show its prompt. Events that end earlier have the first chance.
bool ZOREventsHubManager::AttemptToShowStartupPrompt() {
  std::vector<Manager> managers = runningManagers;
  std::erase_if(managers, [](const Manager& manager) { return !manager->activeEvent(); });
  std::stable_sort(managers.begin(), managers.end(), [](const Manager& one, const Manager& other) {
    const auto order = [](const Event& event) {
      return std::tuple(event->GetEventEndTime(), event->GetEventDuration());
    };
    return order(one->activeEvent()) < order(other->activeEvent());
  });
  return std::any_of(managers.begin(), managers.end(), [](const Manager& manager) {
    return !manager->IsEventSuppressed() && manager->AttemptToShowStartupPrompt();
  });
}

bool ZOREventsHubManager::AreFeaturesSuppressedByDate() const {
  return useSuppressFeaturesDate && ZORDateTime::Now() < suppressFeaturesDate;
}

bool ZOREventsHubManager::ShouldSuppressAllEventPopups() const {
  return ShouldSuppressEventPromptsForNewUsers() || !ZORGameManagerBase::instance()->baseSettings().eventsEnabled;
}

bool ZOREventsHubManager::AreReducedPopupEnabled() const {
  const engine::TimeSpan age = ZORDateTime::Now() - ZORGameManagerBase::instance()->freshInstallDateTime();
  return age.totalDays() > DAYS_UNTIL_REDUCED_POPUPS;
}

void ZOREventsHubManager::RemoveEventLockoutForNewUsers() {
  suppressFeaturesDate = std::min(suppressFeaturesDate, ZORDateTime::Now());
  _hasEventEverBeenAttempted = true;
}

// --- The time that is left ---

std::string ZOREventsHubManager::GetTimeLeftString(const ZOREventInstance& event, TimeLeft style) {
  using enum LocKey::ZOR;
  if (event.IsEventExpired()) return ZORLocalization::Get(EVENT_TIMER_OUT_OF_TIME);
  const bool isToCome = style == TimeLeft::ForCard && event.IsEventUpcoming();
  const int32_t total = engine::TruncateToInt(
      (isToCome ? event.GetTimeUntilEventStarts() : event.GetTimeRemainingInEvent()).totalSeconds());
  const int32_t days = total / 86400, hours = total / 3600 % 24, minutes = total / 60 % 60, seconds = total % 60;
  const std::string daysHours = ZORLocalization::Get(EVENT_TIMER_FORMAT_DAYS_HOURS, days, hours);
  const std::string minutesSeconds = ZORLocalization::Get(EVENT_TIMER_FORMAT_MINUTES_SECONDS, minutes, seconds);
  const std::string longest =
      days < 1 ? ZORLocalization::Get(EVENT_TIMER_FORMAT_HOURS_MINUTES, hours, minutes) : daysHours;
  switch (style) {
    case TimeLeft::ForButton:
      if (total < 60) return ZORLocalization::Get(EVENT_TIMER_FORMAT_SECONDS, total);
      return total < 3600 ? minutesSeconds : longest;
    case TimeLeft::ForResults:
      return longest;
    case TimeLeft::ForCard:
      return ZORLocalization::Get(isToCome ? EVENTS_HUB_TIME_BEGIN : TIME_LEFT) + " " + longest;
    case TimeLeft::ForGarden:
      return ZORLocalization::Get(TIME_LEFT) + " " + longest + " " +
             (days < 1 ? ZORLocalization::Get(EVENT_TIMER_FORMAT_SECONDS, seconds)
                       : ZORLocalization::Get(EVENT_TIMER_FORMAT_MINUTES, minutes));
    case TimeLeft::WithLabel:
      break;
  }
  const std::string label = event.IsEventInProgress() ? ZORLocalization::Get(TIME_LEFT) + " " : "";
  return label + daysHours + " " + minutesSeconds;
}

// --- Starting, updating and saving ---

void ZOREventsHubManager::ForEachManager(const char* what, const std::function<void(ZOREventManagerBase&)>& work) {
  for (const Manager& manager : _eventManagers) {
    try {
      work(*manager);
    } catch (...) {
      ZORLogger::LogException(what, NameOfManager(*manager));
    }
  }
}

// A manager that can't start is left out, but its saved data is kept.
void ZOREventsHubManager::DoFirstUpdate() {
  runningManagers.clear();
  for (const Manager& manager : _eventManagers) {
    try {
      manager->DoFirstUpdate();
      runningManagers.push_back(manager);
    } catch (...) {
      ZORLogger::LogException("an event can't start", NameOfManager(*manager));
    }
  }
  CreateEventsPlayfieldButton();
}

void ZOREventsHubManager::DoUpdate(ZORTimeVals argTimeVals) {
  for (size_t i = 0; i < runningManagers.size(); i++) {
    try {
      runningManagers[i]->DoUpdate(argTimeVals);
      isFailing.reset(i);
    } catch (...) {
      if (!isFailing.test(i)) ZORLogger::LogException("an event fails", NameOfManager(*runningManagers[i]));
      isFailing.set(i);
    }
  }
}

void ZOREventsHubManager::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetDateTime(SUPPRESS_FEATURES_INSTALL_DATE_KEY, eventSuppressFeatureInstallDate);
  writer.SetDateTime(SUPPRESS_FEATURES_DATE_KEY, suppressFeaturesDate);
  writer.SetBool(USE_SUPPRESS_FEATURES_DATE_KEY, useSuppressFeaturesDate);
  writer.SetBool(HAS_EVENT_EVER_BEEN_ATTEMPTED_KEY, _hasEventEverBeenAttempted);
  for (const Manager& manager : _eventManagers) manager->SaveMyData(writer);
}

void ZOREventsHubManager::LoadMyData(ZAVIStorageReader& reader) {
  const auto app = ZORGameManagerBase::instance();
  eventSuppressFeatureInstallDate = reader.GetDateTime(SUPPRESS_FEATURES_INSTALL_DATE_KEY, ZORDateTime::Now());
  suppressFeaturesDate = ZORDateTime::UnlessFarAhead(
      reader.GetDateTime(SUPPRESS_FEATURES_DATE_KEY, eventSuppressFeatureInstallDate.AddDays(EVENTS_SUPPRESSION_DAYS)));
  const bool isUsedByDefault =
      app->isFreshInstall() || (app->isExistingUser() && reader.HasKey(SUPPRESS_FEATURES_DATE_KEY));
  useSuppressFeaturesDate = reader.GetBool(USE_SUPPRESS_FEATURES_DATE_KEY, isUsedByDefault);
  _hasEventEverBeenAttempted = reader.GetBool(HAS_EVENT_EVER_BEEN_ATTEMPTED_KEY, false);
  for (const Manager& manager : _eventManagers) manager->LoadMyData(reader);
}

void ZOREventsHubManager::SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) {
  writer.SetDateTime(SUPPRESS_FEATURES_DATE_KEY, suppressFeaturesDate);
  writer.SetBool(HAS_EVENT_EVER_BEEN_ATTEMPTED_KEY, _hasEventEverBeenAttempted);
  for (const Manager& manager : _eventManagers) manager->SaveFreeToOrvaneCloudData(writer);
}

void ZOREventsHubManager::MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) {
  suppressFeaturesDate =
      std::min(suppressFeaturesDate, newData.GetDateTime(SUPPRESS_FEATURES_DATE_KEY, suppressFeaturesDate));
  _hasEventEverBeenAttempted = newData.GetBool(HAS_EVENT_EVER_BEEN_ATTEMPTED_KEY, false) || _hasEventEverBeenAttempted;
  ForEachManager("the merge of an event",
                 [&](ZOREventManagerBase& manager) { manager.MergeNewDataFromCloud(newData, previousData); });
  HandleEventsHubEventsUpdated();
  UpdateRewardsCollectionIconBadge();
}

void ZOREventsHubManager::ResetPlayerAccountData() {
  eventSuppressFeatureInstallDate = ZORDateTime::Now();
  suppressFeaturesDate = eventSuppressFeatureInstallDate.AddDays(EVENTS_SUPPRESSION_DAYS);
  useSuppressFeaturesDate = true;
  _hasEventEverBeenAttempted = false;
  ForEachManager("the reset of an event", [](ZOREventManagerBase& manager) { manager.ResetPlayerAccountData(); });
  HandleEventsHubEventsUpdated();
  UpdateRewardsCollectionIconBadge();
}

bool ZOREventsHubManager::HandleMultiRestoreParameters(
    const engine::Dictionary<std::string, std::string>& argParameters) {
  bool isHandled = false;
  for (const Manager& manager : _eventManagers) isHandled |= manager->HandleRestoreParameters(argParameters);
  return isHandled;
}

}  // namespace ZOR
