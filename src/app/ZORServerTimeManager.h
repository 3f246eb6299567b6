#pragma once

#include <cstdint>
#include <string>

#include "app/ZAVITimeProvider.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZAVRESTResponse;
class ZORPlatformStrings;

// The time of the maker's server, which players can't change: daily content goes by it. Between two answers it runs on
// by itself.
class ZORServerTimeManager final : public ZORSingletonManagerBehaviour<ZORServerTimeManager>,
                                   public virtual ZAVITimeProvider {
 public:
  // The server's time, and whether it could be had.
  using TimeRequestCompleted = engine::Callback<engine::DateTime, bool>;

  // The device's time until the server has answered for the first time. All times here are local ones.
  engine::DateTime currentTime() const override;
  // The same, but also works in scenes without this manager.
  static engine::DateTime Now();
  bool hasEverReceivedServerTime() const { return serverTime != engine::DateTime(); }
  bool lastRequestSucceeded() const { return internalLastRequestSucceeded; }
  // The player can't have moved the clock since the last answer. The trust ends when the app comes back to the front.
  bool lastRequestTrusted() const { return _lastRequestTrusted; }
  bool IsServerTimeAvailableAndTrusted() const { return internalLastRequestSucceeded && _lastRequestTrusted; }

  // Answers in a later frame, or at once when nobody can be asked; after a failure with the last known time.
  void FetchLatestTime(TimeRequestCompleted argOnCompleted = nullptr);
  void FetchLatestTimeIfNeeded();
  // For actions that must not run on a date that the player has made up. If the last request succeeded, the action gets
  // its time at once, else that of a new request. If this fails, too, it gets no time and false.
  void PerformTimeDependentAction(TimeRequestCompleted argAction);
  bool HasEnoughTimePassedSinceLastServerTimeRequest(int32_t argRequiredMinutes) const;
  void OnResume();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  void HandleResponse(const ZAVRESTResponse& response);
  engine::DateTime lastServerTime() const;

  // Set in the scene.
  engine::Ref<ZORPlatformStrings> baseURL;
  engine::Ref<ZORPlatformStrings> getTimeURL;

  engine::DateTime serverTime;  // of the last good answer, UTC; none before it
  bool internalLastRequestSucceeded = false;
  bool _lastRequestTrusted = false;
  bool areThereActiveRequestForServerTime = false;
  // Real time since the start.
  double lastKnownServerTimeRequestTimeThisSession = 0.0;
  double lastServerRequestTime = 0.0;  // when that answer came
};

}  // namespace ZOR
