#include "app/ZORThemeEvents.h"

#include <algorithm>
#include <set>

#include "app/ZORGameManagerBase.h"
#include "app/ZORThemeEventSpecifications.h"
#include "appearance/customize/ZORCustomizePreviewController.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/ZORLooks.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "engine/render/Texture.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using Keys = ZORAnalyticsKeys;

constexpr const char* THEME_EVENTS_HANDLED_KEY_PREFIX = "ZORThemeEvents_Handled_";
constexpr const char* CUSTOMIZATION_REMINDER_SCHEDULED_DATE_KEY = "ZORCustomizationReminderScheduledDateKey";
constexpr const char* THEME_EVENTS_ENABLE_NEW_THEME_IN_GAME_NOTIFICIATION_KEY =
    "ZORThemeEvents_EnableInGameNotificationKey";

std::string EventHandledKeyForEventPeriod(const ZOREventPeriod& period) {
  return THEME_EVENTS_HANDLED_KEY_PREFIX + period.title;
}

// A season without a name isn't reported.
void Log(const char* event, const std::string& season) {
  if (season.empty()) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event, {{"iambackground", season}});
}

}  // namespace

// --- Seasons ---

void ZORThemeEvents::themeEventSpecs(engine::Ref<ZORThemeEventSpecifications> specs) {
  _themeEventSpecs = specs;
  eventPeriods.clear();
  std::vector<ZOREventPeriod> periods;
  std::set<std::string> titles;
  for (const ThemeEvent& theme : specs->themeEventSpecifications) {
    if (theme.title.empty()) {
      return ZORLogger::LogErrorFormat("Theme Event from {0}/{1} to {2}/{3} does not have a title", theme.startMonth,
                                       theme.startDay, theme.endMonth, theme.endDay);
    }
    if (!titles.insert(theme.title).second) {
      return ZORLogger::LogErrorFormat("Multiple Theme Events with title {0}. Theme event titles must be unique",
                                       theme.title);
    }
    periods
        .emplace_back(static_cast<int32_t>(theme.startMonth), theme.startDay, static_cast<int32_t>(theme.endMonth),
                      theme.endDay)
        .title = theme.title;
  }
  for (ZOREventPeriod& outer : periods) {
    for (const ZOREventPeriod& inner : periods) {
      if (&inner != &outer && outer.ContainsEventPeriod(inner)) outer.AddEmbeddedPeriod(inner);
    }
  }
  eventPeriods = std::move(periods);
}

const ZOREventPeriod* ZORThemeEvents::GetThemeEventForDate(engine::DateTime date) const {
  const auto found = std::find_if(eventPeriods.begin(), eventPeriods.end(),
                                  [date](const ZOREventPeriod& period) { return period.ContainsDate(date); });
  return found == eventPeriods.end() ? nullptr : &*found;
}

const ZORThemeEventSpecification* ZORThemeEvents::ThemeEventOf(const ZOREventPeriod& period) const {
  if (!_themeEventSpecs) return nullptr;
  const auto& themes = _themeEventSpecs->themeEventSpecifications;
  const auto found = std::find_if(themes.begin(), themes.end(),
                                  [&period](const ThemeEvent& theme) { return theme.title == period.title; });
  return found == themes.end() ? nullptr : &*found;
}

bool ZORThemeEvents::IsThemeCurrentlySet(const ThemeEvent& theme) {
  const auto logic = ZORGameLogic::instance();
  return logic->currentBackground() && logic->currentCardBack() &&
         logic->currentBackground()->UniqueId() == theme.backgroundCustomizationId &&
         logic->currentCardBack()->UniqueId() == theme.cardBackCustomizationId;
}

// --- The offer ---

bool ZORThemeEvents::AttemptToShowThemeEventMessageBox() {
  if (ZORGameManagerBase::instance()->isFreshInstall()) return false;
  const engine::DateTime now = ZORDateTime::Now();
  const ZOREventPeriod* const season = GetThemeEventForDate(now);
  if (season && season->yearLastHandled != season->GetStartYearForDate(now)) {
    if (!_inGameNotificationsEnabled) return false;
    const ThemeEvent& theme = *ThemeEventOf(*season);
    const bool isNews = !IsThemeCurrentlySet(theme);
    if (isNews) {
      ShowThemeEventMessageboxForEventPeriod(*season);
    } else {
      Log(Keys::IAM_ALREADY_SET, theme.messageBoxShowEventName);
    }
    eventPeriods[static_cast<size_t>(season - eventPeriods.data())].yearLastHandled = season->GetStartYearForDate(now);
    return isNews;
  }
  if (!ShouldShowCustomizationReminder()) return false;
  ShowCustomizationReminderMessagebox();
  return true;
}

