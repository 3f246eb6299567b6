#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Tells keen players in the last week of a month that the challenges of the month before can soon no longer be played.
// Once a run, and ten days apart.
class ZORDailyChallengeMonthExpirationNotification final : public engine::Object, public virtual ZAVISaveable {
 public:
  // By the server's time.
  bool AttemptToShow();
  bool ShouldShow(engine::DateTime now) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  void Show();
  void Play();

  bool hasShown = false;
  engine::DateTime lastDayShown;
};

}  // namespace ZOR
