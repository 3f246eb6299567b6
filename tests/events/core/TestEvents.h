#pragma once

#include <memory>
#include <string>
#include <vector>

#include "cards/ZORCard.h"
#include "events/core/ZOREventManagerOf.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZORObjectiveEventManagerBase.h"
#include "goals/ZORObjectiveGoal.h"
#include "harness/TableGame.h"

namespace ZOR {

// Describes an invented event, with a name and pictures that the game already has.
class TestEventDefinition final : public ZOREventDefinitionSO {
 public:
  explicit TestEventDefinition(int32_t id, size_t kind = 0) : kind(kind) { _definitionId = id; }

  bool isForBadgeOnly = false;

  bool badgeCollectionOnly() const override { return isForBadgeOnly; }
  LocString GetEventName() const override;
  ZOREventHubWidgetThemeDefinition GetEventHubTheme() const override;
  std::shared_ptr<engine::Sprite> GetPicture(std::string_view use) const override;

 protected:
  std::string pictureFolder() const override { return "Test"; }

 private:
  const size_t kind;
};

class TestEvent final : public ZOREventInstance {
 public:
  using ZOREventInstance::ZOREventInstance;
  int32_t GetNumberOfLevelsInEvent() const override { return 10; }
};

template <int kKind>
class TestEventsManager final : public ZOREventManagerOf<TestEventsManager<kKind>, TestEvent> {
 public:
  using ZOREventManagerBase::activeEvent;

  void ShowEventView(const std::string& argEntryPoint) override { shown += argEntryPoint; }
  bool IsEventViewDisplayed() const override { return false; }
  bool AttemptToShowStartupPrompt() override { return ++prompted > 0; }

  std::string shown;
  int prompted = 0;

  std::string EVENTS_TYPE_PREFIX() const override { return "TestEvents" + std::to_string(kKind); }
};

// This goal is met by two moves or by a win. A test can make the goal fail, or let the goal handle the player's taps.
class TestMovesStat final : public ZORGoalStatBase {
 public:
  int moves = 0;
  bool isFailed = false;
  bool isMissed = false;
  bool takesTaps = false;
  std::string revealed;

  bool AttemptOverrideTapToMoveLogic(const ZORGameLogic&, const ZORTouchCardGroup&) override { return takesTaps; }
  bool OnCardRevealed(const ZORGameLogic&, const engine::Ref<ZORCard>& card) override {
    revealed += card->ToSimpleString();
    return true;
  }
  std::optional<std::vector<ZORMoveData>> GetUsefulObjectiveMoves(
      const ZORGameLogic&, const std::vector<ZORMoveData>& moves) const override {
    return std::vector{moves.back()};
  }
  bool canEvaluateAtAnyPoint() const override { return false; }
  bool Evaluate(const ZORGameLogic&) override { return ++moves >= 2; }
  bool EvaluateGameWin(const ZORGameLogic&) override { return !isMissed; }
  bool EvaluateGameLoss(const ZORGameLogic&, bool) override { return IsAchieved(); }
  bool IsAchieved() const override { return moves >= 2; }
  bool IsFailed() const override { return isFailed; }
  void ResetGoalStatProgress() override { moves = 0; }
};

// Events with deals of their own, which are numbered from 101. Easier deals are numbered from 201. Two wins bring the
// first badge.
class TestDealEventsManager final
    : public ZOREventManagerOf<TestDealEventsManager, TestEvent, ZORObjectiveEventManagerBase> {
 public:
  using ZOREventManagerBase::activeEvent;

  TestDealEventsManager();

  void ShowEventView(const std::string&) override { DealNextEventGame(); }
  bool IsEventViewDisplayed() const override { return false; }
  ZORDealBaseType GetEventDealType() const override { return ZORDealBaseType::TravelEvent; }
  bool ShowSagaMap(bool) override {
    if (!activeEvent()) return false;
    DealNextEventGame();
    return true;
  }
  TestMovesStat& stat() const;

  std::string EVENTS_TYPE_PREFIX() const override { return "TestDealEvents"; }

  bool hasObjectives = true;

 protected:
  Objective GetDealObjective() const override { return MakeObjective(101); }
  Objective GetAlternativeDealObjective() const override { return MakeObjective(201); }
  engine::Ref<ZORObjectiveGoal> GetObjectiveGoalFromGoalID(int32_t) const override { return goal; }
  const std::vector<int32_t>& GetBadgeLevels() const override { return badgeLevels; }

 private:
  Objective MakeObjective(int32_t firstDeal) const;

  const std::vector<int32_t> badgeLevels{2, 5, 10};
  std::shared_ptr<ZORObjectiveGoal> goal;
};

// An events hub with invented kinds of events. Wins in ordinary deals count for the kinds `sundays` and `tuesdays`.
// WholeGame adds `deals`, whose events have deals of their own. Season has six kinds.
struct TestHub {
  enum class Kinds : uint8_t { Two, WholeGame, Season };
  explicit TestHub(Kinds kinds);

  std::vector<std::shared_ptr<engine::Definition>> definitions;
  engine::Ref<ZOREventsHubManager> hub;
  engine::Ref<TestEventsManager<1>> sundays;
  engine::Ref<TestEventsManager<2>> tuesdays;
  engine::Ref<TestDealEventsManager> deals;
};

struct TestHubOwner {
  std::unique_ptr<TestHub> events;
};

// The whole game with a TestHub, on a Wednesday.
class EventGame : public TestHubOwner, public AlmostWonGame {
 public:
  explicit EventGame(const engine::Screen::Device& screen = {}, const Preparation& prepare = nullptr);

  // Replaces the deal in play by one that a tap on the 6D wins.
  void AlmostWin();
  // Waits until the objective has been shown in the middle of the screen.
  void ReadObjective();
  // Wins, and waits until everything that follows the win is over.
  void WinDeal();
};

}  // namespace ZOR
