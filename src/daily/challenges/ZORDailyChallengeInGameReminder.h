#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Reminds players in the game on the days on which the phone will do so, if they haven't seen the calendar yet.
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
