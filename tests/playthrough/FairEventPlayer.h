#pragma once

#include <algorithm>
#include <vector>

#include "engine/core/Random.h"
#include "events/braintraining/ZORBrainTrainingEventInstance.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/jigsaw/ZORJigsawEventInstance.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/royalgarden/SensibleGardener.h"
#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/sagamap/ZORSagaMapEventManagerBase.h"
#include "foundation/ZORDateTime.h"
#include "goals/ZORObjectiveGoal.h"
#include "goals/statistics/ZORGoalStatsOfPlay.h"
#include "goals/statistics/ZORGoalStatsOfWins.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowFairPlayer.h"
#include "quarrow/QuarrowGoalStatsOfBoard.h"

namespace ZOR {

// Plays events by their own rules, but computes the moves without showing any cards. Each deal is repeated until it is
// won, and at a barrier the player waits.
class FairEventPlayer {
 public:
  int32_t deals = 0;  // all deals that were played, won or not

  // Returns false when nothing is left to win today.
  bool Win(ZOREventManagerBase& manager) {
    if (!manager.activeEvent() || manager.activeEvent()->IsEventCompleted()) return false;
    if (auto* const map = dynamic_cast<ZORSagaMapEventManagerBase*>(&manager)) return WinLevel(*map);
    if (auto* const training = dynamic_cast<ZORBrainTrainingEventsManager*>(&manager)) return Train(*training);
    while (!Play(QuarrowDeal::CreateRandomDeal()->GetBoard()).HasGameBeenWon()) {
    }
    dynamic_cast<ZORSupplyEventManagerBase&>(manager).OnDealComplete();
    if (auto* const garden = dynamic_cast<ZORRoyalGardenEventsManager*>(&manager)) Water(*garden);
    if (auto* const jigsaw = dynamic_cast<ZORJigsawEventsManager*>(&manager)) {
      jigsaw->AwardExtraPieces(
          jigsaw->activeEvent()->shouldReceiveExtraPiecesAfterReset ? jigsaw->GetNumExtraPiecesToAward() : 0);
      jigsaw->activeEvent()->PlaceAllPieces();
    }
    return true;
  }

 private:
  QuarrowBoard Play(const QuarrowBoard& deal) {
    deals++;
    return PlayOnce(deal, QuarrowShuffles::One, random, moves);
  }

  bool WinLevel(ZORSagaMapEventManagerBase& manager) {
    const auto event = manager.activeEvent();
    const ZORSagaMapBlockerDefinition& barrier = event->blockerDefinition();
    const bool isBlocked = barrier.IsLevelBlocked(event->highestUnlockedLevel());
    if (isBlocked && barrier.blockerUnblockTime() > ZORDateTime::Now()) return false;
    manager.AssignNextDealObjective();
    event->MarkEventAttempted();
    auto objective = manager.currentDealObjective();
    for (int32_t tries = 1; !MeetOnce(*objective, manager.GetEventDealType()); tries++) {
      if (tries % 2 == 0) objective = (manager.*&Alternatives::GetAlternativeDealObjective)();
    }
    manager.currentDealObjective()->backingGoal()->currentGoalState(ZORGoal::GoalState::Achieved);
    manager.OnDealComplete();
    return true;
  }

  // Gives WinLevel access to this protected function, since the player gets another objective after two failures.
  struct Alternatives : ZORObjectiveEventManagerBase {
    using ZORObjectiveEventManagerBase::GetAlternativeDealObjective;
  };

  // Plays the deal once, without hints and undos. Returns true if the objective is met.
  bool MeetOnce(const ZORDealObjectiveBase& objective, ZORDealBaseType type) {
    constexpr float SECONDS_A_MOVE = 4.5f;
    const auto deal = QuarrowDeal::CreateDealWithIndex(objective.dealNumber() - 1, type, false);
    const QuarrowBoard end = Play(deal->GetBoard());
    const auto count = static_cast<int32_t>(moves.size());
    return std::ranges::all_of(objective.backingGoal()->stats, [&](const auto& stat) {
      int32_t value = 0;
      if (dynamic_cast<const ZORGoalStatWinCount*>(stat.get())) value = end.HasGameBeenWon() ? 1 : 0;
      if (dynamic_cast<const ZORGoalStatMoves*>(stat.get())) value = count;
      if (dynamic_cast<const ZORGoalStatTime*>(stat.get())) value = static_cast<int32_t>(count * SECONDS_A_MOVE);
      if (dynamic_cast<const QuarrowGoalStatShuffle*>(stat.get())) {
        value = static_cast<int32_t>(std::ranges::count_if(moves, &QuarrowMove::IsNone));
      }
      stat->SetProgressCurrentValue(value);
      return stat->IsAchieved();
    });
  }

  // Returns true after a memory game, too, since such a game takes the player as long as winning a deal.
  bool Train(ZORBrainTrainingEventsManager& manager) {
    using Side = ZORBrainTrainingEventInstance::Side;
    constexpr int32_t PAIRS = 12;
    if (manager.activeEvent()->HasCollectedAllPoints(Side::CardGame)) {
      for (int32_t pair = 0; pair < PAIRS; pair++) manager.AttemptToAwardMiniGamePoints(1);
      return true;
    }
    for (bool isWon = false; !isWon;) {
      const QuarrowBoard end = Play(QuarrowDeal::CreateRandomDeal()->GetBoard());
      for (int32_t row = 0; row < end.GetNumSuitsComplete(); row++) manager.AttemptToAwardCardPoint();
      isWon = end.HasGameBeenWon();
    }
    return true;
  }

  static void Water(ZORRoyalGardenEventsManager& manager) {
    const auto event = manager.activeEvent();
    while (!event->completedAllTiers()) {
      manager.PrepareToShow();
      auto& garden = event->gardenGameData();
      while (!garden.AreAllPiecesRevealed() && event->SpendWateringCan()) {
        WaterSensibly(garden, manager.royalGardenDefinition().shapes());
      }
      if (!garden.AreAllPiecesRevealed()) return;
      event->CompleteGarden();
    }
  }

  engine::Random random{7};
  std::vector<QuarrowMove> moves;
};

}  // namespace ZOR
