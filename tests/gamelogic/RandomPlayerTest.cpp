#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <functional>
#include <iostream>
#include <limits>
#include <sstream>
#include <tuple>
#include <variant>
#include <vector>

#include "app/ZORUserSettings.h"
#include "cards/ZORCard.h"
#include "cards/ZORCardStackBackground.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/atlas/ZORCardAtlasLoaderLogic.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZORObjectiveEventManagerBase.h"
#include "foundation/ZORFileSaveLoad.h"
#include "foundation/ZORPlayerPrefs.h"
#include "foundation/ZORStorageManager.h"
#include "gamelogic/ZORMoveData.h"
#include "harness/Crash.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "harness/Memory.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/game/toolbar/ZORToolbarElements.h"

namespace ZOR {
namespace {

// What a player sees at a moment. A line is written for each move and each quarter of a second, until the game is
// killed.
struct Seen {
  double time = 0.0;       // in seconds since the start of the game
  bool isTouched = false;  // changes without a touch are saved only after the next touch
  int32_t started = 0, won = 0, moves = 0;
  float clock = 0.0f;  // the time that the deal's clock shows
  // A text with the deal's cards, its mini-shuffle, the moves that can be undone, and the progress of an event's
  // objective.
  std::string deal = "-";

  bool IsLaterThan(const Seen& other) const {
    return std::tie(started, won, moves) > std::tie(other.started, other.won, other.moves);
  }
  bool IsSameAs(const Seen& other) const {
    return std::tie(started, won, moves, deal) == std::tie(other.started, other.won, other.moves, other.deal) &&
           std::abs(clock - other.clock) < 1.5f;  // the saved clock has whole seconds
  }

  static std::string File(const std::string& folder) { return folder + "/seen"; }
  // Returns the moments from which a killed game may go on. At most the last two seconds may be lost.
  static std::vector<Seen> MaySave(const std::string& folder) {
    std::ifstream file(File(folder));
    std::vector<Seen> all;
    for (Seen next; file >> next;) {
      if (!all.empty() && next.time < all.back().time) all.clear();
      all.push_back(next);
    }
    const auto saved = std::find_if(all.rbegin(), all.rend(), [&](const Seen& seen) {
      return seen.isTouched && seen.time <= all.back().time - 2.1;
    });
    if (saved != all.rend()) all.erase(all.begin(), saved.base() - 1);
    return all;
  }

  friend std::ostream& operator<<(std::ostream& out, const Seen& seen) {
    return out << seen.time << ' ' << seen.isTouched << ' ' << seen.started << ' ' << seen.won << ' ' << seen.moves
               << ' ' << seen.clock << ' ' << seen.deal << std::endl;
  }
  friend std::istream& operator>>(std::istream& in, Seen& seen) {
    return in >> seen.time >> seen.isTouched >> seen.started >> seen.won >> seen.moves >> seen.clock >> seen.deal;
  }
};

Seen SeeNow(const QuarrowGameLogic& logic) {
  Seen seen{.time = engine::Clock::realtimeSinceStartup(),
            .isTouched = engine::Input::touchCount() > 0,
            .started = logic.stats()->GetNumGamesEverStarted(),
            .won = logic.stats()->GetNumGamesEverWon()};
  // A deal whose last card still flies counts as won, as it does when the game starts again. An ended deal is later
  // than all its moves, so it gets the largest number of moves.
  const bool isWinPending = logic.IsWaitingOnAnimationForGameWon();
  seen.won += isWinPending;
  seen.moves = std::numeric_limits<int32_t>::max();
  if (isWinPending || !logic.IsGameInProgress()) return seen;
  const ZORGameLogicState& state = logic.logicState();
  seen.moves = static_cast<int32_t>(state.totalMovesDataStack.size());
  seen.clock = logic.gameplayTime();
  seen.deal.clear();
  const QuarrowBoard board = logic.GetBoard();
  for (const QuarrowCard card : board.cells) seen.deal += static_cast<char>('A' + card.number);
  // The order after a mini-shuffle follows from the deal's own order, so the text needs only the number of shuffles.
  seen.deal +=
      "," + logic.currDealBase()->GetEncodedDealOrder() + "," + std::to_string(logic.GetNumMiniShufflesUsed()) + ",";
  for (const ZORMoveData& move : state.moveDataStack) {
    for (const int32_t number : {move.type, move.fromStackIdx, move.toStackIdx})
      seen.deal += static_cast<char>('1' + number);
  }
  seen.deal += "," + std::to_string(state.undosUsed);
  const auto event = logic.GetEventOfCurrentDeal().As<ZORObjectiveEventManagerBase>();
  if (!event || !event->currentDealObjective()) return seen;
  ZORPlayerPrefs objective("");
  event->currentDealObjective()->SaveMyData(objective);
  seen.deal += "," + std::to_string(std::hash<std::string>()(objective.SerializeAndEncrypt()));
  return seen;
}

// Writes down in each frame what the player sees.
class Witness : public engine::Component {
 public:
  std::ofstream file;

