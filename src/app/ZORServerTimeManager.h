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

// The time of the maker's server, which players can't change, for daily content. Between the server's answers this
// class counts on by itself.
class ZORServerTimeManager final : public ZORSingletonManagerBehaviour<ZORServerTimeManager>,
                                   public virtual ZAVITimeProvider {
 public:
  // Receives the server's time, and whether the server has answered.
  using TimeRequestCompleted = engine::Callback<engine::DateTime, bool>;

  // The server's time as local time. Until the server has answered for the first time, the device's time.
  engine::DateTime currentTime() const override;
  // Like currentTime(), but also works in scenes without this manager.
  static engine::DateTime Now();
  bool hasEverReceivedServerTime() const { return serverTime != engine::DateTime(); }
  bool lastRequestSucceeded() const { return internalLastRequestSucceeded; }
  // Whether the server has answered since the app last came to the front. While the app was away, the player may have
  // changed the clock.
  bool lastRequestTrusted() const { return _lastRequestTrusted; }
  bool IsServerTimeAvailableAndTrusted() const { return internalLastRequestSucceeded && _lastRequestTrusted; }

  // Calls back in a later frame, or at once when there is no server. After a failure the callback gets the last known
  // time.
  void FetchLatestTime(TimeRequestCompleted argOnCompleted = nullptr);
  void FetchLatestTimeIfNeeded();
  // Runs an action that must not depend on the device's clock. The action gets the time of the last answer. If the last
  // request failed, the server is asked again; if that fails, too, the action gets no time and false.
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

  engine::DateTime serverTime;  // time in the last successful answer, in UTC; empty before the first one
  bool internalLastRequestSucceeded = false;
  bool _lastRequestTrusted = false;
  bool areThereActiveRequestForServerTime = false;
  // Both in seconds since the start of the game.
  double lastKnownServerTimeRequestTimeThisSession = 0.0;
  double lastServerRequestTime = 0.0;  // when `serverTime` arrived
};

}  // namespace ZOR
