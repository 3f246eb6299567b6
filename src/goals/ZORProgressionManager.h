#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/core/Ref.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORDealBase;
class ZORGameWonExpResult;
class ZORPlayerProfile;
class ZORProgressionEvent;
struct ZORDailyChallengeResults;

// The player's level, and the experience that leads to the next one.
class ZORProgressionManager : public ZORSingletonManagerBehaviour<ZORProgressionManager>,
                              public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsProgressionEnabled() { return false; }
  // It knows its levels and the player.
  static bool IsInitialized() { return false; }
  // From a link of customer support. The owner checks the hash.
  virtual void AttemptRestoreFromUrl(const std::string& argRestoreLevel, const std::string& argRestoreHash) = 0;
  virtual std::shared_ptr<ZORGameWonExpResult> AddExpForGameWon(std::shared_ptr<ZORDealBase> argDealWon,
                                                                const ZORDailyChallengeResults& argDailyResults) = 0;
  virtual ZOREventParameters GetProgressionEventInformation() const = 0;
  virtual void progressionProfile(std::shared_ptr<ZORPlayerProfile> profile) = 0;
  virtual engine::Ref<ZORProgressionEvent> progressionEvent() const = 0;
  virtual uint32_t GetPlayerLevel() const = 0;
  virtual uint32_t GetTotalPlayerExp() const = 0;
  virtual uint32_t GetRemainingExpThresholdForNextPlayerLevel() const = 0;

  // What was earned and hasn't been shown waits in a queue. Of its first entry:
  virtual bool GetDeltaWillLevel() const = 0;
  virtual uint32_t GetDeltaCurrentLevel() const = 0;
  virtual uint32_t GetDeltaNextLevel() const = 0;
  virtual void DequeueProgressionDeltaQueue() = 0;
};

}  // namespace ZOR
