#pragma once

namespace ZOR {

// Where the player started a deal, for analytics.
struct ZORGameLogicDealEntryPoint {
  static constexpr const char* None = "None";
  static constexpr const char* Goal = "Goal";
  static constexpr const char* NextDeal = "NextDeal";
  static constexpr const char* TryNow = "TryNow";
  static constexpr const char* PlayMenu = "PlayMenu";
  static constexpr const char* OutOfMovesPrompt = "OutOfMovesPrompt";
  static constexpr const char* DailyChallengePrompt = "DailyChallengePrompt";
  static constexpr const char* DailyChallengeScreen = "DailyChallengeScreen";
  static constexpr const char* ShowMeHowToWin = "ShowMeHowToWin";
  static constexpr const char* CalendarPlayDC = "CalendarPlayDC";
  static constexpr const char* CalendarRedealDC = "CalendarRedealDC";
  static constexpr const char* CalendarPlayFutureDC = "CalendarPlayFutureDC";
  static constexpr const char* ResultsPlayDC = "ResultsPlayDC";
  static constexpr const char* ResultsRedealDC = "ResultsRedealDC";
  static constexpr const char* ResultsPlayFutureDC = "ResultsPlayFutureDC";
  static constexpr const char* PlayLevelXButtonNoRVIcon = "PlayLevelXButtonNoRVIcon";
  static constexpr const char* PlayLevelXButtonHasRVIcon = "PlayLevelXButtonHasRVIcon";
  static constexpr const char* CurrentActiveLevelNode = "CurrentActiveLevelNode";
  static constexpr const char* BlockerPromptUnlockLevelsButton = "BlockerPromptUnlockLevelsButton";
  static constexpr const char* EventHubPlayButton = "EventHubPlayButton";
  static constexpr const char* ObjectiveIncompletePromptRetryButton = "ObjectiveIncompletePromptRetryButton";
  static constexpr const char* ObjectiveIncompletePromptNewDealButton = "ObjectiveIncompletePromptNewDealButton";
  static constexpr const char* ObjectiveNoMoreMovePromptRetryButton = "ObjectiveNoMoreMovePromptRetryButton";
  static constexpr const char* ObjectiveNoMoreMovePromptNewDealButton = "ObjectiveNoMoreMovePromptNewDealButton";
  static constexpr const char* DailyStreakFirstPrompt = "DailyStreakFirstPrompt";
};

}  // namespace ZOR
