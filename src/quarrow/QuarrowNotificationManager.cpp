#include "quarrow/QuarrowNotificationManager.h"

#include "care/notifications/ZORAndroidNotificationService.h"

namespace ZOR {

void QuarrowNotificationManager::OnWake() {
  // The phone's settings show these names, which are English in all languages.
  static const std::vector<ZORNotificationChannel> CHANNELS = {
      {NOTIFICATION_CHANNEL_ID_DAILY_CHALLENGE, "Quarrow Solitaire Daily Challenges", "Daily Challenge reminder"},
      {NOTIFICATION_CHANNEL_ID_COME_BACK, "Quarrow Solitaire Notifications", "Notifications for Quarrow Solitaire"},
      {NOTIFICATION_CHANNEL_ID_NEW_GOALS, "Quarrow Solitaire Goals", "Goals reminder"},
      {NOTIFICATION_CHANNEL_ID_BRAIN_TRAIN_EVENT, "Quarrow Solitaire Brain Training Event",
       "Brain Training Event reminder"},
      {NOTIFICATION_CHANNEL_ID_PUZZLE_PIECE, "Quarrow Solitaire Puzzle Pieces", "Puzzle Piece reminder"},
  };
  localNotificationService = engine::Make<ZORAndroidNotificationService>(*this, CHANNELS);
  ZORNotificationManager::OnWake();
}

ENGINE_COMPONENT(QuarrowNotificationManager)

}  // namespace ZOR
