#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/winningdeals/ZORWinningDealLeaderboardResults.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowGameWonResults.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/results/ZORResultsController.h"

namespace ZOR {
namespace {

using Key = LocKey::ZOR;

constexpr int32_t NO_RANK = ZORWinDealLeaderboard::INVALID_RANK;

std::string Grouped(float number) {
  return engine::Format(ZORLocalization::currentCulture(), "{0:N0}", number);
}
std::string TimeText(float seconds) {
  return ZORUtil::GetUserFriendlyTimeString(static_cast<int32_t>(engine::RoundHalfEven(seconds)));
}

// The best score, time and number of moves, with which the player can compare the win, and the ranks that the win has
// reached. Negative numbers mean that there is no such value.
struct Rivals {
  int32_t score, time, moves;
  int32_t scoreRank = NO_RANK, timeRank = NO_RANK, movesRank = NO_RANK;
};

Rivals OnLeaderboards(const ZORDealBase& deal, const ZORWinningDealLeaderboardResults& places) {
  using Leaderboard = ZORWinDealLeaderboard;
  const Leaderboard &byScore = deal.scoreLeaderboard(), &byMoves = deal.movesLeaderboard();
  Rivals rivals{.score = -1, .time = -1, .moves = -1};
  if (!byScore.entries().empty()) {
    rivals.score = byScore.entries().front().score();
    rivals.time = byScore.GetBestValue(Leaderboard::SortedValue::Time, Leaderboard::SortedDir::Descending);
  }
  if (!byMoves.entries().empty()) rivals.moves = byMoves.entries().front().moves();
  // A place on the leaderboard of first tries is told in a text above the table. The table then shows no ranks.
  if (places.firstPlayRank != NO_RANK) return rivals;
  rivals.scoreRank = places.bestScoreRank;
  rivals.timeRank = places.bestTimeRank;
  rivals.movesRank = places.bestMovesRank;
  return rivals;
}

ZORResultsData TableOf(const ZORGameWonResult& result, const Rivals& rivals, Key rivalsTitle) {
  using Formatter = ZORResultsTweenedValue::ValueFormatter;
  const auto textOr = [](int32_t value, Key otherwise, const std::string& text) {
    return value < 0 ? ZORLocalization::Get(otherwise) : text;
  };
  const auto countedTo = [](int32_t target, std::string (*format)(float)) {
    return ZORResultsTweenedValue{static_cast<float>(target), Formatter(format)};
  };
  const auto bestScore = static_cast<float>(rivals.score), bestTime = static_cast<float>(rivals.time);
  return {.leftColumnTitle = ZORLocalization::Get(Key::YOU),
          .rightColumnTitle = ZORLocalization::Get(rivalsTitle),
          .resultRows = {
              {ZORLocalization::Get(Key::SCORE), countedTo(result.score(), Grouped),
               textOr(rivals.score, Key::EMPTY_VALUE, Grouped(bestScore)), result.newBestScore(), rivals.scoreRank},
              {ZORLocalization::Get(Key::TIME), countedTo(result.time(), TimeText),
               textOr(rivals.time, Key::EMPTY_TIME, TimeText(bestTime)), result.newBestTime(), rivals.timeRank},
              {ZORLocalization::Get(Key::MOVES), countedTo(result.moves(), Grouped),
               textOr(rivals.moves, Key::EMPTY_VALUE, std::to_string(rivals.moves)), result.newBestMoves(),
               rivals.movesRank}}};
}

}  // namespace

// --- The results screen ---

std::array<ZORGameLogic::ResultButton, 2> QuarrowGameLogic::GetResultScreenButtonConfigs(
    const ZORDealBase& argCompletedDeal) {
  auto buttons = ZORGameLogic::GetResultScreenButtonConfigs(argCompletedDeal);
  // Only players who play numbered deals in order are offered the next number.
  if (argCompletedDeal.type() == ZORDealBaseType::Numbered && !_lastDealNumbered) {
    buttons[1].item1 = ZORLocalization::Get(Key::NEW_DEAL);
  }
  return buttons;
}

void QuarrowGameLogic::ConfigureResultsScreen(const ZORGameWonResult& argResult,
                                              ZORResultsController& argResultsScreen) {
  const QuarrowDeal& deal = *currDeal();
  const auto ui = QuarrowUIManager::gameInstance();
  const std::string wonMessage = GetGameWonMessage(true, argResult);
  Rivals rivals{
      .score = _stats->GetBestScore(deal), .time = _stats->GetBestTime(deal), .moves = _stats->GetBestMoves(deal)};
  Key rivalsTitle = Key::YOUR_BEST;
  std::string header = ZORLocalization::Get(Key::RESULTS), subHeader, info;
  bool isHighScore = false;

  if (const auto& places = argResult.winningDealLeaderboardResults) {
    rivals = OnLeaderboards(deal, *places);
    rivalsTitle = Key::BEST;
    info = ui->GetLeaderboardSubHeader(deal);
    if (places->newBestOnLeaderboards) {
      subHeader = GetLeaderboardRankMessage(argResult, deal);
    } else if (argResult.newPersonalBest()) {
      subHeader = wonMessage;
      isHighScore = true;
    }
  } else {
    if (Available<ZORLocalLeaderboardsManager>()) {
      argResultsScreen.SetupLeaderboardButton(static_cast<int32_t>(argResult.localLeaderboardResults.size()),
                                              {ui, &ZAVUIManager::OnLocalLeaderboardButtonPressed},
                                              LeaderboardImages::Local);
    }
    isHighScore = argResult.localLeaderboardResults.empty() && argResult.newPersonalBest();
    if (isHighScore) {
      subHeader = wonMessage;
    } else if (argResult.localLeaderboardResults.empty()) {
      info = wonMessage;
    } else {
      subHeader = GetLocalLeaderboardRankMessage(argResult.localLeaderboardResults);
    }
    if (deal.type() == ZORDealBaseType::Numbered) {
      header = ZORLocalization::Get(LocKey::Game::RESULTS_SCREEN_NUMERED_HEADER,
                                    ZORLocalization::Get(Key::DEAL_NUMBER, deal.gameId()));
    }
    const auto* result = dynamic_cast<const QuarrowGameWonResults*>(&argResult);
    if (result && result->dealWinPercent() > 0.0f && QuarrowGameManager::AsGM()->gameSettings().showWinPercentages) {
      argResultsScreen.SetInfoDescriptionText(QuarrowUIManager::GetWinPercentText(result->dealWinPercent()));
    }
  }

  argResultsScreen.SetHeaderText(header);
  if (!subHeader.empty()) argResultsScreen.SetSubHeaderText(subHeader, isHighScore);
  if (!info.empty()) argResultsScreen.SetInfoText(info);
  argResultsScreen.InsertTableEntries(TableOf(argResult, rivals, rivalsTitle));
  argResultsScreen.SetCrossPromoTrayAutoScrolling(true);
}

// --- The texts of a win ---

std::string QuarrowGameLogic::GetGameWonMessage(bool forCongratsScreen, const ZORGameWonResult& argResult) const {
  struct Message {
    Key results;
    Key animation;
  };
  // The indexes say whether the score, the time and the number of moves are new bests.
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
