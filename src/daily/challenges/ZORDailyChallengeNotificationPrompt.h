#pragma once

#include <cstdint>

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Offers to remind the player of the challenges: three times, a week apart. Without notifications it never shows.
class ZORDailyChallengeNotificationPrompt final : public engine::Object, public virtual ZAVISaveable {
 public:
  bool AttemptToShow();
  bool ShouldShow() const;
  // Another prompt was enough for now.
  void ForbidPromptUntilDate(engine::DateTime allowedDate);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  void Show();

  int32_t numTimesDisplayed = 0;
  engine::DateTime lastTimeDisplayed;
  engine::DateTime earliestDisplayDate;
};

}  // namespace ZOR
