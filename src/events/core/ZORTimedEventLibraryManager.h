#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORGameWonResult;
class ZORResultsController;
class ZORTimedEventData;
class ZORTimedEventManagerBase;

// Makes sure that only one timed event, such as a community event, is active at a time. The managers of timed events
// are components of this object or of its children.
class ZORTimedEventLibraryManager : public ZORSingletonManagerBehaviour<ZORTimedEventLibraryManager> {
 public:
  using Manager = engine::Ref<ZORTimedEventManagerBase>;

  std::shared_ptr<ZORTimedEventData> GetActiveEvent() const;  // null when no event is active
  // Begins and ends events by today's date. Called before each deal.
  void UpdateActiveEventStatusIfNeeded();

  // The calls below are passed on to the manager of the active event. When no event is active they do nothing and
  // return false.
  void OnGameWon();
  // Adds the event's part to the results screen. Called when the screen's other parts are complete.
  void ConfigureResultsScreen(const ZORGameWonResult& argResult, ZORResultsController& argResults);
  bool ShowStartupPrompts();
  bool ShowPromptForDeal();
  bool ShowAfterGamePrompts();
  bool ShouldShowToolbar() const;
  void HandleToolbarButtonClicked();
  std::string GetToolbarMessageText();
  // Adds the state of each event to a report for analytics.
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;

  // Writes the time after the prefix, as in "Ends in 2 days". On the last day the time is in hours, minutes and
  // seconds.
  static std::string GetTimeLeftText(std::string prefix, double secondsLeft);

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  void OnWake() override;

 private:
  Manager GetActiveManager() const;
  void ChooseActiveEvent();
  void HandleAdParamsReady();

  std::vector<Manager> eventManagers;
};

}  // namespace ZOR
