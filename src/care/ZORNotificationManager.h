#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "care/notifications/ZORLocalNotificationServiceBase.h"
#include "care/notifications/ZORNotification.h"
#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

class ZORNotificationReceivedHistoryArchive;
class ZORSmartNotificationScheduler;
class ZORSmartNotificationSystemConfiguration;

// Schedules reminders that the phone shows while the game is closed. Features provide their reminders through
// ZAVINotificationProvider. A refresh cancels all scheduled reminders and asks the features again, so call
// RefreshLocalNotifications when a feature's reminders change.
class ZORNotificationManager : public ZORSingletonManagerBehaviour<ZORNotificationManager, engine::Component> {
 public:
  static constexpr const char* NOTIFICATION_CHANNEL_ID_DAILY_CHALLENGE = "DailyNotificationChannelID";
  static constexpr const char* NOTIFICATION_CHANNEL_ID_COME_BACK = "ComeBackNotificationChannelID";
  static constexpr const char* NOTIFICATION_CHANNEL_ID_NEW_GOALS = "NewGoalsNotificationChannelID";
  static constexpr const char* NOTIFICATION_CHANNEL_ID_PUZZLE_PIECE = "PuzzlePieceNotificationChannelID";
  static constexpr const char* NOTIFICATION_CHANNEL_ID_BRAIN_TRAIN_EVENT = "BrainTrainingEventNotificationChannelID";
  static constexpr const char* NOTIFICATION_CHANNEL_ID_DAILY_STREAK = NOTIFICATION_CHANNEL_ID_COME_BACK;

  // The first reminder of a feature has the first of its codes, the second reminder the second code, and so on.
  static constexpr ZORRequestCodes dailyChallengeRequestCodes[] = {
      ZORRequestCodes::DailyChallenge, ZORRequestCodes::DailyChallenge_2, ZORRequestCodes::DailyChallenge_3,
      ZORRequestCodes::DailyChallenge_4, ZORRequestCodes::DailyChallenge_5};
  static constexpr ZORRequestCodes newGoalsRequestCodes[] = {
      ZORRequestCodes::NewGoals, ZORRequestCodes::RetentionTwoDays, ZORRequestCodes::RetentionThreeDays,
      ZORRequestCodes::RetentionSevenDays, ZORRequestCodes::RetentionThirtyDays};
  static constexpr ZORRequestCodes newPuzzlePieceRequestCodes[] = {
      ZORRequestCodes::PuzzlePiece, ZORRequestCodes::PuzzlePiece_2, ZORRequestCodes::PuzzlePiece_3,
      ZORRequestCodes::PuzzlePiece_4, ZORRequestCodes::PuzzlePiece_5};
  static constexpr ZORRequestCodes brainTrainEventRequestCodes[] = {ZORRequestCodes::BrainTrainEvent};

  void Fields(engine::FieldVisitor& fields) override;
  void DoFirstUpdate() override;
  void OnAppPause();
  void OnAppResume();
  void OnAppQuit() { OnAppPause(); }
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

  void RegisterNotificationProvider(engine::Ref<ZAVINotificationProvider> argProvider);
  void UnRegisterNotificationProvider(engine::Ref<ZAVINotificationProvider> argProvider);
  // Returns the reminders that were scheduled.
  std::vector<ZORNotification> RefreshLocalNotifications();
  void CancelAllLocalNotifications();
  // Removes the notifications that the phone is showing.
  void ClearAllLocalNotifications();
  // Cancels all reminders until the next start of the game, for a player whose data was deleted.
  void StopUntilNextStart();

  bool localNotificationsEnabled() const { return localNotificationService->localNotificationsEnabled(); }
  bool localNotificationsDenied() const { return localNotificationService->localNotificationsDenied(); }
  std::string notificationStatus() const { return localNotificationService->notificationStatus(); }
  bool AreChannelNotificationsEnabled(const std::string& argChannelID) const {
    return localNotificationService->AreChannelNotificationsEnabled(argChannelID);
  }
  bool AreLocalNotificationsAllowedByDefault() const {
    return localNotificationService->AreLocalNotificationsAllowedByDefault();
  }
  bool showOSNotificationPromptAtFirstLaunch() const { return _showOSNotificationPromptAtFirstLaunch; }
  // Lets the phone ask the player for permission. Calls back with whether notifications are allowed.
  void RegisterForLocalNotifications(engine::Callback<bool> argOnAnswered) {
    localNotificationService->RegisterForLocalNotifications(argOnAnswered);
  }

