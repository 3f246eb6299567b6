#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/winningdeals/ZORWinningDealLeaderboardResults.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

// --- What a win is called ---

std::string QuarrowGameLogic::GetGameWonMessage(bool forCongratsScreen, const ZORGameWonResult& argResult) const {
  using Key = LocKey::ZOR;
  struct Message {
    Key results;
    Key animation;
  };
  // By new best score, time and moves.
  static constexpr Message MESSAGES[2][2][2] = {
      {{{Key::YOU_WON, Key::YOU_WON}, {Key::CONGRATS_NEW_BEST_MOVES, Key::NEW_BEST_ANIM_MOVES}},
       {{Key::CONGRATS_NEW_BEST_TIME, Key::NEW_BEST_ANIM_TIME},
        {Key::CONGRATS_NEW_BEST_TIME_MOVES, Key::NEW_BEST_ANIM_TIME_AND_MOVES}}},
      {{{Key::CONGRATS_NEW_BEST_SCORE, Key::NEW_BEST_ANIM_SCORE},
        {Key::CONGRATS_NEW_BEST_SCORE_MOVES, Key::NEW_BEST_ANIM_SCORE_AND_MOVES}},
       {{Key::CONGRATS_NEW_BEST_SCORE_TIME, Key::NEW_BEST_ANIM_SCORE_AND_TIME},
        {Key::CONGRATS_NEW_BEST, Key::NEW_BEST_ANIM_SCORE_TIME_AND_MOVES}}},
  };
  const Message& message = MESSAGES[argResult.newBestScore()][argResult.newBestTime()][argResult.newBestMoves()];
  return ZORLocalization::Get(forCongratsScreen ? message.results : message.animation);
}

std::string QuarrowGameLogic::GetLeaderboardRankMessage(const ZORGameWonResult& argResult,
                                                        const ZORDealBase& argCompletedDeal) const {
  const auto& leaderboards = argResult.winningDealLeaderboardResults;
  if (!leaderboards) return {};
  const int32_t scoreSlots = argCompletedDeal.scoreLeaderboard().numSlots();
  const int32_t movesSlots = argCompletedDeal.movesLeaderboard().numSlots();
  if (leaderboards->newBestFirstPlay) {
    return ZORLocalization::Get(LocKey::ZOR::TOP_NUM_FIRST_PLAY, argCompletedDeal.firstPlayLeaderboard().numSlots());
  }
  if (leaderboards->newBestScore && leaderboards->newBestMoves) {
    return ZORLocalization::Get(LocKey::ZOR::TOP_NUM_SCORE_AND_MOVES, std::max(scoreSlots, movesSlots));
  }
  if (leaderboards->newBestScore) return ZORLocalization::Get(LocKey::ZOR::TOP_NUM_SCORE, scoreSlots);
  if (leaderboards->newBestMoves) return ZORLocalization::Get(LocKey::ZOR::TOP_NUM_MOVES, movesSlots);
  return {};
}

}  // namespace ZOR
