#pragma once

#include <cstdint>

#include "appearance/deckthemes/ZORDeckThemeProgress.h"
#include "engine/core/Callback.h"

namespace ZOR {

class ZORDeckThemeProgressContainer;

// What the results screen shows about the next deck theme.
struct ZORDeckThemeResultsDisplayParams {
  bool showProgress = false;
  int32_t deckThemeID = ZORDeckThemeProgress::NO_THEME;
  float progressPercentage = 1.0f;  // from 0 to 1
  int32_t remainingGames = 0;
  bool shouldStartFlow = false;  // whether the bar moves, beginning at the next two values
  float flowStartProgressPercentage = 1.0f;
  int32_t flowStartRemainingGames = 0;
  bool showCardProgressionDisplay = false;  // shows a caption, such as the place on a leaderboard
};

// The functions by which the results screen shows deck themes.
struct ZORDeckThemeResultsFlow {
  engine::Function<ZORDeckThemeResultsDisplayParams()> getDisplayParams;
  // Moves the progress bar and then shows a theme that was earned.
  engine::Callback<engine::Ref<ZORDeckThemeProgressContainer>> runFlow;
  // Called when the player leaves the results screen. Shows themes that were earned and returns true, or returns false
  // when there are none. The callback runs when the themes were shown.
  engine::Function<bool(engine::Callback<>)> tryDrainPendingUnlocks;
  engine::Callback<> onScreenWillBeDismissed;
  engine::Callback<engine::Callback<>> subscribeToProgressUpdates;
  engine::Callback<engine::Callback<>> unsubscribeFromProgressUpdates;
};

}  // namespace ZOR
