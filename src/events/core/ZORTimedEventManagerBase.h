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

// A kind of event that lasts for some days. It stands on the library's object or below, and is asked for prompts and
// told of wins only while the library has its event as the active one.
class ZORTimedEventManagerBase : public engine::Component, public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  virtual std::shared_ptr<ZORTimedEventData> GetActiveEvent() const = 0;
  // Begins an event if there is one now, and ends it when it is over. Each answers whether it did.
  virtual bool AttemptToActivateEvent() = 0;
  virtual bool AttemptToDeactivateEvent() = 0;
  virtual void HandleAdParamsReady() = 0;

  virtual void OnGameWon() {}
  // Each answers whether one was shown.
  virtual bool ShowStartupPrompts() { return false; }
  virtual bool ShowPromptForDeal() { return false; }
  virtual bool ShowAfterGamePrompts() { return false; }
  virtual void ConfigureResultsScreen(const ZORGameWonResult& argResult, ZORResultsController& argResults) {}

  // The event's button on the table, and the message beside it, which is told once. An empty message isn't shown.
  virtual const ZORStringBackedAsset& GetToolbarAsset() const = 0;
  virtual bool ShouldShowToolbar() const { return GetActiveEvent() != nullptr; }
  virtual bool HandleToolbarButtonClicked() { return false; }
  virtual std::string GetToolbarMessageText() = 0;
  virtual void PopulatePlayerData(ZORTypedEventParameters& argParameters) const {}
};

}  // namespace ZOR
