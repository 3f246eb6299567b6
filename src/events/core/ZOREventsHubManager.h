#pragma once

#include <memory>
#include <string>

#include "engine/core/Dictionary.h"
#include "engine/core/Ref.h"
#include "events/core/ZAVIEventManager.h"
#include "events/core/ZAVIPlayfieldButton.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace engine {
class Texture;
}

namespace ZOR {

class ZORDealBase;

// The place where all events of the season stand side by side.
class ZOREventsHubManager : public ZORSingletonManagerBehaviour<ZOREventsHubManager>,
                            public virtual ZAVICloudSaveable,
                            public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsFeatureAvailable() { return false; }
  // Missing for the deals of no event.
  virtual engine::Ref<ZAVIEventManager> GetEventManagerForDeal(std::shared_ptr<ZORDealBase> argDeal) const = 0;
  // Missing while the table has none.
  virtual engine::Ref<ZAVIPlayfieldButton> eventsPlayfieldButton() const = 0;
  virtual bool AttemptToShowStartupPrompt() = 0;
  // What customer support gives back, by name; each event takes what it knows. True when one did.
  virtual bool HandleMultiRestoreParameters(const engine::Dictionary<std::string, std::string>& argParameters) = 0;
  virtual bool ShouldShowPlayfieldButton() const = 0;
  virtual std::shared_ptr<engine::Texture> GetPlayfieldButtonIcon() const = 0;  // missing without an event to show
  virtual void RefreshPlayfieldButtonBadge() = 0;
  virtual void ShowEventsHub() = 0;
  virtual void ShowEventsRewardCollection() = 0;  // the badges that the player has won
};

}  // namespace ZOR
