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

// Of all events that last for some days, this lets only one be on at a time. Their managers stand on its object or
// below; the first one that has an event may begin it. The events of the hub don't pass through here.
class ZORTimedEventLibraryManager : public ZORSingletonManagerBehaviour<ZORTimedEventLibraryManager> {
 public:
  using Manager = engine::Ref<ZORTimedEventManagerBase>;

  std::shared_ptr<ZORTimedEventData> GetActiveEvent() const;  // null without one
  // Asked before each deal, since events follow the date.
  void UpdateActiveEventStatusIfNeeded();

  // These are handed to the manager of the active event. Without one nothing happens, and the answer is false.
  void OnGameWon();
  // For the results of a won deal, once the rest of them is there.
  void ConfigureResultsScreen(const ZORGameWonResult& argResult, ZORResultsController& argResults);
  bool ShowStartupPrompts();
  bool ShowPromptForDeal();
  bool ShowAfterGamePrompts();
  bool ShouldShowToolbar() const;
  void HandleToolbarButtonClicked();
  std::string GetToolbarMessageText();
  // For analytics: how each event stands.
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;

  // "Ends in 2 days", after that prefix; the last day in hours, minutes and seconds.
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