 private:
  void OnFrame() override {
    // Waits for the disk, since the test's time runs faster than real time.
    ZORStorageManager::instance()->AwaitWriting();
    const auto logic = QuarrowGameManager::AsGM()->gameLogic;
    const Seen now = SeeNow(*logic);
    if (now.IsSameAs(_last) && now.isTouched == _last.isTouched && now.time - _last.time < 0.25) return;
    file << now;
    _last = now;
  }
  Seen _last;
};

// An impatient player, who touches the real game anywhere and at any moment, deals anew, turns the device, leaves and
// comes back.
class RandomPlayer {
 public:
  // Without a folder, the saved games are deleted after the test.
  explicit RandomPlayer(int32_t seed, const std::string& folder = {}, const std::string& fault = "")
      : game({}, kUpright), random(seed) {
    if (!folder.empty()) engine::Folders::MoveTo(folder);
    engine::Random::General().Seed(seed);
    engine::LogLines() += engine::Callback<engine::LogLevel, const std::string&>(
        [this, fault](engine::LogLevel level, const std::string& text) {
          const bool isFault = level == engine::LogLevel::Error && text.find(fault) != std::string::npos;
          if (isFault) ADD_FAILURE() << lastAction << ": " << text;
        });
    game.Open("scenes/Main");
    const auto app = QuarrowGameManager::AsGM();
    EXPECT_TRUE(game.RunUntil([&] { return app->isInitialized(); }));
    logic = app->gameLogic;
    found = SeeNow(*logic);
    LeaveViews();
    firstFace = logic->currentCardFace();
    firstBackground = logic->currentBackground();
    logic->onNewDeal += {logic, [this] { ++numDeals; }};
    if (!logic->IsGameInProgress()) logic->DealNextGame();
  }

  int32_t numDealsPlayed() const { return numDeals; }
  const Seen& foundAtStart() const { return found; }
  void TapAnywhere() { game.Tap(AnyPlace()); }
  void Leave() { engine::Frame::Pause(true); }
  // Ends the tutorial, because its deals don't count as games.
  void LeaveTutorial() {
    if (!logic->IsTutorialDeal()) return;
    logic->UpdateTutorialDealToExitTutorial();
    logic->DealNextGame();
  }

