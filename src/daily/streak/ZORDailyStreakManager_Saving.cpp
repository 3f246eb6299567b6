#include <algorithm>

#include "daily/streak/ZORDailyStreakHubController.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Text.h"
#include "foundation/ZORUtil.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

using engine::DateTime;

constexpr const char* LAST_WIN_DATE_KEY = "lastWinDate";
constexpr const char* LAST_SEEN_WIN_ANIMATIONS_DATE_KEY = "lastSeenWinAnimationsDate";
constexpr const char* LAST_GENERIC_NOTIFICATION_DATE_KEY = "lastGenericDailyStreakNotificationDate";
constexpr const char* HIGHEST_WIN_STREAK_KEY = "highestWinStreak";
constexpr const char* LAST_DAY_ATTEMPTED_SHOW_STREAK_HUB_STARTUP_KEY = "lastDayAttemptedShowStreakHubStartup";
constexpr const char* SHOW_UI_TRACKER_BADGE_KEY = "showUiTrackerBadge";
constexpr const char* SEEN_FREEZE_PROMPT_KEY = "seenFreezePrompt";
constexpr const char* ACTIVITY_DATES_KEY = "dailyWinStreakWeekData";
constexpr const char* FREEZE_DATES_KEY = "dailyWinStreakFreezeWeekData";
constexpr const char* NEXT_GENERIC_NOTIFICATION_INDEX_KEY = "nextGenericDailyStreakNotificationIndex";
constexpr const char* SEEN_GENERIC_NOTIFICATION_KEY = "seenGenericDailyStreakNotification";
constexpr const char* LAST_POPUP_STREAK_SHOWN_KEY = "lastPopupStreakShown";
constexpr const char* SEEN_STREAK_POPUPS_KEY = "seenStreakNotificationPopUps";
constexpr const char* LAST_SAVED_GOLD_TEXTURE_INFO_KEY = "lastSavedGoldTextureInfo";
constexpr const char* LAST_SAVED_SILVER_TEXTURE_INFO_KEY = "lastSavedSilverTextureInfo";
constexpr const char* STREAK_FREEZE_PREFIX = "StreakFreeze";
// The key's name is misleading: true means that the player hasn't seen the prompt.
constexpr const char* SHOULD_SHOW_NEW_FEATURE_POPUP_KEY = "SeenDailyStreakNewFeaturePopup";

template <class Numbers>
std::string Join(const Numbers& numbers) {
  std::string text;
  for (const int32_t number : numbers) text.append(text.empty() ? "" : ",").append(std::to_string(number));
  return text;
}

std::vector<int32_t> ReadNumbers(ZAVIStorageReader& reader, const std::string& key) {
  std::vector<int32_t> numbers;
  for (const std::string& part : engine::Split(reader.GetString(key, ""), ",")) {
    int32_t number = 0;
    if (engine::ParseWhole(part, number)) numbers.push_back(number);
  }
  return numbers;
}

// Leaves out invalid dates such as 20250230. Also leaves out the earliest possible date, since there is no day before
// it.
ZORStreakDays::Days ReadDays(ZAVIStorageReader& reader, const std::string& key) {
  ZORStreakDays::Days days;
  for (const int32_t day : ReadNumbers(reader, key)) {
    const bool isDate = day > 0 && DateTime::IsValidDate(day / 10000, day / 100 % 100, day % 100);
    if (isDate && ZORUtil::ConvertIntToDate(day) > DateTime::MinValue) days.insert(days.end(), day);
  }
  return days;
}

}  // namespace

void ZORDailyStreakManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  SaveFreeToOrvaneCloudData(argWriter);
  argWriter.SetDateTime(LAST_GENERIC_NOTIFICATION_DATE_KEY, lastGenericNextDayScheduled);
  argWriter.SetInt(NEXT_GENERIC_NOTIFICATION_INDEX_KEY, nextGenericDailyStreakNotificationIndex);
  argWriter.SetBool(SEEN_GENERIC_NOTIFICATION_KEY, seenGenericDailyStreakNotification);
  argWriter.SetInt(LAST_POPUP_STREAK_SHOWN_KEY, lastPopupStreakShown);
  argWriter.SetString(SEEN_STREAK_POPUPS_KEY, Join(seenStreakPopUps));
  argWriter.SetString(LAST_SAVED_GOLD_TEXTURE_INFO_KEY, lastSavedGoldTextureInfo);
  argWriter.SetString(LAST_SAVED_SILVER_TEXTURE_INFO_KEY, lastSavedSilverTextureInfo);
  argWriter.SetBool(SHOULD_SHOW_NEW_FEATURE_POPUP_KEY, shouldShowDailyStreakNewFeaturePopup);
}

void ZORDailyStreakManager::SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) {
  writer.SetWallTime(LAST_WIN_DATE_KEY, lastWinDate);
  writer.SetWallTime(LAST_SEEN_WIN_ANIMATIONS_DATE_KEY, lastSeenWinAnimationsDate);
  writer.SetInt(HIGHEST_WIN_STREAK_KEY, _highestWinStreak);
  writer.SetWallTime(LAST_DAY_ATTEMPTED_SHOW_STREAK_HUB_STARTUP_KEY, lastDayAttemptedShowStreakHubStartup);
  writer.SetBool(SEEN_FREEZE_PROMPT_KEY, seenFreezePrompt);
  writer.SetString(ACTIVITY_DATES_KEY, Join(_days.won));
  writer.SetString(FREEZE_DATES_KEY, Join(_days.frozen));
  writer.SetBool(SHOW_UI_TRACKER_BADGE_KEY, showUiTrackerBadge);
  writer.SaveMyDataWithPrefix(_streakFreezeInventory, STREAK_FREEZE_PREFIX);
}

void ZORDailyStreakManager::LoadMyData(ZAVIStorageReader& argReader) {
  lastWinDate = argReader.GetDateTime(LAST_WIN_DATE_KEY, {});
  lastSeenWinAnimationsDate = argReader.GetDateTime(LAST_SEEN_WIN_ANIMATIONS_DATE_KEY, {});
  lastGenericNextDayScheduled = argReader.GetDateTime(LAST_GENERIC_NOTIFICATION_DATE_KEY, {});
  _highestWinStreak = argReader.GetInt(HIGHEST_WIN_STREAK_KEY, 0);
  lastDayAttemptedShowStreakHubStartup = argReader.GetDateTime(LAST_DAY_ATTEMPTED_SHOW_STREAK_HUB_STARTUP_KEY, {});
  showUiTrackerBadge = argReader.GetBool(SHOW_UI_TRACKER_BADGE_KEY, false);
  seenFreezePrompt = argReader.GetBool(SEEN_FREEZE_PROMPT_KEY, false);
  _days = {.won = ReadDays(argReader, ACTIVITY_DATES_KEY), .frozen = ReadDays(argReader, FREEZE_DATES_KEY)};
  nextGenericDailyStreakNotificationIndex = argReader.GetInt(NEXT_GENERIC_NOTIFICATION_INDEX_KEY, 0);
  seenGenericDailyStreakNotification = argReader.GetBool(SEEN_GENERIC_NOTIFICATION_KEY, false);
  lastPopupStreakShown = argReader.GetInt(LAST_POPUP_STREAK_SHOWN_KEY, 0);
  seenStreakPopUps = ReadNumbers(argReader, SEEN_STREAK_POPUPS_KEY);
  lastSavedGoldTextureInfo = argReader.GetString(LAST_SAVED_GOLD_TEXTURE_INFO_KEY, "");
  lastSavedSilverTextureInfo = argReader.GetString(LAST_SAVED_SILVER_TEXTURE_INFO_KEY, "");
  argReader.LoadMyDataWithPrefix(_streakFreezeInventory, STREAK_FREEZE_PREFIX);
  shouldShowDailyStreakNewFeaturePopup = argReader.GetBool(SHOULD_SHOW_NEW_FEATURE_POPUP_KEY, true);
}

