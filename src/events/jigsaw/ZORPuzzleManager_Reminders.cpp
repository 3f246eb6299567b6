#include "app/ZORGameManagerBase.h"
#include "care/ZORNotificationManager.h"
#include "events/jigsaw/ZORPuzzleDetailController.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "foundation/ZORDateTime.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

using enum LocKey::ZOR;

constexpr const char* NOTIFICATION_FLAG = "isPuzzlePieceReminder";

struct Reminder {
  int32_t days;
  LocKey::ZOR body;
};
constexpr Reminder REMINDERS[] = {{1, PUZZLE_PIECE_NOTIFICATION_D1_BODY},
                                  {2, PUZZLE_PIECE_NOTIFICATION_D2_BODY},
                                  {3, PUZZLE_PIECE_NOTIFICATION_D3_BODY},
                                  {7, PUZZLE_PIECE_NOTIFICATION_D7_BODY},
                                  {30, PUZZLE_PIECE_NOTIFICATION_D30_BODY}};

// Updates the switch for reminders on the screen of a puzzle, if that screen is open.
void RefreshDetail() {
  if (const auto detail = ZAVUIManagerBase::instance()->GetShowingUI<ZORPuzzleDetailController>())
    detail->RefreshNotificationToggle();
}

}  // namespace

std::vector<ZORNotification> ZORPuzzleManager::GetLocalNotificationsToSchedule() {
  if (!_puzzlePieceNotificationsEnabled || !HasIncompletePuzzles()) return {};
  const auto manager = ZORNotificationManager::instance();
  const engine::DateTime today = ZORDateTime::Now().date();
  std::vector<ZORNotification> notifications;
  for (const auto& [days, body] : REMINDERS) {
    const auto code = static_cast<int32_t>(ZORNotificationManager::newPuzzlePieceRequestCodes[notifications.size()]);
    notifications.push_back(
        {.requestCode = code,
         .notificationChannelID = ZORNotificationManager::NOTIFICATION_CHANNEL_ID_PUZZLE_PIECE,
         .title = ZORLocalization::Get(PUZZLE_PIECE_NOTIFICATION_TITLE),
         .body = ZORLocalization::Get(body, ZORGameManagerBase::instance()->GetAppTitle()),
         .fireDate = today.AddDays(days).AddHours(notificationHour),
         .iconName = manager->DefaultSmallIconName(),
         .largeIconName = manager->DefaultIconName(),
         .userInfo = {
             {NOTIFICATION_FLAG, true}, {ZORNotification::ID_KEY, code}, {ZORNotification::INTERVAL_KEY, days}}});
  }
  return notifications;
}

// --- The player's setting ---

void ZORPuzzleManager::SetPuzzlePieceNotificationsEnabled(bool argEnabled) {
  if (!argEnabled || !puzzlePieceVisualsEnabled) return DoSetPuzzlePieceNotificationsEnabled(false);
  EnablePuzzlePieceNotifications(nullptr, true);
}

void ZORPuzzleManager::EnablePuzzlePieceNotifications(engine::Callback<bool> argOnAnswered,
                                                      bool argOnlyEnableIfPermissionGranted) {
  const engine::Callback<bool> enable{this, [this, argOnAnswered](bool isAllowed) {
                                        if (!_puzzlePieceNotificationsEnabled) {
                                          isAllowed ? DoSetPuzzlePieceNotificationsEnabled(true)
                                                    : ShowOpenOSNotificationPagePrompt();
                                        }
                                        argOnAnswered(isAllowed);
                                      }};
  if (!argOnlyEnableIfPermissionGranted) return enable(true);
  ZORNotificationManager::instance()->RegisterForLocalNotifications(enable);
}

void ZORPuzzleManager::SetPuzzlePieceVisualsEnabled(bool argEnabled) {
  puzzlePieceVisualsEnabled = argEnabled;
  if (!argEnabled) DoSetPuzzlePieceNotificationsEnabled(false);
}

void ZORPuzzleManager::DoSetPuzzlePieceNotificationsEnabled(bool enabled) {
  _puzzlePieceNotificationsEnabled = enabled;
  ZORNotificationManager::instance()->RefreshLocalNotifications();
  if (enabled) ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "TurnedOnPuzzleNotifications");
}

void ZORPuzzleManager::ShowOpenOSNotificationPagePrompt() {
  ZORNotificationManager::ShowOpenSettingsPrompt({this, [this] { DoSetPuzzlePieceNotificationsEnabled(true); }},
                                                 {this, RefreshDetail});
}

// Switches the reminders off if the player has taken away the phone's permission.
void ZORPuzzleManager::VerifyNotificationsEligibility() {
  if (!_puzzlePieceNotificationsEnabled || ZORNotificationManager::instance()->localNotificationsEnabled()) return;
  _puzzlePieceNotificationsEnabled = false;
  ZORGameManagerBase::instance()->UpdateSettingsMenu();
  RefreshDetail();
}

}  // namespace ZOR
