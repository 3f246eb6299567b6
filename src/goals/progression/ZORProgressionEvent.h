#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

enum class ZORProgressionEventStatus : int32_t { Upcoming = 0, Active = 1, Ending = 2, Inactive = 3 };

// Days on which the game invites players to collect experience. All about them comes from remote parameters, once a
// start, and each stage of an event is announced once. It only announces: a win is worth the same as ever.
class ZORProgressionEvent final : public engine::Object, public virtual ZAVISaveable {
 public:
  using Status = ZORProgressionEventStatus;

  void DoFirstUpdate();
  void SetCurrentEventStatus(engine::DateTime argDate);
  Status currentEventStatus() const { return _currentEventStatus; }
  bool EventIsRunning() const;
  float currentXPMultiplier() const { return _currentXPMultiplier; }
  bool progressionEventsEnabled() const { return _progressionEventsEnabled; }
  void SetProgressionEventsOverride(bool argEnabled) { _progressionEventsEnabled = argEnabled; }
  // The server's.
  engine::DateTime currentDate() const;

  bool ShouldShowEventMessage() const;
  // Whether the stage still has to be announced.
  bool CanShowEventMessage(Status argStatus) const;
  void ShowEventMessage() { ShowEventMessage(_currentEventStatus, GetEventMessageTitle(_currentEventStatus)); }
  void ShowEventMessage(Status argStatus, const std::string& argTitle);
  std::string GetEventMessageTitle(Status argStatus) const;
  std::string GetEventMessageMainText(Status argStatus) const;
  static std::string GetEventMessageImage(int32_t argImageID);
  std::string GetEventDateStartString() const;

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  // What is announced in one stage.
  struct Message {
    std::string title;
    bool isDue = false;
  };
  static constexpr size_t NUM_MESSAGES = 3;  // none for an event that isn't on

  bool _progressionEventsEnabled = true;
  std::string eventID;  // whose messages these are
  std::array<Message, NUM_MESSAGES> messages;
  engine::DateTime startDate;
  engine::DateTime endDate;  // its last day
  int32_t imageID = 1;
  int32_t startDateWarning = 1;  // days before the start from which it is announced
  Status _currentEventStatus = Status::Inactive;
  float _currentXPMultiplier = 1.0f;
};

}  // namespace ZOR
