#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "events/core/ZORTimedEventData.h"
#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZORStringBackedAsset.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORGameWonResult;
class ZORResultsController;

// The base of managers of events that last for some days. ZORTimedEventLibraryManager calls the functions for wins and
// prompts only while the manager has an active event.
class ZORTimedEventManagerBase : public engine::Component, public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  virtual std::shared_ptr<ZORTimedEventData> GetActiveEvent() const = 0;
  // Begins an event whose time has come, or ends an event whose time is over. Both return whether they did so.
  virtual bool AttemptToActivateEvent() = 0;
  virtual bool AttemptToDeactivateEvent() = 0;
  virtual void HandleAdParamsReady() = 0;

  virtual void OnGameWon() {}
  // Each Show function returns whether a prompt was shown.
  virtual bool ShowStartupPrompts() { return false; }
  virtual bool ShowPromptForDeal() { return false; }  // never in this game
  virtual bool ShowAfterGamePrompts() { return false; }
  virtual void ConfigureResultsScreen(const ZORGameWonResult& argResult, ZORResultsController& argResults) {}

  // The event's button on the table, and a message that appears once beside the button. An empty message isn't shown.
  virtual const ZORStringBackedAsset& GetToolbarAsset() const = 0;
  virtual bool ShouldShowToolbar() const { return GetActiveEvent() != nullptr; }
  virtual bool HandleToolbarButtonClicked() { return false; }
  virtual std::string GetToolbarMessageText() = 0;
  virtual void PopulatePlayerData(ZORTypedEventParameters& argParameters) const {}
};

}  // namespace ZOR