  void Act() {
    struct Action {
      const char* name;
      int32_t weight;
      void (RandomPlayer::*run)();
    };
    static constexpr Action ACTIONS[] = {
        {"a good move", 50, &RandomPlayer::TapGoodCard},
        {"a tap", 12, &RandomPlayer::TapAnywhere},
        {"a drag", 15, &RandomPlayer::DragAnywhere},
        {"undo", 8, &RandomPlayer::Undo},
        {"hints", 4, &RandomPlayer::Hint},
        {"a mini-shuffle", 4, &RandomPlayer::MiniShuffle},
        {"a new deal", 1, &RandomPlayer::Deal},
        {"the same deal", 1, &RandomPlayer::DealAgain},
        {"a deal that is nearly won", 3, &RandomPlayer::DealEasily},
        {"an event's deal", 1, &RandomPlayer::DealForEvent},
        {"turning the device", 3, &RandomPlayer::Turn},
        {"pulling at the window", 2, &RandomPlayer::Resize},
        {"a pause", 2, &RandomPlayer::Pause},
        {"patience", 3, &RandomPlayer::Wait},
        {"holding undo", 3, &RandomPlayer::HoldUndo},
        {"a resting finger", 4, &RandomPlayer::RestFinger},
        {"giving up", 1, &RandomPlayer::GiveUp},
        {"another look", 2, &RandomPlayer::ChangeLook},
        {"another setting", 3, &RandomPlayer::ChangeSetting},
    };
    int32_t total = 0;
    for (const Action& action : ACTIONS) total += action.weight;
    int32_t choice = random.Next(0, total);
    for (const Action& action : ACTIONS) {
      choice -= action.weight;
      if (choice >= 0) continue;
      lastAction = action.name;
      (this->*action.run)();
      break;
    }
    for (int32_t frames = random.Next(1, 30); frames > 0; --frames) game.Step();
  }

  // Ends the deal, whatever is happening on the table.
  void EndDeal() {
    lastAction = "the end of a deal";
    const int32_t choice = random.Next(0, 3);
    if (choice == 0) return DealAgain();
    if (choice == 1) GiveUp();
    Deal();
  }

  // The text library keeps the letters of each size that was shown, up to a limit. This function reaches the limit, so
  // that memory can be compared afterwards.
  void ShowLettersOfAllSizes() {
    for (int32_t sizes = 0; sizes < 400; ++sizes) {
      if (sizes % 20 == 0) QuarrowUIManager::gameInstance()->ShowStatisticsMenu();
      if (sizes % 20 == 10) LeaveViews();
      Resize();
      game.Step();
    }
    LeaveViews();
  }

  // A screen that was opened once leaves its template in memory. So all screens are opened before memory is compared.
  void OpenAllScreens() {
    const auto ui = QuarrowUIManager::gameInstance();
    for (const engine::Screen::Device& device : {kUpright, kLying}) {
      engine::Screen::Simulate(device);
      for (const auto& open :
           {std::function<void()>([&] { ui->ShowPlayMenu(); }), std::function<void()>([&] { ui->ShowSettingsMenu(); }),
            std::function<void()>([&] { ui->ShowGoalsUI(nullptr, false); }),
            std::function<void()>([] { ZOREventsHubManager::instance()->ShowEventsHub(); })}) {
        open();
        game.Run(2.0);
        LeaveViews();
      }
      // Also opens the maps and puzzles of the events.
      for (const auto& event : ZOREventsHubManager::instance()->GetActiveEvents()) {
        ZOREventsHubManager::instance()->HandleEventSelected(event);
        game.Run(2.0);
        LeaveViews();
      }
    }
  }

