#pragma once

#include <memory>
#include <string>

#include "events/core/ZAVIDealEventManager.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace engine {
class Texture;
}

namespace ZOR {

// A goal that lasts a week.
class ZORWeeklyEventsManager : public ZORSingletonManagerBehaviour<ZORWeeklyEventsManager>,
                               public virtual ZAVIDealEventManager,
                               public virtual ZAVICloudSaveable {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual void OnAppResume() = 0;
  // From a link of customer support. The owner checks the hash.
  virtual void AttemptBadgeCollectionRestoreFromUrl(const std::string& argCode, const std::string& argHash) = 0;
  virtual bool AttemptToShowEndEventPrompt() = 0;
  virtual bool AttemptToShowStartupPrompt() = 0;
  virtual bool ShouldShowPlayfieldButton() const = 0;
  virtual bool eventCompleted() const = 0;
  // For the event of an offer that is made while one of its deals is in play.
  virtual ZOREventParameters GetWeeklyEventsRVTreasureData() const = 0;
  // For analytics: how its event stands.
  virtual void PopulatePlayerData(ZORTypedEventParameters& argParameters) const = 0;
  // Counts on from event to event.
  virtual int32_t GetCurrentWeekIndex() const = 0;
  virtual std::shared_ptr<engine::Texture> GetBadgeTexture() const = 0;  // missing without an event
};

}  // namespace ZOR
