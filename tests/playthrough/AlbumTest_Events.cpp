#include "events/braintraining/BrainTrainingGame.h"
#include "events/core/TestEvents.h"
#include "events/holiday/HolidayGame.h"
#include "events/jigsaw/JigsawGame.h"
#include "events/royalgarden/GardenGame.h"
#include "events/travel/JourneyGame.h"
#include "playthrough/AlbumTest.h"

namespace ZOR {
namespace {

using engine::DateTime;

ZOREventsHubManager& Hub() {
  return *ZOREventsHubManager::instance();
}

// Shows an event with a map, from its announcement to a badge and a barrier.
template <class Event>
void FollowTheMap(Event& event, const std::string& name, const std::function<void(double, const std::string&)>& look) {
  Hub().RemoveEventLockoutForNewUsers();
  event.manager().AttemptToShowStartupPrompt();
  look(1.0, name + " begins");
  event.ui()->DismissAllViewsImmediately();
  event.manager().DealNextEventGame();
  look(4.5, name + ", what to do");
  look(4.0, name + ", at the table");
  event.Triumph();
  look(0.0, name + ", done");
  event.LeaveTable();
  event.Settle();
  look(0.0, name + ", the map");
  event.event().SetEventProgress(event.event().badgeLevels().front() - 1);
  event.BeginLevel();
  event.Triumph();
  event.LeaveTable();
  look(1.8, name + ", a badge");
  event.Settle();
  look(0.0, name + ", after the badge");
  event.ui()->DismissAllViewsImmediately();
  event.event().MarkEventAttempted();
  const DateTime end = event.event().GetEventEndTime().ToUniversalTime();
  engine::Clock::Hold(end.AddHours(-23));
  event.manager().AttemptToShowStartupPrompt();
  look(1.0, name + " ends soon");
  event.ui()->DismissAllViewsImmediately();
}

}  // namespace

TEST_F(AlbumTest, DISABLED_Events) {
  Open<AlmostWonGame>(AlmostWonGame::Type::Random, screen, [] { engine::Clock::Hold({2026, 3, 7, 12}); });
  Hub().RemoveEventLockoutForNewUsers();
  ShowAll("events", [] { Hub().ShowEventsHub(); });
}

TEST_F(AlbumTest, DISABLED_Journey) {
  auto& event = Open<JourneyGame>(screen);
  const auto look = [this](double seconds, const std::string& name) { LookAfter(seconds, name); };
  Try("journey", [&] { FollowTheMap(event, "journey", look); });
}

TEST_F(AlbumTest, DISABLED_Souvenirs) {
  auto& event = Open<SouvenirGame>(screen);
  const auto look = [this](double seconds, const std::string& name) { LookAfter(seconds, name); };
  Try("souvenirs", [&] { FollowTheMap(event, "souvenirs", look); });
}

TEST_F(AlbumTest, DISABLED_Holiday) {
  auto& event = Open<HolidayGame>(screen);
  const auto look = [this](double seconds, const std::string& name) { LookAfter(seconds, name); };
  Try("holiday", [&] { FollowTheMap(event, "holiday", look); });
  Try("holiday, missed", [&] {
    event.PlayLevel(11);
    event.MissObjective();
    LookAfter(0.5, "holiday, missed");
    Leave();
  });
  Try("holiday, barrier", [&] {
    event.PlayLevel(12);
    event.WinLevel();
    LookAfter(0.0, "holiday, barrier");
  });
  Try("holiday, all done", [&] {
    event.PlayLevel(40);
    event.WinLevel();
    LookAfter(1.0, "holiday, all done");
  });
}

TEST_F(AlbumTest, DISABLED_BrainTraining) {
  auto& event = Open<BrainTrainingGame>(screen);
  Hub().RemoveEventLockoutForNewUsers();
  ShowAlone("brain training begins", [&] { event.manager()->AttemptToShowStartupPrompt(); });
  Show(
      "brain training explained", [&] { event.manager()->ShowEventPage("Test"); }, 2.0);
  Leave();
  Try("brain training", [&] {
    event.Earn(7, 0);
    event.WinToResults();
    LookAfter(1.0, "brain training, results");
    Leave();
    event.OpenMemory();
    event.FindPairs(4);
    event.TapCard(0);
    LookAfter(1.5, "memory game");
    event.FindPairs(12);
    event.RunUntil([&] { return !event.memory().IsActive(); }, 6.0);
    LookAfter(3.0, "brain training, a badge");
    event.SettlePage();
    LookAfter(0.0, "brain training, after the badge");
  });
}

TEST_F(AlbumTest, DISABLED_Jigsaw) {
  auto& event = Open<JigsawGame>(screen);
  Hub().RemoveEventLockoutForNewUsers();
  ShowAlone("jigsaw begins", [&] { event.manager()->AttemptToShowStartupPrompt(); });
  Show(
      "jigsaw explained", [&] { event.manager()->ShowPuzzleUI("Test"); }, 1.5);
  Leave();
  Try("jigsaw", [&] {
    event.OpenBoard();  // marks the board as known, so that nothing is explained again
    Leave();
    event.event()->engagedWithEventStartedPrompt = true;
    event.Win();
    event.RunUntil([&] { return static_cast<bool>(event.ui()->pieceEarnedController); }, 60.0);
    LookAfter(1.0, "jigsaw, pieces won");
    event.RunUntil([&] { return event.ui()->IsResultsUIShowing(); }, 30.0);
    LookAfter(1.3, "jigsaw, results");
    event.Tap("Build");
    event.Settle();
    LookAfter(0.0, "jigsaw, board");
    event.event()->AwardNewPieces(41);
    event.PlaceAll();
    LookAfter(0.0, "jigsaw, pieces placed");
    event.Build();
    LookAfter(1.0, "jigsaw, next picture");
    event.Build();
    event.Build();
    LookAfter(1.0, "jigsaw, all done");
    Leave();
  });
}

TEST_F(AlbumTest, DISABLED_Garden) {
  auto& event = Open<GardenGame>(screen);
  Hub().RemoveEventLockoutForNewUsers();
  ShowAlone("garden begins", [&] { event.manager()->AttemptToShowStartupPrompt(); });
  Show(
      "garden explained", [&] { event.manager()->ShowRoyalGardenScreen("Test"); }, 1.5);
  Show("garden, first can", [&] { event.Tap(glm::vec2(engine::Screen::size()) * glm::vec2(0.5f, 0.15f)); });
  Leave();
  Try("garden", [&] {
    event.OpenGarden();
    event.FindAllFlowers();
    LookAfter(2.0, "garden, all flowers");
    LookAfter(7.0, "garden, done");
    Leave();
    event.event()->engagedWithEventStartedPrompt = true;
    event.Win();
    event.RunUntil([&] { return static_cast<bool>(event.ui()->wateringCansEarnedController); }, 60.0);
    LookAfter(0.5, "garden, cans won");
    event.RunUntil([&] { return event.ui()->IsResultsUIShowing(); }, 30.0);
    LookAfter(1.3, "garden, results");
  });
}

}  // namespace ZOR
