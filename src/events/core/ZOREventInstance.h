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

// One time that an event takes place: what it is about, from when to when, and how far the player has got. Its manager
// makes it, moves it on and keeps it. All times are local, since players live by their own clock.
class ZOREventInstance : public engine::Object, public virtual ZAVISaveable {
 public:
  using Definition = engine::Ref<ZOREventDefinitionSO>;
  using FindDefinition = engine::Function<Definition(int32_t)>;

  // Both times are still to be set.
  explicit ZOREventInstance(Definition definition);
  // To be loaded; then the definition is found by its id.
  explicit ZOREventInstance(FindDefinition findDefinition);
  // Its manager gives it an empty one of its kind.
  void SetRewardsStatus(std::shared_ptr<ZOREventRewardsStatus> status) { _rewardsStatus = std::move(status); }

  // Saved games may hold an event whose definition is gone, or damaged dates. Such an event is dropped.
  virtual bool IsValid() const;
  const Definition& eventDefinition() const { return _eventDefinition; }
  int32_t eventDefinitionId() const { return _eventDefinitionId; }
  const std::shared_ptr<ZOREventRewardsStatus>& rewardsStatus() const { return _rewardsStatus; }

  // By the clock on the wall: an event begins at the same hour in every time zone.
  void SetEventTimes(engine::DateTime start, engine::DateTime end) {
    startTime = start;
    endTime = end;
  }
  engine::DateTime GetEventStartTime() const { return startTime; }
  engine::DateTime GetEventEndTime() const { return endTime; }
  // The year in which the event ends, since New Year's event begins in the old one. Its last day doesn't count: the
  // Christmas event may end on the first morning of January.
  int32_t GetYear() const { return endTime.AddDays(-1).year(); }
  engine::TimeSpan GetEventDuration() const { return endTime - startTime; }
  engine::TimeSpan GetTimeUntilEventStarts() const;  // negative once it has
  engine::TimeSpan GetTimeRemainingInEvent() const;
  bool IsEventUpcoming() const;
  bool IsEventInProgress() const;
  bool IsEventExpired() const;

  // --- How far the player is ---

  // Whatever completes the event: deals, pieces, points. At least one.
  virtual int32_t GetNumberOfLevelsInEvent() const = 0;
  virtual int32_t GetEventProgress() const { return eventProgress; }
  virtual void SetEventProgress(int32_t progress);
  bool IncrementEventProgress();  // false when there was nothing left
  virtual bool IsEventCompleted() const { return eventProgress >= GetNumberOfLevelsInEvent(); }
  virtual bool HasMadeProgressInEvent() const { return GetEventProgress() > 0; }
  virtual float GetEventProgressPercentage() const;  // from 0 to 1
  bool HasEventBeenAttempted() const { return hasEventBeenAttempted; }
  virtual void MarkEventAttempted();
  // Begins anew for another player.
  virtual void ResetEventProgress();
  void ResetEventEndedPopupSeenFlag() { hasSeenEventEndedPopup = false; }
  void ResetEventAttemptedFlag() { hasEventBeenAttempted = false; }

  // --- What the player has been told, and has ignored ---

  bool HasSeenEventStartedPopup() const { return hasSeenEventStartedPopup; }
  bool HasSeenEventEndingSoonPopup() const { return hasSeenEventEndingSoonPopup; }
  bool HasSeenEventEndedPopup() const { return hasSeenEventEndedPopup; }
  void MarkEventStartedPopupSeen() { hasSeenEventStartedPopup = true; }
  void MarkEventEndingSoonPopupSeen() { hasSeenEventEndingSoonPopup = true; }
  void MarkEventEndedPopupSeen() { hasSeenEventEndedPopup = true; }
  // The same event on another device: whoever has seen something there needn't see it here.
  void MergeFlagsFrom(const ZOREventInstance& cloud);
  // Takes over its progress and badges, too, where they are further.
  virtual void MergeFrom(const ZOREventInstance& cloud);
  bool HasUserShownSignOfDisengagement() const { return hasUserShownSignOfDisengagement; }
  void MarkHasShownSignOfDisengagement() { hasUserShownSignOfDisengagement = true; }

  // --- In the hub and on the events' button ---

  virtual std::shared_ptr<engine::Sprite> GetEventHubIcon() const { return _eventDefinition->eventHubIcon(); }
  virtual std::shared_ptr<engine::Sprite> GetPlayfieldButtonIcon() const {
    return _eventDefinition->playfieldButtonIcon();
  }
  virtual bool ShouldShowProgressBarInEventsHub() const { return true; }
  // Instead of a bar: so many pictures in a row, each empty until it is won.
  virtual int32_t GetMaxNumberOfIconsToDisplayInEventsHub() const { return 0; }
  virtual std::shared_ptr<engine::Sprite> GetEventHubBarIcon(int32_t index) const { return nullptr; }
  virtual LocString GetEventCardButtonText() const;
  virtual bool IsEventCardInteractable() const { return IsEventInProgress() && !IsEventCompleted(); }
  virtual int32_t GetEventHubBadgeNumber() const { return 0; }
  virtual int32_t GetPlayfieldButtonBadgeNumber() const { return 0; }
  // New players see no events round their cards for some days, unless the event asks for it.
  virtual bool ShouldShowPlayfieldButtonDuringSuppression() const { return false; }
  virtual bool ShouldShowPlayfieldButtonDuringFTUE() const { return false; }
  virtual bool ShouldShowPlayfieldButtonForWinSequence() const { return false; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  // The key of hasSeenEventStartedPopup. Some kinds have one of their own.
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