  // Returns the memory in use. So that two results can be compared, the table first gets the cards and the background
  // from the start of the test, and no event.
  size_t BytesOfTable() {
    engine::Screen::Simulate(kUpright);
    QuarrowGameManager::AsGM()->baseSettings().eventsEnabled = false;
    logic->ChangeCardVisuals(firstFace, logic->currentCardBack(), false);
    logic->ChangeBackground(firstBackground);
    game.Run(6.0);
    engine::Assets::UnloadUnused();
    game.Step();
    game.Picture();  // the graphics driver keeps the last picture in memory, so that must always be the same one
    // Another thread saves the pictures of the cards and needs much memory meanwhile. The loop waits until this memory
    // is free again.
    ZORCardAtlasLoaderLogic::DeleteAllSaveFiles();
    size_t bytes = 0;
    for (size_t before = 1; before != bytes; usleep(300'000)) before = std::exchange(bytes, BytesInUse());
    QuarrowGameManager::AsGM()->baseSettings().eventsEnabled = true;
    return bytes;
  }

  // Lets everything come to rest, and checks that no card is missing and each card lies in its cell.
  void Check() {
    LeaveViews();
    game.Run(6.0);
    ASSERT_EQ(logic->gameState(), ZORGameLogic::State::Normal);
    if (!logic->IsGameInProgress()) return logic->DealNextGame();
    EXPECT_TRUE(QuarrowUIManager::gameInstance()->toolBar->currentlyDisplayedElement()->GetToolbarButtonIsInteractable(
        ZORToolbarButtons::Play));
    const QuarrowBoard board = logic->GetBoard();
    ASSERT_TRUE(board.IsWhole());
    const auto table = logic->playfield();
    for (const auto& cell : table->tableaus()) {
      const ZORCardRank mark = cell->GetDesiredRankForGapImage();
      const auto shownMark = cell->gapImage()->meshComponents().renderer;
      if (cell->column() > 0) {
        ASSERT_EQ(shownMark->enabled(), mark != ZORCardRank::None) << cell->stackIndex();
      }
      if (mark != ZORCardRank::None) {
        EXPECT_EQ(shownMark->sharedMaterial()->mainTexture(), mark == ZORCardRank::Seven
                                                                  ? table->GetGapImageUnavailableTexture()
                                                                  : table->GetGapImageArrowTexture(mark));
      }
      if (cell->IsEmpty()) continue;
      const auto card = cell->GetTopCard();
      EXPECT_TRUE(card->GetVisibility()) << card->ToSimpleString();
      EXPECT_LT(glm::distance(card->transform()->localPosition(), cell->GetPositionForCardIndex(0)), 0.5f)
          << card->ToSimpleString();
      EXPECT_LT(glm::distance(card->transform()->localScale(), card->GetNormalScale()), 0.01f)
          << card->ToSimpleString();
      EXPECT_LT(std::abs(std::remainder(card->transform()->localEulerAngles().z, 360.0f)), 0.01f)
          << card->ToSimpleString();
      const bool isLocked = board.IsLocked(cell->stackIndex(), QuarrowLoneAces::Movable);
      for (const engine::Color& shade : {card->GetLeftVertexColor(), card->GetRightVertexColor()}) {
        EXPECT_EQ(shade, isLocked ? QuarrowGameLogic::CARD_SHADED_COLOR : QuarrowGameLogic::CARD_HIGHLIGHT_COLOR)
            << card->ToSimpleString();
      }
    }
  }

 private:
  static constexpr engine::Screen::Device kUpright{.width = 1080, .height = 1920};
  static constexpr engine::Screen::Device kLying{.width = 1920, .height = 1080};

  void LeaveViews() { QuarrowUIManager::gameInstance()->DismissAllViewsImmediately(); }
  glm::vec2 PlaceOfCell(int32_t cell) const {
    const auto table = logic->playfield();
    return glm::vec2(table->gameCamera()->WorldToScreenPoint(table->tableaus()[cell]->transform()->position()));
  }
  glm::vec2 AnyPlace() {
    if (random.Next(0, 4) > 0) return PlaceOfCell(random.Next(0, QuarrowBoard::kCells));
    return {random.NextFloat(0.0f, engine::Screen::size().x), random.NextFloat(0.0f, engine::Screen::size().y)};
  }

  void TapGoodCard() {
    const auto moves = GetUsefulMovesList(logic->GetBoard());
    if (moves.empty()) return MiniShuffle();
    game.Tap(PlaceOfCell(moves[random.Next(0, static_cast<int32_t>(moves.size()))].from));
  }
  void DragAnywhere() { game.Drag(AnyPlace(), AnyPlace(), random.NextFloat(0.03f, 0.3f)); }
  void Undo() { logic->PerformUndo(); }
  void Hint() { logic->PerformHints(); }
  void MiniShuffle() { logic->AttemptToPerformMiniShuffle(); }
  void Deal() { logic->DealNextGame(); }
  void DealAgain() {
    if (logic->currDealBase()) logic->DealReplay();
  }
  // Mixes only the ends of all rows or of the last row, so that the deal is soon won.
  void DealEasily() {
    const std::string open = random.Next(0, 2) == 0 ? "1234" : "4";
    std::vector<std::string> ends;
    for (const char suit : open) {
      for (const char rank : {'5', '6', '7'}) ends.push_back({rank, suit});
    }
    std::string order;
    for (const char suit : {'1', '2', '3', '4'}) {
      for (const char rank : {'A', '2', '3', '4'}) order += {rank, suit};
      if (open.find(suit) == std::string::npos) {
        for (const char rank : {'5', '6', '7'}) order += {rank, suit};
        continue;
      }
      for (int32_t i = 0; i < 3; ++i) {
        const auto next = ends.begin() + random.Next(0, static_cast<int32_t>(ends.size()));
        order += *next;
        ends.erase(next);
      }
    }
    // Otherwise the deal would be won from the start.
    if (order.ends_with("546474")) std::swap(order[order.size() - 6], order[order.size() - 4]);
    const auto deal = engine::Make<QuarrowDeal>(ZORDealBase::Type::Random);
    deal->LoadEncodedDealOrder(order);
    logic->DealGame(deal, false);
  }
  void DealForEvent() {
    using enum ZORDealBaseType;
    for (const ZORDealBaseType kind : {TravelSouvenirEvent, TravelEvent, HolidayEvent}) {
      const auto event = logic->GetEventWithDealsOfType(kind);
      if (event && event->HasEventToPlay()) return logic->DealEventGame(kind);
    }
  }
  void Turn() { engine::Screen::Simulate(engine::Screen::size().x > engine::Screen::size().y ? kUpright : kLying); }
  void Resize() {
    engine::Screen::Simulate(engine::Screen::Device{.width = random.Next(300, 2600), .height = random.Next(300, 2600)});
  }
  void Pause() {
    engine::Frame::Pause(true);
    engine::Frame::Pause(false);
  }
  void Wait() { game.Run(6.0); }
  void HoldUndo() {
    logic->StartHoldUndoBehavior();
    game.Run(random.NextFloat(0.0f, 2.0f));
    Act();
    logic->StopHoldUndoBehavior();
  }
  // While the finger rests on the screen, keys still work and the game goes on.
  void RestFinger() {
    if (std::exchange(isFingerDown, true)) return;
    game.Press(AnyPlace(), 1);
    Act();
    game.Release(1);
    isFingerDown = false;
  }
  void GiveUp() { logic->LoseGame(false); }
  void ChangeLook() {
    const auto& faces = logic->playCustomizationOptions->GetCustomizationCardFaces();
    const auto face = faces[random.Next(0, static_cast<int32_t>(faces.size()))];
    logic->ChangeCardVisuals(face, logic->currentCardBack(), false);
    logic->ChangeToRandomBackground();
  }
  void ChangeSetting() {
    ZORUserSettings& settings = QuarrowGameManager::AsGM()->baseSettings();
    bool* const choices[] = {&settings.isReducedAnimationsEnabled, &settings.isAutoHintsEnabled,
                             &settings.showResultsScreen};
    bool& setting = *choices[random.Next(0, 3)];
    setting = !setting;
  }

  Game game;
  engine::Random random;
  engine::Ref<QuarrowGameLogic> logic;
  std::string lastAction = "the start";
  engine::Ref<ZORCardFaceDefinition> firstFace;
  engine::Ref<ZORBackgroundDefinition> firstBackground;
  int32_t numDeals = 0;
  Seen found;
  bool isFingerDown = false;
};

class RandomPlayerTest : public FreshGame {};

int32_t Environment(const char* name, int32_t otherwise) {
  const char* value = std::getenv(name);
  return value ? std::atoi(value) : otherwise;
}

// The environment variable ROUNDS makes the test longer. FIRST is the number of its first round, which is also the seed
// of its random numbers.
TEST_F(RandomPlayerTest, CannotBreakTheGame) {
  const int32_t first = Environment("FIRST", 0);
  for (int32_t round = first; round < first + Environment("ROUNDS", 2); ++round) {
    SCOPED_TRACE(round);
    RandomPlayer player(round);  // goes on with the saved game of the last round
    for (int checks = 0; checks < 4; ++checks) {
      for (int actions = 0; actions < 60; ++actions) player.Act();
      player.Check();
      if (HasFailure()) return;
    }
  }
}

// Changes some saved values at random, as in a damaged or edited file.
void DamageSavedGame(engine::Random& random) {
  using Value = ZORDictionaryStorage::Value;
  ZORPlayerPrefs saved("");
  ZORFileSaveLoad file(engine::Folders::Data());
  ASSERT_TRUE(file.AttemptLoad(saved));
  const auto values = saved.GetDictionary();
  const int32_t inHowMany = random.Next(1, 30);
  for (const auto& [key, value] : values) {
    if (random.Next(0, inHowMany) > 0) continue;
    Value damaged = value;
    std::visit(
        [&](auto& held) {
          using Held = std::remove_reference_t<decltype(held)>;
          if constexpr (std::is_same_v<Held, bool>) {
            held = !held;
          } else if constexpr (std::is_arithmetic_v<Held>) {
            const Held others[] = {Held(1'000'000'000), Held(-1), Held(0), Held(1), Held(held / 2), Held(1000)};
            held = others[random.Next(0, static_cast<int32_t>(std::size(others)))];
          } else if constexpr (std::is_same_v<Held, std::string>) {
            const auto place = static_cast<size_t>(random.Next(0, static_cast<int32_t>(held.size()) + 1));
            const std::string others[] = {"", held.substr(0, place), held + held, held.substr(place),
                                          held.substr(0, place) + "99999999999" + held.substr(place)};
            held = others[random.Next(0, static_cast<int32_t>(std::size(others)))];
          }
        },
        damaged);
    saved.SetValue(key, damaged);
  }
  ASSERT_TRUE(file.AttemptSave(saved.SerializeAndEncrypt()));
}

TEST_F(RandomPlayerTest, CanPlayWhateverWasSaved) {
  const int32_t first = Environment("FIRST", 0);
  for (int32_t round = first; round < first + Environment("ROUNDS", 1); ++round) {
    SCOPED_TRACE(round);
    {
      RandomPlayer player(round, {}, "xception");
      for (int actions = 0; actions < 20; ++actions) player.Act();
      player.Leave();
    }
    Restart();
    engine::Random random(round);
    DamageSavedGame(random);
    Restart();
    RandomPlayer player(round, {}, "xception");
    player.OpenAllScreens();
    for (int actions = 0; actions < 40; ++actions) player.Act();
    player.Check();
    if (HasFailure()) return;
  }
}

// With the environment variable DEALS=3000, the test shows whether the game takes more and more memory.
TEST_F(RandomPlayerTest, GoesThroughManyDealsInTheSameMemory) {
  // The first deals aren't measured, because memory still grows by what the game keeps for good, such as drawn letters
  // and compiled shaders.
  constexpr int32_t SETTLED = 700, BETWEEN_READINGS = 100;
  const int32_t deals = Environment("DEALS", 10);
  engine::Random random(Environment("FIRST", 0));
  RandomPlayer player(Environment("FIRST", 0));
  if (deals > SETTLED) {
    player.OpenAllScreens();
    player.ShowLettersOfAllSizes();
  }
  std::vector<size_t> inUse;
  for (int32_t next = SETTLED; player.numDealsPlayed() < deals;) {
    for (int32_t i = 0; i < 8; ++i) {
      for (int32_t actions = random.Next(0, 16); actions > 0; --actions) player.Act();
      player.EndDeal();
    }
    player.Check();
    if (HasFailure()) FAIL() << "deal " << player.numDealsPlayed();
    if (player.numDealsPlayed() < next) continue;
    inUse.push_back(player.BytesOfTable());
    std::cout << player.numDealsPlayed() << " deals: " << inUse.back() / 1024 << " kB" << std::endl;
    next = player.numDealsPlayed() + BETWEEN_READINGS;
  }
  // The memory in use varies by some megabytes with what the screen shows. So the test compares the lowest readings,
  // which rise only if memory is never freed.
  const auto lowest = [&](size_t from, size_t to) {
    return *std::min_element(inUse.begin() + from, inUse.begin() + to);
  };
  const size_t third = inUse.size() / 3;
  if (third > 0) EXPECT_LE(lowest(inUse.size() - third, inUse.size()), lowest(0, third) * 1.05);
}

// --- Killed at any moment ---

constexpr const char* FOLDER_VARIABLE = "FOLDER_OF_KILLED_GAME";

TEST_F(RandomPlayerTest, PlaysUntilItIsKilled) {
  const char* folder = std::getenv(FOLDER_VARIABLE);
  if (!folder) GTEST_SKIP() << "The next test runs this one in a process of its own.";
  const std::vector<Seen> possible = Seen::MaySave(folder);
  RandomPlayer player(Environment("FIRST", 0), folder);
  const Seen& found = player.foundAtStart();
  const bool isPossible =
      possible.empty() || found.IsLaterThan(possible.back()) ||
      std::any_of(possible.begin(), possible.end(), [&](const Seen& one) { return found.IsSameAs(one); });
  std::ostringstream all;
  for (const Seen& one : possible) all << one;
  EXPECT_TRUE(isPossible) << found << "is none of\n" << all.str();
  player.Check();
  player.LeaveTutorial();
  const auto witness = engine::SceneObject::Create("Witness")->AddComponent<Witness>();
  witness->file.open(Seen::File(folder), std::ios::app);
  witness->file << found;
  while (!HasFailure()) {
    player.Act();
    player.TapAnywhere();  // changes that came without a touch are saved after a touch
  }
}

// The environment variable KILLS says how often the game is killed.
TEST_F(RandomPlayerTest, LosesNothingWhenTheGameIsKilled) {
  const std::string folder = root + "/killed";
  std::filesystem::create_directories(folder);
  engine::Random random(Environment("FIRST", 0));
  for (int32_t round = 0; round < Environment("KILLS", 2); ++round) {
    const auto size = [file = Seen::File(folder)] {
      std::error_code missing;
      return std::filesystem::exists(file) ? std::filesystem::file_size(file, missing) : 0;
    };
    const auto before = size();
    CrashingProcess game([&] {
      setenv(FOLDER_VARIABLE, folder.c_str(), 1);
      setenv("TEST_TMPDIR", folder.c_str(), 1);
      setenv("FIRST", std::to_string(random.Next(0, 1'000'000)).c_str(), 1);
      execl("/proc/self/exe", "quarrow_tests", "--gtest_filter=RandomPlayerTest.PlaysUntilItIsKilled", nullptr);
    });
    // Every fourth game is killed before it can be played.
    const bool plays = round % 4 != 3;
    for (int32_t tries = 0; plays && size() == before && tries < 60'000; ++tries) usleep(1000);
    usleep(static_cast<useconds_t>(random.Next(0, 1'500'000)));
    ASSERT_TRUE(game.Kill()) << "it ended by itself in round " << round;
    ASSERT_TRUE(!plays || size() > before) << round;
  }
  std::cout << Seen::MaySave(folder).back().won << " deals won" << std::endl;
}

}  // namespace
}  // namespace ZOR
