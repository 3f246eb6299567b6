#pragma once

#include <array>
#include <cstdint>

#include "engine/core/DateTime.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Offers to show how a daily challenge is won: to players who begin it again, or whom no hint helps any more.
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
