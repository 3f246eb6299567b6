#pragma once

#include <cstdint>
#include <string>

#include "app/ZORAnnouncedEvent.h"

namespace ZOR {

// Days on which the game invites players to collect experience. A win brings no more experience than on other days.
class ZORProgressionEvent final : public ZORAnnouncedEvent {
 public:
  ZORProgressionEvent();

  void SetCurrentEventStatus(engine::DateTime argDate) { SetStatus(argDate); }
  Status currentEventStatus() const { return status(); }
  bool EventIsRunning() const { return _progressionEventsEnabled && IsRunning(); }
  float currentXPMultiplier() const { return _currentXPMultiplier; }
  bool progressionEventsEnabled() const { return _progressionEventsEnabled; }
  void SetProgressionEventsOverride(bool argEnabled) { _progressionEventsEnabled = argEnabled; }

  bool ShouldShowEventMessage() const;
  bool CanShowEventMessage(Status argStatus) const { return CanShowMessage(argStatus); }
  void ShowEventMessage() { ShowEventMessage(status(), GetMessageTitle(status())); }
  void ShowEventMessage(Status argStatus, const std::string& argTitle) { ShowMessage(argStatus, argTitle); }
  std::string GetEventMessageTitle(Status argStatus) const { return GetMessageTitle(argStatus); }
  std::string GetEventMessageMainText(Status argStatus) const { return GetMainText(argStatus); }

 protected:
  void ReadMoreParameters() override;
  std::string GetMainText(Status argStatus) const override;
  std::string GetImage(int32_t argImageID) const override;

 private:
  bool _progressionEventsEnabled = true;
  float _currentXPMultiplier = 1.0f;
};

}  // namespace ZOR
