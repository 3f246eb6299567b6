#pragma once

#include <cstdint>

#include "appearance/deckthemes/ZORDeckThemeProgress.h"
#include "engine/core/Callback.h"

namespace ZOR {

class ZORDeckThemeProgressContainer;

// What the results say of the next deck theme.
struct ZORDeckThemeResultsDisplayParams {
  bool showProgress = false;
  int32_t deckThemeID = ZORDeckThemeProgress::NO_THEME;
  float progressPercentage = 1.0f;  // 0 to 1
  int32_t remainingGames = 0;
  bool shouldStartFlow = false;  // the bar has to move, from these values:
  float flowStartProgressPercentage = 1.0f;
  int32_t flowStartRemainingGames = 0;
  bool showCardProgressionDisplay = false;  // with the captions that take the place of the results' own headers
};

// How deck themes take part in the results.
struct ZORDeckThemeResultsFlow {
  engine::Function<ZORDeckThemeResultsDisplayParams()> getDisplayParams;
  // Moves the bar and shows what follows.
  engine::Callback<engine::Ref<ZORDeckThemeProgressContainer>> runFlow;
  // The player wants to leave the results. True when new themes are shown first; the callback then runs after them.
  engine::Function<bool(engine::Callback<>)> tryDrainPendingUnlocks;
  engine::Callback<> onScreenWillBeDismissed;
  engine::Callback<engine::Callback<>> subscribeToProgressUpdates;
  engine::Callback<engine::Callback<>> unsubscribeFromProgressUpdates;
};

}  // namespace ZOR
