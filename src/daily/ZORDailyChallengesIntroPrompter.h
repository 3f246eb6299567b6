#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Recommends the daily challenges to players who have won some deals but never tried a challenge. The prompt shows at
// most once a week.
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
