#include "daily/ZORDailyChallengesManager.h"

#include <algorithm>
#include <utility>

#include "app/DealInPlay.h"
#include "app/PendingLink.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "app/ZORServerTimeManager.h"
#include "cards/ZORDealBase.h"
#include "care/ZORNotificationManager.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "daily/challenges/ZORThemedDailyChallengeUI.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using engine::DateTime;

constexpr const char* NOTIFICATION_FLAG = "isDailyChallengeReminder";
constexpr const char* DAY_LINK_KEY = "dailychallenge";  // the link's value is a day, such as 06-18-2025

constexpr int32_t NUM_DAYS_FOR_BADGE_REMINDER = 7;
constexpr int32_t MAX_BADGE_REMINDERS = 3;

constexpr std::string_view ARCHIVES_KEY = "DailyChallengesArchives";
constexpr std::string_view NOTIFICATION_PROMPT_KEY_PREFIX = "DailyChallengeNotificationPrompt";
constexpr std::string_view IN_GAME_REMINDER_KEY_PREFIX = "DailyChallengeInGameReminder";
constexpr std::string_view STUCK_PROMPT_KEY_PREFIX = "DailyChallengeStuckPrompt";
constexpr std::string_view DC_CAMPAIGN_KEY_PREFIX = "DailyChallengeCampaign";
constexpr std::string_view VIEWED_MENU_KEY = "HasViewedDailyChallengeMenu";
constexpr std::string_view LAST_SHOWN_KEY = "DailyChallengeMenuLastShown";
constexpr std::string_view IS_REPLAY_KEY = "DailyChallengeCurrentDealIsReplay";
constexpr std::string_view FAILED_HINTS_KEY = "DailyChallengeNumConsecutiveFailedHints";
constexpr std::string_view STUCK_PROMPT_SHOWN_KEY = "DailyChallengeHasShownStuckPromptThisDeal";
constexpr std::string_view VIEWED_TROPHY_KEY = "DailyChallengeHasViewedFirstTrophy";
constexpr std::string_view NON_JEWELED_KEY = "DailyChallengeNeedToSeeNonJeweledPrompt";
constexpr std::string_view PERFECT_KEY = "DailyChallengeNeedToSeePerfectPrompt";
constexpr std::string_view CLOUD_PROMPT_FOR_CROWN_KEY = "DailyChallengeHasSeenCloudSavePromptForJeweledCrown";
constexpr std::string_view CLOUD_PROMPT_FOR_TROPHY_KEY = "DailyChallengeHasSeenCloudSavePromptForTrophy";
constexpr std::string_view LAST_DEALT_KEY = "DailyChallengeLastDealtAtTime";
constexpr std::string_view LAST_CALENDAR_VIEW_KEY = "DailyChallengeLastCalendarViewTime";
constexpr std::string_view BADGE_REMOVED_KEY = "DailyChallengeBadgeRemovedCount";
constexpr std::string_view NOTIFICATIONS_KEY = "DailyChallengeNotificationsEnabled";
constexpr std::string_view NOTIFICATION_HOUR_KEY = "DailyChallengeNotificationTime_Hour";
constexpr std::string_view NOTIFICATION_MINUTE_KEY = "DailyChallengeNotificationTime_Minute";
constexpr std::string_view NOTIFICATION_DATE_KEY = "DailyChallengeNotificationScheduledDate";

int32_t DaysBetween(DateTime first, DateTime last) {
  return (last.date() - first.date()).days();
}

}  // namespace

void ZORDailyChallengesManager::Fields(engine::FieldVisitor& fields) {
  ZORWinningDealsManagerBase::Fields(fields);
  fields("themes", _themes);
  fields("useSeasonalTrophyIcons", _useSeasonalTrophyIcons);
}

// Tapped reminders and links to a day both open the calendar.
void ZORDailyChallengesManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  constexpr auto MOMENTS =
      HandlingContext::InterruptStartupPrompts | HandlingContext::ViewDismissed | HandlingContext::LinkReceived;
  ZORLinkManager::RegisterLinkHandler(this, LinkType::Notification, NOTIFICATION_FLAG, MOMENTS,
                                      LinkUsageLimit::Unlimited);
  ZORLinkManager::RegisterLinkHandler(this, LinkType::DeepLink, DAY_LINK_KEY, MOMENTS, LinkUsageLimit::Unlimited);
}

