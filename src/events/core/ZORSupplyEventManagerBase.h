#pragma once

#include <string>
#include <vector>

#include "events/core/ZOREventManagerBase.h"
#include "events/core/ZORSupplyEventInstance.h"

namespace ZOR {

// The base of managers whose events have no deals of their own. Wins in ordinary deals bring a supply, such as jigsaw
// pieces or watering cans, which the player uses on the event's board. A derived class provides the board.
class ZORSupplyEventManagerBase : public ZOREventManagerBase {
 public:
  // Whether an ordinary deal is in play while the event is running.
  bool IsPlayingEventDeal() const override;
  // Called when an ordinary deal was won while the event is running.
  virtual void OnDealComplete() = 0;
  virtual bool IsUserEngagedInEvent() const = 0;
  void SetBadgeNumberOffset(int32_t argOffset);
  void NewEventPromptPlayNowPressed() override;

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void ResetPlayerAccountData() override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) override;

 protected:
  // --- For derived classes to override ---

  // Whether the last win has brought something that the player hasn't been shown yet.
  virtual bool IsSupplyPending() const = 0;
  virtual void ClearPendingSupply() = 0;
  virtual bool HasEverOpenedBoard() const = 0;
  virtual void CloseBoard() = 0;
  virtual std::string viewedActiveEventKey() const { return "ShouldShowActiveEventBouncingBox"; }
  // A saved yes or no, such as whether the player has seen an explanation.
  struct Switch {
    const char* key;
    bool& isOn;
    bool isOfDevice = false;  // if false, the value follows the player to other devices
    bool isOnAtFirst = false;
  };
  virtual std::vector<Switch> savedSwitches() = 0;
  // What analytics report as the entry point when the player opens the board from the prompt of a new event.
  virtual std::string promptEntryPoint() const = 0;

  // --- For derived classes to call ---

  // Whether to show what the last win has brought: in the results if isResultsScreen is true, otherwise in an animation
  // before the results.
  bool ShouldShowWinningSequence(bool isResultsScreen) const;
  // A toast at the events' button reminds the player of unused supplies, such as watering cans. A tap on the toast
  // opens the hub.
  bool CanRemindOfSupply() const;
  void RemindOfSupply(std::string text, engine::Callback<> onShown);
  // Closes the screen from which the player has opened the event's board: the play menu or the hub.
  static void CloseWhatLedToBoard();
  void GoOnToNextDeal();

  void HandleEventStarted(const Event& event) override;
  void HandleEventExpired(const Event& event) override;
  bool CloseExpiredEvent(const Event& event) override;
  void MergeActiveEvent(const ZOREventInstance& cloud) override;

  // Whether the player has opened the board of the active event.
  bool hasViewedActiveEvent = false;

 private:
  void OnNewWin();
  // Null when no event is active.
  ZORSupplyEventInstance* supplyEvent() const;

  bool hasViewedActiveEventInCloud = false;  // only used while data from the cloud is merged
};

}  // namespace ZOR