void ZORThemeEvents::ShowThemeEventMessageboxForEventPeriod(const ZOREventPeriod& period, engine::Callback<> onClosed) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::NEW_THEME_TITLE,
                                 .text = LocKey::ZOR::NEW_THEME_MESSAGE,
                                 .button1 = {LocKey::ZOR::CLOSE, ZORMessageBoxButtonColor::Grey},
                                 .button2 = {LocKey::ZOR::PREVIEW}};
  const ThemeEvent* const theme = ThemeEventOf(period);
  if (!theme) {
    return ZORLogger::LogErrorFormat("Unable to locate Theme Event for event \"{0}\"", period.title);
  }
  const auto ui = ZAVUIManager::instance();
  const engine::Callback<> later{
      this, [this, season = theme->messageBoxShowEventName, onClosed] { OnLater(season, onClosed); }};
  messageBox =
      ui->CreatePrompt(kPrompt, later, {this, [this, theme = *theme] { MessageboxPreviewThemeFromSpec(theme); }});
  if (theme->messageBoxTextKey.IsValid()) {
    messageBox->SetMainText(theme->messageBoxTextKey.Get(ZORGameManagerBase::instance()->GetAppTitle()));
  }
  messageBox->SetImage(theme->messageBoxImage)
      .SetCheckBox(ZORLocalization::Get(LocKey::ZOR::DONT_SHOW_AGAIN), false)
      .SetCancelAction(later)
      .SetOnDismissedAction({this, [this] {  // after any of the buttons
                               if (!messageBox->IsChecked()) return;
                               _inGameNotificationsEnabled = false;
                               ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                                             Keys::IAM_NOTIFICATION_DISABLED);
                             }});
  // Shows the offered card back instead of the season's picture, if the card back can be loaded.
  const auto logic = ZORGameLogic::instance();
  const auto options = logic ? logic->playCustomizationOptions : nullptr;
  if (const auto back = options ? options->GetCardBackForId(theme->cardBackCustomizationId) : nullptr) {
    if (ZORAsset<engine::Texture> picture = back->LoadDefaultAsset()) {
      messageBox->SetImage(std::move(picture)).ChangeImageSizeUsingImageAspectRatio(1.0f, 1.0f);
    }
  }
  ui->ShowMessageBox(messageBox);
  Log(Keys::IAM_BACKGROUND, theme->messageBoxShowEventName);
}

void ZORThemeEvents::OnLater(const std::string& season, const engine::Callback<>& onClosed) {
  Log(Keys::IAM_LATER, season);
  onClosed();
  reminderScheduledTime = ZORDateTime::Now().AddDays(1);
}

void ZORThemeEvents::MessageboxPreviewThemeFromSpec(const ThemeEvent& theme) {
  const auto logic = ZORGameLogic::instance();
  const auto& options = *logic->playCustomizationOptions;
  const ZORLooks looks{.background = options.GetBackgroundForIdOrDefault(theme.backgroundCustomizationId),
                       .cardFace = logic->currentCardFace(),
                       .cardBack = options.GetCardBackForIdOrDefault(theme.cardBackCustomizationId)};
  ZAVUIManager::instance()->ShowCustomizePreviewer(
      ZORCustomizePreviewType::HolidayTheme, looks,
      {this, [season = theme.messageBoxShowEventName] { Log(Keys::IAM_SET, season); }},
      {this, &ZORThemeEvents::ShowCustomizationReminderMessagebox});
  Log(Keys::IAM_PREVIEW, theme.messageBoxShowEventName);
}

// --- The reminder of the seasonal looks ---

bool ZORThemeEvents::ShouldShowCustomizationReminder() const {
  return reminderScheduledTime != engine::DateTime() &&
         ZORDateTime::UnlessFarAhead(reminderScheduledTime) <= ZORDateTime::Now();
}

void ZORThemeEvents::ShowCustomizationReminderMessagebox() {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::REMINDER_THEME_TITLE,
                                 .text = LocKey::ZOR::REMINDER_THEME_MESSAGE,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_ChangeBackground_",
                                 .button1 = {LocKey::ZOR::AWESOME}};
  const engine::Callback<> forget{this, [this] { reminderScheduledTime = {}; }};
  ZAVUIManager::instance()->ShowPrompt(kPrompt, forget)->SetCancelAction(forget);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::IAM_BACKGROUND);
}

// --- Saving ---

void ZORThemeEvents::SaveMyData(ZAVIStorageWriter& writer) {
  if (!_themeEventSpecs) return;
  for (const ZOREventPeriod& period : eventPeriods) {
    if (period.yearLastHandled >= 1) writer.SetInt(EventHandledKeyForEventPeriod(period), period.yearLastHandled);
  }
  writer.SetDateTime(CUSTOMIZATION_REMINDER_SCHEDULED_DATE_KEY, reminderScheduledTime);
  writer.SetBool(THEME_EVENTS_ENABLE_NEW_THEME_IN_GAME_NOTIFICIATION_KEY, _inGameNotificationsEnabled);
}

void ZORThemeEvents::LoadMyData(ZAVIStorageReader& reader) {
  for (ZOREventPeriod& period : eventPeriods) {
    period.yearLastHandled = reader.GetInt(EventHandledKeyForEventPeriod(period), 0);
  }
  reminderScheduledTime = reader.GetDateTime(CUSTOMIZATION_REMINDER_SCHEDULED_DATE_KEY, {});
  _inGameNotificationsEnabled = reader.GetBool(THEME_EVENTS_ENABLE_NEW_THEME_IN_GAME_NOTIFICIATION_KEY, true);
}

// A cloud save without this setting doesn't change the player's choice.
void ZORThemeEvents::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader*) {
  _inGameNotificationsEnabled &=
      newDataFromCloud.GetBool(THEME_EVENTS_ENABLE_NEW_THEME_IN_GAME_NOTIFICIATION_KEY, true);
}

void ZORThemeEvents::ResetPlayerAccountData() {
  for (ZOREventPeriod& period : eventPeriods) period.yearLastHandled = 0;
  _inGameNotificationsEnabled = true;
  reminderScheduledTime = {};
}

}  // namespace ZOR