void ZORDailyChallengesManager::DoFirstUpdate() {
  const auto logic = ZORGameLogic::instance();
  logic->onNewDeal += {this, &ZORDailyChallengesManager::OnGameDealt};
  if (const auto hints = logic->hintManagerBase()) {
    hints->onHintRequested += {this, &ZORDailyChallengesManager::OnHintRequested};
    hints->onAutoHintTriggered += {this, &ZORDailyChallengesManager::OnAutoHintTriggered};
  }
  ZORNotificationManager::instance()->RegisterNotificationProvider(this);
  VerifyNotificationsEligibility();
  _dailyChallengeCampaign->DoFirstUpdate();
  ZORServerTimeManager::instance()->PerformTimeDependentAction({this, [this](DateTime, bool) { FillCache(); }});
}

// --- Deals ---

std::shared_ptr<ZORDealBase> ZORDailyChallengesManager::CurrentChallenge() {
  const auto deal = DealInPlay();
  return deal && deal->type() == ZORDealBaseType::Daily ? deal : nullptr;
}

int32_t ZORDailyChallengesManager::GetDailyChallengeDealTypeIndex(bool useDealTypeFromCurrentDeal) const {
  return useDealTypeFromCurrentDeal ? GetCurrentDealTypeIndex() : 0;
}

void ZORDailyChallengesManager::GetChallengeForDay(DateTime argDate, ChallengeReceived argCallback) {
  const int32_t type = GetDailyChallengeDealTypeIndex(false);
  if (const auto deal = GetDailyChallengeFromCache(argDate, type)) return argCallback(deal);
  const DateTime day = argDate.date();
  RequestWinningDealAsynch({.gameTypeIndex = type, .date = day},
                           {this, [this, type, day, argCallback](std::shared_ptr<ZORDealBase> deal) {
                              argCallback(deal ? deal : CreateDealOnBoard(day, type));
                            }});
}

std::shared_ptr<ZORDealBase> ZORDailyChallengesManager::GetDailyChallengeFromCache(DateTime argDate,
                                                                                   int32_t argDealTypeIndex) const {
  const auto* deals = winningDealsCache.Find(argDealTypeIndex);
  if (!deals) return nullptr;
  const auto found = std::find_if(deals->begin(), deals->end(),
                                  [&argDate](const auto& deal) { return deal->date() == argDate.date(); });
  return found == deals->end() ? nullptr : *found;
}

std::vector<DateTime> ZORDailyChallengesManager::GetDailyChallengeDatesInCache(int32_t dealTypeIndex) const {
  std::vector<DateTime> dates;
  if (const auto* deals = winningDealsCache.Find(dealTypeIndex)) {
    for (const auto& deal : *deals) dates.push_back(deal->date());
  }
  return dates;
}

bool ZORDailyChallengesManager::CheckIfCacheIsValid() const {
  for (const auto& [type, deals] : winningDealsCache) {
    for (const auto& deal : deals) {
      if (!_archives->CheckIfDateIsPlayable(deal->date()) || _archives->HasChallengeBeenCompleted(deal->date())) {
        return false;
      }
    }
  }
  return true;
}

// The cache only holds deals from the server. A deal that ships with the game must not take the place of the server's
// deal for the same day.
void ZORDailyChallengesManager::FillCache() {
  if (!CheckIfCacheIsValid()) ClearCache();
  const int32_t type = GetDailyChallengeDealTypeIndex(false);
  if (IsCacheFull(type)) return;
  const DateTime today = ZORServerTimeManager::Now().date();
  for (const DateTime day : _archives->GetNextAvailableDailyChallengeDates(
           today, today, GetMaxCacheCount() - GetCurrentCacheSize(type), GetDailyChallengeDatesInCache(type))) {
    RequestWinningDealAsynch({.gameTypeIndex = type, .date = day}, {this, &ZORDailyChallengesManager::KeepDeal});
  }
}

void ZORDailyChallengesManager::KeepDeal(std::shared_ptr<ZORDealBase> deal) {
  if (deal && !IsCacheFull(GetDealTypeIndexFromDeal(*deal)) && !CacheContainsDealId(*deal)) AddWinningDealToCache(deal);
}

void ZORDailyChallengesManager::OnGameDealt(std::shared_ptr<ZORDealBase> argDeal, bool) {
  numConsecutiveFailedHints = 0;
  const bool isDaily = argDeal->type() == ZORDealBaseType::Daily;
  if (!isDaily || !_currentDailyChallengeIsReplay) hasShownStuckPromptThisDeal = false;
  if (!isDaily) return;
  if (featureIsBadged) {
    featureIsBadged = false;
    engine::CountUp(numTimesBadgeRemoved);
    ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::DAILY_CHALLENGE_BADGE);
  }
  _lastDailyChallengeDealtAtTime = ZORServerTimeManager::Now();
  ResetCalendarViewedTimer();
}

