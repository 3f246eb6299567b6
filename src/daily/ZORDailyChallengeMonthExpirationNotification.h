#pragma once

#include <optional>

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// In the last week of a month, tells players who have won several daily challenges that last month's challenges will
// soon be gone. The message comes at most once in a session and once in ten days.
class ZORDailyChallengeMonthExpirationNotification final : public engine::Object, public virtual ZAVISaveable {
 public:
  // Uses the server's time.
  bool AttemptToShow();
  bool ShouldShow(engine::DateTime now) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  void Show();
  void Play();
  // Last month's challenge that the message offers. Null if there is none, or if the player already plays it.
  std::optional<engine::DateTime> GetDayToPlay() const;

  bool hasShown = false;
  engine::DateTime lastDayShown;
};

}  // namespace ZOR
