#pragma once

#include <cstdint>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

struct ZORPrompt;

// Offers to switch on a feature's reminders, three times at most and a week apart. Each feature derives its own prompt.
class ZORNotificationPrompt : public engine::Object, public virtual ZAVISaveable {
 public:
  // The callback runs when the prompt was closed.
  bool AttemptToShow(engine::Callback<> argOnDismissed = nullptr);
  bool ShouldShow() const;
  // Call this after a similar prompt, so that this one isn't shown too soon.
  void ForbidPromptUntilDate(engine::DateTime allowedDate);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  virtual ZORPrompt prompt() const = 0;
  // Whether the feature is available and its reminders are off.
  virtual bool CanTurnOn() const = 0;
  // `time` is 1 when the prompt is shown for the first time.
  virtual void OnShown(int32_t time) {}
  virtual void OnDeclined() {}
  virtual void OnAccepted(int32_t time) = 0;

 private:
  int32_t numTimesDisplayed = 0;
  engine::DateTime lastTimeDisplayed;
  engine::DateTime earliestDisplayDate;
};

}  // namespace ZOR