bool ZORDailyChallengesManager::IsChallengeInProgress(DateTime argDate) const {
  const auto deal = CurrentChallenge();
  return deal && ZORGameLogic::instance()->IsGameInProgress() &&
         (argDate == DateTime() || deal->date() == argDate.date());
}

bool ZORDailyChallengesManager::IsDealInPlayOf(DateTime day) const {
  return IsChallengeInProgress(day) && !CurrentChallenge()->IsOutOfSyncWithSettings();
}

void ZORDailyChallengesManager::SetDataForDay(DateTime argDay, ZORDailyChallengeStatus argStatus, int32_t argScore,
                                              int32_t argTime, int32_t argMoves) {
  const int32_t numLateBefore = _archives->totalChallengesCompletedLate();
  _archives->SetDataForDay(argDay, argStatus, argScore, argTime, argMoves);
  if (numLateBefore == 0 && _archives->totalChallengesCompletedLate() == 1) needsToSeeNonJeweledPrompt = true;
}

// --- Days and months ---

int32_t ZORDailyChallengesManager::numViewableMonths() {
  const auto challenges = instance();
  const auto campaign = challenges ? challenges->dailyChallengeCampaign() : nullptr;
  return campaign ? campaign->availableMonths() : ZORDailyChallengeCampaign::NUM_VIEWABLE_MONTHS;
}

bool ZORDailyChallengesManager::IsDateWithinFutureDateRange(DateTime dateToCheck, DateTime currentTime) {
  const int32_t daysAhead = DaysBetween(currentTime, dateToCheck);
  return daysAhead > 0 && daysAhead <= numFutureDays;
}

bool ZORDailyChallengesManager::CanViewMonth(DateTime date, DateTime currentTime) {
  const DateTime month = ZORUtil::GetFirstDayOfMonth(date);
  if (month > ZORUtil::GetFirstDayOfMonth(currentTime)) return IsDateWithinFutureDateRange(month, currentTime);
  return ZORUtil::GetMonthDifference(date, currentTime) < numViewableMonths();
}

bool ZORDailyChallengesManager::CanPlayChallenge(DateTime date, DateTime currentTime) {
  return CanViewMonth(date, currentTime) &&
         (date.date() <= currentTime.date() || IsDateWithinFutureDateRange(date, currentTime));
}

bool ZORDailyChallengesManager::HasUnplayedDailyChallengesAvailable() const {
  const DateTime today = ZORServerTimeManager::Now().date();
  return !_archives->HasChallengeBeenCompleted(_archives->GetNextAvailableDailyChallengeDate(today, today));
}

bool ZORDailyChallengesManager::ShouldShowRVForDate(DateTime challengeDay) const {
  return IsDateWithinFutureDateRange(challengeDay, ZORServerTimeManager::Now()) &&
         !_archives->HasChallengeBeenCompleted(challengeDay) && !IsChallengeInProgress(challengeDay);
}

bool ZORDailyChallengesManager::ShouldShowFutureDCEndGamePopup(const ZORDealBase& currDeal) const {
  const DateTime today = ZORServerTimeManager::Now().date();
  if (_archives->GetMostRecentIncompleteDate(today) >= ZORDailyChallengesArchives::GetOldestPlayableDate(today))
    return false;
  return ShouldShowRVForDate(_archives->GetNextAvailableDailyChallengeDate(currDeal.date(), today));
}

std::string ZORDailyChallengesManager::GetDCType(DateTime selectedDate) const {
  const int32_t daysAhead = DaysBetween(ZORServerTimeManager::Now(), selectedDate);
  return daysAhead == 0 ? "Current" : daysAhead > 0 ? "Future" : "Previous";
}

// --- The badge and the calendar ---

bool ZORDailyChallengesManager::ShouldBadgeFeature() const {
  const engine::TimeSpan pause = engine::TimeSpan::FromDays(NUM_DAYS_FOR_BADGE_REMINDER);
  return ZORDateTime::Now() - ZORGameManagerBase::instance()->freshInstallDateTime() >= pause &&
         ZORServerTimeManager::Now() - _lastDailyChallengeDealtAtTime >= pause && !CurrentChallenge() &&
         numTimesBadgeRemoved < MAX_BADGE_REMINDERS;
}

void ZORDailyChallengesManager::OnUIShown() {
  RefreshNotifications();
  _uiLastShown = ZORServerTimeManager::Now();
}