  // A prompt that asks the player to allow reminders. Empty fields get default texts.
  struct PermissionPrompt {
    std::string channelID = NOTIFICATION_CHANNEL_ID_COME_BACK;
    std::string title;
    std::string mainText;
    std::string imagePath;
    engine::Callback<> onShown = nullptr;
  };
  // Returns false and shows nothing when reminders of the prompt's channel are allowed already.
  virtual bool AttemptToShowGenericNotificationPermissionPrompt(const PermissionPrompt& argPrompt);
  // Stores a prompt under a key, so that another part of the game can show it later.
  void SetPendingNotificationPermissionPrompt(std::string_view argKey, PermissionPrompt argPrompt);
  virtual bool AttemptToShowPendingNotificationPermissionPrompt(std::string_view argKey);
  // Call this when the player has accepted a prompt. The phone asks the player for permission, or its settings are
  // opened if the player has refused before. Calls back with whether notifications are allowed.
  void EnableFromPrompt(const std::string& argPopupName, engine::Callback<bool> argOnDone = nullptr);
  // Offers to open the phone's settings. After a refusal, notifications can only be allowed there.
  static void ShowOpenSettingsPrompt(engine::Callback<> argOnAccepted = nullptr,
                                     engine::Callback<> argOnDeclined = nullptr);

  // Null in this game, which sends each reminder at its own time.
  const std::shared_ptr<ZORSmartNotificationScheduler>& smartNotificationsScheduler() const {
    return _smartNotificationsScheduler;
  }
  // Adds parameters for the report of this start: the notifications that the player has probably seen since the last
  // start.
  void AddOnStartParameters(ZOREventParameters& argParameters);

  // Names of icons in the app package. A PC shows the game's own icon instead.
  virtual std::string DefaultSmallIconName() const { return "ic_notification"; }
  virtual std::string DefaultIconName() const { return ""; }

 protected:
  virtual LocString androidComebackNotificationMessage1() const;
  virtual LocString androidComebackNotificationMessage2() const;
  virtual LocString androidComebackNotificationMessage3() const;
  virtual bool ShouldScheduleComeBackNotifications() const { return true; }  // always in this game
  // Whether only one of several reminders for the same time is sent.
  virtual bool usesSameDateTimeNotificationPurging() const { return false; }  // never in this game
  virtual bool useNotificationReceivedTracking() const { return false; }      // never in this game
  virtual std::shared_ptr<ZORSmartNotificationScheduler> MakeSmartNotificationScheduler(
      engine::Ref<ZORSmartNotificationSystemConfiguration> argConfiguration) {
    return nullptr;
  }
  void OnWake() override;
  void ScheduleLocalNotification(const ZORNotification& notification);

  std::shared_ptr<ZORLocalNotificationServiceBase> localNotificationService =
      engine::Make<ZORLocalNotificationServiceBase>();

 private:
  void OnAdParamsReady();
  void ClearAndRefresh();
  std::vector<ZORNotification> ComeBackNotifications() const;
  std::vector<ZORNotification> ScheduleAll();

  // Set in the scene.
  bool _showOSNotificationPromptAtFirstLaunch = false;
  bool optInRefreshNotificationsOnPause = false;
  engine::Ref<ZORSmartNotificationSystemConfiguration> smartNotificationConfiguration;

  std::vector<engine::Ref<ZAVINotificationProvider>> notificationProviders;
  std::map<std::string, PermissionPrompt, std::less<>> pendingNotificationPrompts;
  bool adParamsReady = false;
  bool isStopped = false;
  std::shared_ptr<ZORSmartNotificationScheduler> _smartNotificationsScheduler;
  std::shared_ptr<ZORNotificationReceivedHistoryArchive> notificationReceivedArchive;
};

}  // namespace ZOR
