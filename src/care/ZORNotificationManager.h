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

// Reminders that the phone shows while the game is closed. Features say what they want to remind of
// (ZAVINotificationProvider); a refresh takes everything off the device and sets it anew, so nobody has to take back
// what is no longer true. Whoever changes what it wants asks for one.
class ZORNotificationManager : public ZORSingletonManagerBehaviour<ZORNotificationManager, engine::Component> {
 public:
  static constexpr const char* NOTIFICATION_CHANNEL_ID_DAILY_CHALLENGE = "DailyNotificationChannelID";
  static constexpr const char* NOTIFICATION_CHANNEL_ID_COME_BACK = "ComeBackNotificationChannelID";
  static constexpr const char* NOTIFICATION_CHANNEL_ID_NEW_GOALS = "NewGoalsNotificationChannelID";
  static constexpr const char* NOTIFICATION_CHANNEL_ID_PUZZLE_PIECE = "PuzzlePieceNotificationChannelID";
  static constexpr const char* NOTIFICATION_CHANNEL_ID_BRAIN_TRAIN_EVENT = "BrainTrainingEventNotificationChannelID";
  static constexpr const char* NOTIFICATION_CHANNEL_ID_DAILY_STREAK = NOTIFICATION_CHANNEL_ID_COME_BACK;

  // The n-th reminder of a feature has the n-th code.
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
  // Answers what was scheduled.
  std::vector<ZORNotification> RefreshLocalNotifications();
  void CancelAllLocalNotifications();
  // Removes notifications that were already shown from the phone's list.
  void ClearAllLocalNotifications();
  // For a player whose data was deleted: no reminders until the game starts anew.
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
  // The phone asks the player. Answers whether notifications are on now.
  void RegisterForLocalNotifications(engine::Callback<bool> argOnAnswered) {
    localNotificationService->RegisterForLocalNotifications(argOnAnswered);
  }

  // Asks whether reminders may come. Fields that are left out get the texts of the prompt for come-back reminders.
  struct PermissionPrompt {
    std::string channelID = NOTIFICATION_CHANNEL_ID_COME_BACK;
    std::string title;
    std::string mainText;
    std::string imagePath;
    engine::Callback<> onShown = nullptr;
  };
  // Answers whether it was shown: not when the channel's notifications are on already.
  virtual bool AttemptToShowGenericNotificationPermissionPrompt(const PermissionPrompt& argPrompt);
  // Keeps a prompt for later. Another part of the game shows it by its key.
  void SetPendingNotificationPermissionPrompt(std::string_view argKey, PermissionPrompt argPrompt);
  virtual bool AttemptToShowPendingNotificationPermissionPrompt(std::string_view argKey);
  // Call this when the player has said yes to a prompt, whose name is for analytics. The phone asks the player only
  // once; after a refusal this opens the phone's settings. The callback hears whether notifications are on now.
  void EnableFromPrompt(const std::string& argPopupName, engine::Callback<bool> argOnDone = nullptr);
  // After a refusal only the phone's own settings can allow notifications. Offers to open them.
  static void ShowOpenSettingsPrompt(engine::Callback<> argOnAccepted = nullptr,
                                     engine::Callback<> argOnDeclined = nullptr);

  // Spreads what the features want over the days. Missing where each comes at its own time.
  const std::shared_ptr<ZORSmartNotificationScheduler>& smartNotificationsScheduler() const {
    return _smartNotificationsScheduler;
  }
  // For the report of a start: what the player should have seen since the last one.
  void AddOnStartParameters(ZOREventParameters& argParameters);

  // The icons' names in the app package. A desktop shows the game's own.
  virtual std::string DefaultSmallIconName() const { return "ic_notification"; }
  virtual std::string DefaultIconName() const { return ""; }

 protected:
  virtual LocString androidComebackNotificationMessage1() const;
  virtual LocString androidComebackNotificationMessage2() const;
  virtual LocString androidComebackNotificationMessage3() const;
  virtual bool ShouldScheduleComeBackNotifications() const { return true; }
  // Keeps one of those that would come at the same moment.
  virtual bool usesSameDateTimeNotificationPurging() const { return false; }
  virtual bool useNotificationReceivedTracking() const { return false; }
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
