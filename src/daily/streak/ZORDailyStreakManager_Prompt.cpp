#include <algorithm>

#include "care/ZORNotificationManager.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "daily/streak/ZORDailyStreakPromptController.h"
#include "engine/scene/Fields.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {

namespace {

using Prompt = engine::Ref<ZORDailyStreakPromptController>;
using Hooks = ZORCoreAudioHooks;

constexpr const char* CHANNEL = ZORNotificationManager::NOTIFICATION_CHANNEL_ID_DAILY_STREAK;

std::string PopupName(int32_t streak, bool isGeneric) {
  return isGeneric ? "GenericNotificationReminder"
                   : engine::Format("{0}{1}Days", ZORAnalyticsKeys::BASE_STREAK_POPUP, streak);
}

}  // namespace

void ZORStreakPopUpConfigData::Fields(engine::FieldVisitor& fields) {
  fields("streakCount", streakCount);
  fields("popupBodyText", popupBodyText);
}

bool ZORDailyStreakManager::AttemptToShowDailyStreakNotification() {
  if (ZORNotificationManager::instance()->AreChannelNotificationsEnabled(CHANNEL)) return false;
  const int32_t streak = GetCurrentStreak();
  if (PassesStreakNotificationRules(streak)) {
    const auto config = std::ranges::find(dailyStreakPopupConfig, streak, &ZORStreakPopUpConfigData::streakCount);
    ShowNotificationPopup(streak, config->popupBodyText.Get(streak), false);
    lastPopupStreakShown = streak;
    seenStreakPopUps.push_back(streak);
    return true;
  }
  if (PassesGenericStreakNotificationRules()) {
    ShowNotificationPopup(streak, ZORLocalization::Get(LocKey::ZOR::DAILY_STREAK_POP_UP_NOTIFICATION_STREAK_GENERIC),
                          true);
    seenGenericDailyStreakNotification = true;
    return true;
  }
  return false;
}

// Never lets the game ask about reminders on two days in a row.
bool ZORDailyStreakManager::PassesStreakNotificationRules(int32_t argStreak) const {
  const auto isSeen = [&] { return std::ranges::find(seenStreakPopUps, argStreak) != seenStreakPopUps.end(); };
  return !_days.won.empty() && argStreak != lastPopupStreakShown + 1 && !isSeen() &&
         std::ranges::any_of(dailyStreakPopupConfig,
                             [argStreak](const auto& config) { return config.streakCount == argStreak; });
}

bool ZORDailyStreakManager::PassesGenericStreakNotificationRules() const {
  return !_days.won.empty() && !seenGenericDailyStreakNotification && ZORGameLogic::instance()->HasGameBeenWon();
}

void ZORDailyStreakManager::ShowNotificationPopup(int32_t streak, const std::string& text, bool isGeneric) {
  const auto ui = ZAVUIManagerBase::instance();
  const Prompt prompt =
      ui->InstantiateMultiLayoutUI<ZORDailyStreakPromptController>(ui->prefabDefs().dailyStreakPopUpPromptPath);
  if (!prompt) return;
  prompt->Configure(
      streak, text, isGeneric,
      {this, [this, streak, isGeneric, prompt] { OnNotificationPopupEnabledPressed(streak, isGeneric, prompt); }},
      {this, [this, streak, isGeneric, prompt] { OnNotificationPopupClosedPressed(streak, isGeneric, prompt); }});
  ui->ShowView(prompt, {.playDefaultSound = false});
  ZORAnalyticsManager::FirePopupShownEvent(PopupName(streak, isGeneric));
  Hooks::Play(&Hooks::dailyStreakNotificationPopupShow);
}

void ZORDailyStreakManager::OnNotificationPopupEnabledPressed(int32_t argStreak, bool argIsGeneric, Prompt argPrompt) {
  ZORNotificationManager::instance()->EnableFromPrompt(PopupName(argStreak, argIsGeneric),
                                                       {this, [argPrompt](bool isOn) {
                                                          if (isOn)
                                                            Hooks::Play(&Hooks::dailyStreakNotificationEnablePressed);
                                                          ZAVUIManagerBase::instance()->DismissView(argPrompt);
                                                        }});
}

void ZORDailyStreakManager::OnNotificationPopupClosedPressed(int32_t argStreak, bool argIsGeneric, Prompt argPrompt) {
  Hooks::Play(&Hooks::dailyStreakNotificationPopupClose);
  ZAVUIManagerBase::instance()->DismissView(argPrompt, {.playDefaultSound = false});
  ZORAnalyticsManager::FirePopupClickedEvent(PopupName(argStreak, argIsGeneric), "Close");
}

}  // namespace ZOR