LinkStatus ZORDailyChallengesManager::AttemptHandleLink(PendingLink& pendingLink, HandlingContext) {
  DateTime day;
  const std::string value = pendingLink.handledValue();
  const bool isOfDay = pendingLink.linkType() != LinkType::Notification && !value.empty();
  if (isOfDay && !DateTime::Parse(value, "MM-dd-yyyy", day)) {
    ZORLogger::LogErrorFormat("Failed to parse date \"{0}\" from Daily Challenge deep link", value);
  }
  const auto ui = ZAVUIManager::instance();
  const auto topmost = ui->GetTopmostUI();
  if (const auto calendar = topmost.As<ZORDailyChallengesController>()) {
    if (CanPlayChallenge(day, ZORServerTimeManager::Now())) calendar->SelectDay(day);
    return LinkStatus::Cancel;
  }
  if (topmost && !topmost.As<ZORPlayMenuController>()) return LinkStatus::Wait;
  const LinkStatus status = ui->CanDeepLinkToView();
  if (status != LinkStatus::Handle) return status;
  ui->DismissPlayMenu();
  selectedCalendarDate = day;
  ui->ShowDailyChallengesUI(pendingLink.linkType() == LinkType::DeepLink ? "DCDeepLink" : "");
  return LinkStatus::Handle;
}

std::optional<DateTime> ZORDailyChallengesManager::TakeDayFromLink() {
  const auto day = std::exchange(selectedCalendarDate, std::nullopt);
  return day && CanPlayChallenge(*day, ZORServerTimeManager::Now()) ? day : std::nullopt;
}

void ZORDailyChallengesManager::ResetCalendarViewedTimer() {
  lastDailyChallengeCalendarViewTime = ZORServerTimeManager::Now();
}

void ZORDailyChallengesManager::OnTrophyRoomViewed() {
  if (_archives->GetTotalNumberOfTrophiesEarned() > 0) _hasViewedFirstTrophy = true;
}

// --- Saving ---

void ZORDailyChallengesManager::SaveMyData(ZAVIStorageWriter& writer) {
  ZORWinningDealsManagerBase::SaveMyData(writer);
  writer.SetBool(VIEWED_MENU_KEY, hasViewedDailyChallengeMenu);
  writer.SetDateTime(LAST_SHOWN_KEY, _uiLastShown);
  writer.SetBool(IS_REPLAY_KEY, _currentDailyChallengeIsReplay);
  writer.SetInt(FAILED_HINTS_KEY, numConsecutiveFailedHints);
  writer.SetBool(STUCK_PROMPT_SHOWN_KEY, hasShownStuckPromptThisDeal);
  writer.SetBool(VIEWED_TROPHY_KEY, _hasViewedFirstTrophy);
  writer.SetBool(NON_JEWELED_KEY, needsToSeeNonJeweledPrompt);
  writer.SetBool(PERFECT_KEY, needsToShowNonPerfectPrompt);
  writer.SetBool(CLOUD_PROMPT_FOR_CROWN_KEY, hasSeenCloudSavePromptForJeweledCrown);
  writer.SetBool(CLOUD_PROMPT_FOR_TROPHY_KEY, hasSeenCloudSavePromptForTrophy);
  // Saved without a time zone. Otherwise a win could count as late after a flight to another time zone.
  writer.SetWallTime(LAST_DEALT_KEY, _lastDailyChallengeDealtAtTime);
  writer.SetDateTime(LAST_CALENDAR_VIEW_KEY, lastDailyChallengeCalendarViewTime);
  writer.SetInt(BADGE_REMOVED_KEY, numTimesBadgeRemoved);
  writer.SetBool(NOTIFICATIONS_KEY, _notificationsEnabled);
  writer.SetInt(NOTIFICATION_HOUR_KEY, notificationHour);
  writer.SetInt(NOTIFICATION_MINUTE_KEY, notificationMinute);
  writer.SetWallTime(NOTIFICATION_DATE_KEY, notificationsScheduledDate);
  writer.SaveMyDataWithPrefix(*_archives, ARCHIVES_KEY);
  writer.SaveMyDataWithPrefix(*_notificationPrompt, NOTIFICATION_PROMPT_KEY_PREFIX);
  writer.SaveMyDataWithPrefix(*_inGameReminder, IN_GAME_REMINDER_KEY_PREFIX);
  writer.SaveMyDataWithPrefix(stuckPrompt, STUCK_PROMPT_KEY_PREFIX);
  writer.SaveMyDataWithPrefix(*_dailyChallengeCampaign, DC_CAMPAIGN_KEY_PREFIX);
}

