#pragma once

#include <array>
#include <cstdint>

#include "engine/core/DateTime.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Offers to show players how to win a daily challenge. The prompt is for players who start the challenge again, or for
// whom the hints find no more moves.
class ZORDailyChallengeStuckPrompt final : public virtual ZAVISaveable {
 public:
  enum class Trigger : int32_t { Replay = 1, Hint = 2, HintOverride = 3 };

  bool AttemptToShow(Trigger trigger);
  bool ShouldShow(Trigger trigger) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  bool ShouldShowForHintTrigger() const;
  void Show(Trigger trigger);
  void ShowHowToWin();

  bool hasShownForReplays = false;
  bool hasBeenDismissed = false;
  std::array<engine::DateTime, 3> shownForHintTimes;  // the latest one first
};

}  // namespace ZOR
