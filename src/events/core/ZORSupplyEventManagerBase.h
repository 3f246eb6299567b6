#pragma once

#include <string>
#include <vector>

#include "events/core/ZOREventManagerBase.h"
#include "events/core/ZORSupplyEventInstance.h"

namespace ZOR {

// The kinds without deals of their own whose wins bring something: pieces of a jigsaw, watering cans. For players who
// care for the event this supply flies to the events' button, where it waits until they use it on the event's board. A
// kind says what it is, and has the board.
class ZORSupplyEventManagerBase : public ZOREventManagerBase {
 public:
  // An ordinary deal is in play while the event is on.
  bool IsPlayingEventDeal() const override;
  // An ordinary deal was won while the event is on.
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
  // --- What a kind answers ---

  // The last win has brought something that the player hasn't been shown yet.
  virtual bool IsSupplyPending() const = 0;
  virtual void ClearPendingSupply() = 0;
  virtual bool HasEverOpenedBoard() const = 0;
  virtual void CloseBoard() = 0;
  virtual std::string viewedActiveEventKey() const { return "ShouldShowActiveEventBouncingBox"; }
  // What the player has seen or chosen, for good.
  struct Switch {
    const char* key;
    bool& isOn;
    bool isOfDevice = false;  // else it follows the player to other devices, and begins anew for another player
    bool isOnAtFirst = false;
  };
  virtual std::vector<Switch> savedSwitches() = 0;
  // For analytics, when the prompt of a new event leads to the board.
  virtual std::string promptEntryPoint() const = 0;

  // --- What they have in common ---

  // Whether to show what the win has brought: in flight, or in the results.
  bool ShouldShowWinningSequence(bool isResultsScreen) const;
  // A toast at the events' button may remind of what waits there. A tap on it opens the hub.
  bool CanRemindOfSupply() const;
  void RemindOfSupply(std::string text, engine::Callback<> onShown);
  // The board takes the place of the play menu or the hub.
  static void CloseWhatLedToBoard();
  void GoOnToNextDeal();

  void HandleEventStarted(const Event& event) override;
  void HandleEventExpired(const Event& event) override;
  bool CloseExpiredEvent(const Event& event) override;
  void MergeActiveEvent(const ZOREventInstance& cloud) override;

  // The player has opened the board of the event that is on.
  bool hasViewedActiveEvent = false;

 private:
  void OnNewWin();
  // Null without an active event.
  ZORSupplyEventInstance* supplyEvent() const;

  bool hasViewedActiveEventInCloud = false;  // during a merge
};

}  // namespace ZOR