void ZORDailyChallengesManager::LoadMyData(ZAVIStorageReader& reader) {
  ZORWinningDealsManagerBase::LoadMyData(reader);
  hasViewedDailyChallengeMenu = reader.GetBool(VIEWED_MENU_KEY, false);
  _uiLastShown = reader.GetDateTime(LAST_SHOWN_KEY, {});
  _currentDailyChallengeIsReplay = reader.GetBool(IS_REPLAY_KEY, false);
  numConsecutiveFailedHints = reader.GetInt(FAILED_HINTS_KEY, 0);
  hasShownStuckPromptThisDeal = reader.GetBool(STUCK_PROMPT_SHOWN_KEY, false);
  _hasViewedFirstTrophy = reader.GetBool(VIEWED_TROPHY_KEY, false);
  needsToSeeNonJeweledPrompt = reader.GetBool(NON_JEWELED_KEY, false);
  needsToShowNonPerfectPrompt = reader.GetBool(PERFECT_KEY, doesGameSupportPerfectGames());
  hasSeenCloudSavePromptForJeweledCrown = reader.GetBool(CLOUD_PROMPT_FOR_CROWN_KEY, false);
  hasSeenCloudSavePromptForTrophy = reader.GetBool(CLOUD_PROMPT_FOR_TROPHY_KEY, false);
  _lastDailyChallengeDealtAtTime = ZORDateTime::UnlessFarAhead(reader.GetDateTime(LAST_DEALT_KEY, {}));
  lastDailyChallengeCalendarViewTime = reader.GetDateTime(LAST_CALENDAR_VIEW_KEY, {});
  numTimesBadgeRemoved = reader.GetInt(BADGE_REMOVED_KEY, 0);
  _notificationsEnabled = reader.GetBool(NOTIFICATIONS_KEY, false);
  notificationHour = reader.GetInt(NOTIFICATION_HOUR_KEY, DEFAULT_NOTIFICATION_HOUR);
  notificationMinute = reader.GetInt(NOTIFICATION_MINUTE_KEY, 0);
  notificationsScheduledDate = reader.GetDateTime(NOTIFICATION_DATE_KEY, {});
  reader.LoadMyDataWithPrefix(*_archives, ARCHIVES_KEY);
  reader.LoadMyDataWithPrefix(*_notificationPrompt, NOTIFICATION_PROMPT_KEY_PREFIX);
  reader.LoadMyDataWithPrefix(*_inGameReminder, IN_GAME_REMINDER_KEY_PREFIX);
  reader.LoadMyDataWithPrefix(stuckPrompt, STUCK_PROMPT_KEY_PREFIX);
  reader.LoadMyDataWithPrefix(*_dailyChallengeCampaign, DC_CAMPAIGN_KEY_PREFIX);
}

void ZORDailyChallengesManager::SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) {
  writer.SetBool(VIEWED_MENU_KEY, hasViewedDailyChallengeMenu);
  writer.SetBool(NON_JEWELED_KEY, needsToSeeNonJeweledPrompt);
  writer.SaveMyDataWithPrefix(*_archives, ARCHIVES_KEY);
}

void ZORDailyChallengesManager::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader*) {
  ZORDailyChallengesArchives cloudArchives;
  newDataFromCloud.LoadMyDataWithPrefix(cloudArchives, ARCHIVES_KEY);
  _archives->MergeNewDataFromCloud(cloudArchives);
  if (!newDataFromCloud.GetBool(NON_JEWELED_KEY, false)) needsToSeeNonJeweledPrompt = false;
  if (newDataFromCloud.GetBool(VIEWED_MENU_KEY, false)) hasViewedDailyChallengeMenu = true;
  if (newDataFromCloud.GetBool(VIEWED_TROPHY_KEY, false)) _hasViewedFirstTrophy = true;
}

void ZORDailyChallengesManager::ResetToFTUE() {
  numConsecutiveFailedHints = 0;
  notificationHour = DEFAULT_NOTIFICATION_HOUR;
  notificationMinute = 0;
  notificationsScheduledDate = _uiLastShown = _lastDailyChallengeDealtAtTime = lastDailyChallengeCalendarViewTime = {};
  _notificationsEnabled = hasViewedDailyChallengeMenu = _currentDailyChallengeIsReplay = hasShownStuckPromptThisDeal =
      _hasViewedFirstTrophy = needsToSeeNonJeweledPrompt = false;
  _archives->ClearAllData();
}

}  // namespace ZOR
