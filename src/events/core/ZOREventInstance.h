#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "events/core/ZOREventDefinition.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "foundation/ZAVISaveable.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

// One event from its start to its end: what it is about, when it takes place, and how far the player has got. All times
// are local, since players live by their own clock.
class ZOREventInstance : public engine::Object, public virtual ZAVISaveable {
 public:
  using Definition = engine::Ref<ZOREventDefinitionSO>;
  using FindDefinition = engine::Function<Definition(int32_t)>;

  // For a new event. SetEventTimes must be called next.
  explicit ZOREventInstance(Definition definition);
  // For a saved event. LoadMyData finds its definition by the saved id.
  explicit ZOREventInstance(FindDefinition findDefinition);
  // Must be called before the event is played or loaded.
  void SetRewardsStatus(std::shared_ptr<ZOREventRewardsStatus> status) { _rewardsStatus = std::move(status); }

  // False for a saved event whose definition is gone or whose dates are damaged. Such an event is dropped.
  virtual bool IsValid() const;
  const Definition& eventDefinition() const { return _eventDefinition; }
  int32_t eventDefinitionId() const { return _eventDefinitionId; }
  const std::shared_ptr<ZOREventRewardsStatus>& rewardsStatus() const { return _rewardsStatus; }

  // The times are local times: an event begins at the same hour in every time zone.
  void SetEventTimes(engine::DateTime start, engine::DateTime end) {
    startTime = start;
    endTime = end;
  }
  engine::DateTime GetEventStartTime() const { return startTime; }
  engine::DateTime GetEventEndTime() const { return endTime; }
  // The year of the day before the event ends. So New Year's event belongs to the new year, and a Christmas event that
  // ends on the morning of January 1 belongs to the old year.
  int32_t GetYear() const { return endTime.AddDays(-1).year(); }
  engine::TimeSpan GetEventDuration() const { return endTime - startTime; }
  engine::TimeSpan GetTimeUntilEventStarts() const;  // negative after the start
  engine::TimeSpan GetTimeRemainingInEvent() const;
  bool IsEventUpcoming() const;
  bool IsEventInProgress() const;
  bool IsEventExpired() const;

  // --- The player's progress ---

  // How many deals, pieces or points complete the event. At least 1.
  virtual int32_t GetNumberOfLevelsInEvent() const = 0;
  virtual int32_t GetEventProgress() const { return eventProgress; }
  virtual void SetEventProgress(int32_t progress);
  bool IncrementEventProgress();  // returns false when the event is already completed
  virtual bool IsEventCompleted() const { return eventProgress >= GetNumberOfLevelsInEvent(); }
  virtual bool HasMadeProgressInEvent() const { return GetEventProgress() > 0; }
  virtual float GetEventProgressPercentage() const;  // from 0 to 1
  bool HasEventBeenAttempted() const { return hasEventBeenAttempted; }
  virtual void MarkEventAttempted();
  // Clears all that the player has done in the event, since another player begins.
  virtual void ResetEventProgress();
  void ResetEventEndedPopupSeenFlag() { hasSeenEventEndedPopup = false; }
  void ResetEventAttemptedFlag() { hasEventBeenAttempted = false; }

  // --- Prompts that the player has seen ---

  bool HasSeenEventStartedPopup() const { return hasSeenEventStartedPopup; }
  bool HasSeenEventEndingSoonPopup() const { return hasSeenEventEndingSoonPopup; }
  bool HasSeenEventEndedPopup() const { return hasSeenEventEndedPopup; }
  void MarkEventStartedPopupSeen() { hasSeenEventStartedPopup = true; }
  void MarkEventEndingSoonPopupSeen() { hasSeenEventEndingSoonPopup = true; }
  void MarkEventEndedPopupSeen() { hasSeenEventEndedPopup = true; }
  // Adds the prompts that the player has seen on another device, so that no prompt comes twice.
  void MergeFlagsFrom(const ZOREventInstance& cloud);
  virtual void MergeFrom(const ZOREventInstance& cloud);
  bool HasUserShownSignOfDisengagement() const { return hasUserShownSignOfDisengagement; }
  void MarkHasShownSignOfDisengagement() { hasUserShownSignOfDisengagement = true; }

  // --- In the hub and on the events' button ---

  virtual std::shared_ptr<engine::Sprite> GetEventHubIcon() const { return _eventDefinition->eventHubIcon(); }
  virtual std::shared_ptr<engine::Sprite> GetPlayfieldButtonIcon() const {
    return _eventDefinition->playfieldButtonIcon();
  }
  virtual bool ShouldShowProgressBarInEventsHub() const { return true; }  // always in this game
  // Some events show a row of small pictures on their card in the hub, one for each reward. 0 when an event has no such
  // row.
  virtual int32_t GetMaxNumberOfIconsToDisplayInEventsHub() const { return 0; }
  virtual std::shared_ptr<engine::Sprite> GetEventHubBarIcon(int32_t index) const { return nullptr; }
  virtual LocString GetEventCardButtonText() const;
  virtual bool IsEventCardInteractable() const { return IsEventInProgress() && !IsEventCompleted(); }
  virtual int32_t GetEventHubBadgeNumber() const { return 0; }
  virtual int32_t GetPlayfieldButtonBadgeNumber() const { return 0; }
  // The events' button is hidden in a new player's first week, in lessons and while a win is celebrated. An event that
  // returns true shows the button all the same.
  virtual bool ShouldShowPlayfieldButtonDuringSuppression() const { return false; }
  virtual bool ShouldShowPlayfieldButtonDuringFTUE() const { return false; }
  virtual bool ShouldShowPlayfieldButtonForWinSequence() const { return false; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  // The key under which hasSeenEventStartedPopup is saved. Some kinds of events use another key.
  virtual std::string_view startedPopupKey() const { return STARTED_POPUP_KEY; }

 private:
  static constexpr std::string_view STARTED_POPUP_KEY = "HasShownEventStartedPopup";

  Definition _eventDefinition;
  int32_t _eventDefinitionId = 0;
  FindDefinition GetEventDefinitionByID;
  std::shared_ptr<ZOREventRewardsStatus> _rewardsStatus;
  engine::DateTime startTime;
  engine::DateTime endTime;
  int32_t eventProgress = 0;
  bool hasEventBeenAttempted = false;
  bool hasSeenEventStartedPopup = false;
  bool hasSeenEventEndingSoonPopup = false;
  bool hasSeenEventEndedPopup = false;
  bool hasUserShownSignOfDisengagement = false;
};

}  // namespace ZOR
