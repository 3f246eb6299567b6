#pragma once

#include <cstdint>

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Tells players who only drag cards, once, that a tap will do. It comes with the fourth deal unless they have found out
// by themselves. A game that wants it gives one to its app root before the first update.
class ZORTapMovePrompt final : public engine::Object, public virtual ZAVISaveable {
 public:
  enum class PromptState : int32_t { Start = 0, Tracking = 1, Done = 2 };

  static constexpr int32_t DEFAULT_MINIMUM_GAMES_DEALT = 3;  // the prompt comes after more deals than this
  static constexpr int32_t DEFAULT_MAXIMUM_TAP_MOVES = 10;   // after so many taps the player needs no prompt

  void StartTrackingIfNeeded();
  void TrackGameDealt();
  void TrackTapMove();
  bool AttemptToShow();
  void Complete() { promptStatus = PromptState::Done; }

  bool isTrackingStats() const { return promptStatus == PromptState::Tracking; }
  bool ShouldShowPrompt() const;
  bool AreStatsPastThresholds() const { return draggableCardsTapped >= DEFAULT_MAXIMUM_TAP_MOVES; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  void Count(int32_t& counter);

  PromptState promptStatus = PromptState::Start;
  int32_t gamesDealt = 0;
  int32_t draggableCardsTapped = 0;
};

}  // namespace ZOR
