#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Reminds players of the daily challenges while they play. This prompt replaces the phone's reminder, so it comes on
// the same days. Players who have seen the calendar that day get no prompt.
class ZORDailyChallengeInGameReminder final : public engine::Object, public virtual ZAVISaveable {
 public:
  bool AttemptToShow();
  bool ShouldShow() const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  void Show();
  void Play();

  engine::DateTime lastDisplayedDate;
};

}  // namespace ZOR
