#pragma once

#include <memory>

#include "events/core/ZAVIPlayfieldButton.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace engine {
class Texture;
}

namespace ZOR {

// The place where all events of the season stand side by side.
class ZOREventsHubManager : public ZORSingletonManagerBehaviour<ZOREventsHubManager>,
                            public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual bool AttemptToShowStartupPrompt() = 0;
  virtual engine::Ref<ZAVIPlayfieldButton> eventsPlayfieldButton() const = 0;
  virtual bool ShouldShowPlayfieldButton() const = 0;
  virtual std::shared_ptr<engine::Texture> GetPlayfieldButtonIcon() const = 0;  // missing without an event to show
  virtual void ShowEventsHub() = 0;
};

}  // namespace ZOR