// --- Other devices and accounts ---

void ZORDailyStreakManager::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader*) {
  const DateTime today = ZORDateTime::Today();
  const ZORStreakDays there{.won = ReadDays(newDataFromCloud, ACTIVITY_DATES_KEY),
                            .frozen = ReadDays(newDataFromCloud, FREEZE_DATES_KEY)};
  // If the player has won today on another device, the win brings the same rewards here.
  if (there.IsWon(today) && !IsActivityLogged(today)) LogDailyWinStreak(today, true, true);

  const auto later = [&newDataFromCloud](DateTime& date, const char* key) {
    date = std::max(date, newDataFromCloud.GetDateTime(key, {}));
  };
  later(lastWinDate, LAST_WIN_DATE_KEY);
  later(lastSeenWinAnimationsDate, LAST_SEEN_WIN_ANIMATIONS_DATE_KEY);
  later(lastDayAttemptedShowStreakHubStartup, LAST_DAY_ATTEMPTED_SHOW_STREAK_HUB_STARTUP_KEY);
  seenFreezePrompt |= newDataFromCloud.GetBool(SEEN_FREEZE_PROMPT_KEY, false);

  const ZORStreakDays::Days frozenHere = _days.frozen;
  _days.won.insert(there.won.begin(), there.won.end());
  // Leaves out freezes for today and later days. The other device may be in a time zone where today is already over.
  _days.frozen.insert(there.frozen.begin(), there.frozen.lower_bound(ZORUtil::ConvertDateToInt(today)));

  // Subtracts the freezes that this device has used since the last win, since the cloud doesn't know of them yet.
  ZORStreakFreezeInventory cloudInventory = _streakFreezeInventory;
  newDataFromCloud.LoadMyDataWithPrefix(cloudInventory, STREAK_FREEZE_PREFIX);
  int32_t cloudFreezes = cloudInventory.freezesAvailable();
  const auto lastWin = _days.GetLastWin(today);
  if (lastWin && GetCurrentStreak() > 0) {
    const auto since = frozenHere.upper_bound(ZORUtil::ConvertDateToInt(*lastWin));
    const auto until = frozenHere.upper_bound(ZORUtil::ConvertDateToInt(today));
    cloudFreezes -= static_cast<int32_t>(std::distance(since, until));
  }
  _streakFreezeInventory.freezesAvailable(std::max(_streakFreezeInventory.freezesAvailable(), cloudFreezes));
  TryUseAvailableStreakFreezes();  // Uses freezes for the missed days since the other device's last win.
  _highestWinStreak = std::max(_highestWinStreak, newDataFromCloud.GetInt(HIGHEST_WIN_STREAK_KEY, 0));
  RaiseHighestStreak();
  showUiTrackerBadge = (showUiTrackerBadge || newDataFromCloud.GetBool(SHOW_UI_TRACKER_BADGE_KEY, false)) &&
                       _streakFreezeInventory.freezesAvailable() > 0;
  const auto ui = ZAVUIManager::instance();
  if (ui && ui->dailyStreakHubController) ui->dailyStreakHubController->RefreshViews();
  if (ui && ui->progressionBarController) ui->progressionBarController->UpdateDailyStreakUITracker();
}

void ZORDailyStreakManager::ResetPlayerAccountData() {
  lastDayAttemptedShowStreakHubStartup = lastWinDate = lastSeenWinAnimationsDate = lastGenericNextDayScheduled = {};
  lastPopupStreakShown = -1;
  showUiTrackerBadge = false;
  _highestWinStreak = 0;
  nextGenericDailyStreakNotificationIndex = 0;
  _days = {};
  _streakFreezeInventory.freezesAvailable(0);
}

}  // namespace ZOR
