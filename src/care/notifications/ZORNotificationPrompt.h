#pragma once

#include <cstdint>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

struct ZORPrompt;

// Offers to remind the player of a feature: three times, a week apart, and never while its reminders are on. Each
// feature has its own words.
class ZORNotificationPrompt : public engine::Object, public virtual ZAVISaveable {
 public:
  // The callback runs when the prompt is gone.
  bool AttemptToShow(engine::Callback<> argOnDismissed = nullptr);
  bool ShouldShow() const;
  // Call it when another prompt was enough for now.
  void ForbidPromptUntilDate(engine::DateTime allowedDate);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  virtual ZORPrompt prompt() const = 0;
  // The feature is there, and its reminders are off.
  virtual bool CanTurnOn() const = 0;
  // time is 1 when the player sees the prompt for the first time.
  virtual void OnShown(int32_t time) {}
  virtual void OnDeclined() {}
  virtual void OnAccepted(int32_t time) = 0;

 private:
  int32_t numTimesDisplayed = 0;
  engine::DateTime lastTimeDisplayed;
  engine::DateTime earliestDisplayDate;
};

}  // namespace ZOR
