#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Tells players who have won some deals but never tried a daily challenge that there is one. Once a week.
class ZORDailyChallengesIntroPrompter final : public engine::Object, public virtual ZAVISaveable {
 public:
  bool AttemptToShowDailyChallengeIntroPrompt();

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  void ShowDailyChallengeIntroPrompt();
  void PlayDailyChallenge();

  engine::DateTime nextShowDateTime;  // UTC
};

}  // namespace ZOR
