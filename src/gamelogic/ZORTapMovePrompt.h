#pragma once

#include <cstdint>

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Tells players once that they can tap cards instead of dragging them. Players who have often tapped cards get no
// prompt. Games that want the prompt create ZORGameManagerBase::tapMovePrompt before the first update.
class ZORTapMovePrompt final : public engine::Object, public virtual ZAVISaveable {
 public:
  enum class PromptState : int32_t { Start = 0, Tracking = 1, Done = 2 };

  static constexpr int32_t DEFAULT_MINIMUM_GAMES_DEALT = 3;  // number of deals before the prompt may appear
  static constexpr int32_t DEFAULT_MAXIMUM_TAP_MOVES = 10;   // players who have tapped this many cards get no prompt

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
