#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>

#include "cards/ZORCard.h"
#include "cards/ZORDeck.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/PerGame.h"
#include "engine/render/BareProgram.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/render/Stage.h"
#include "engine/scene/Frame.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "events/royalgarden/ZORRoyalGardenBoardView.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenScreen.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapPlayer.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowUIManager.h"
#include "winning/ZORWinningAnimationObject.h"
#include "winning/ZORWinningAnimationPreview.h"

namespace {

using namespace engine;

// The rectangles on the screen of everything that the player sees.
std::vector<Rect> VisibleRectangles() {
  std::vector<Rect> rectangles;
  const glm::vec2 screen = Screen::size();
  const auto add = [&](const Camera& camera, glm::vec3 from, glm::vec3 to) {
    const glm::vec2 a = camera.WorldToScreenPoint(from), b = camera.WorldToScreenPoint(to);
    const glm::vec2 min = glm::max(glm::min(a, b), glm::vec2(0.0f)), max = glm::min(glm::max(a, b), screen);
    if (min.x < max.x && min.y < max.y) rectangles.push_back(Rect::FromCorners(min, max));
  };
  for (const auto& renderer : Scenes::FindComponents<Renderer>(Among::Active)) {
    if (!renderer->isVisible() || renderer->object()->GetComponent<Canvas>()) continue;
    add(*Camera::main(), renderer->bounds().min(), renderer->bounds().max());
  }
  for (const auto& graphic : Scenes::FindComponents<Graphic>(Among::Active)) {
    if (!graphic->canvas() || graphic->color().a == 0.0f) continue;
    const auto camera = graphic->canvas()->rootCanvas()->worldCamera();
    const auto rectangle = graphic->object()->rectTransform();
    if (camera) {
      add(*camera, rectangle->TransformPoint({rectangle->rect().min(), 0.0f}),
          rectangle->TransformPoint({rectangle->rect().max(), 0.0f}));
    }
  }
  return rectangles;
}

// Opens the game with a deal on the table. Returns null when that fails.
Ref<ZOR::QuarrowGameLogic> OpenTable(const std::string& scene = "scenes/Main") {
  PerGameBase::ResetAll();
  Folders::MoveTo("/tmp/quarrow-table");
  if (!Scenes::Load(scene)) return nullptr;
  const auto run = [](int frames) {
    for (int i = 0; i < frames; ++i) Frame::Run(1.0 / 60.0);
  };
  run(60);
  const auto logic = ZOR::QuarrowGameManager::AsGM()->gameLogic;
  logic->UpdateTutorialDealToExitTutorial();
  logic->DealNewRandomGame();
  run(300);
  ZOR::QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();  // closes the rules
  run(300);
  glFinish();
  return logic->IsGameInProgress() ? logic : nullptr;
}

void CloseTable() {
  Scenes::CloseAll();
  PerGameBase::ResetAll();
}

enum class Drawn { Whole, WhereNew, Nothing };

// Runs a frame and returns how many seconds it took. A card moves in this frame, unless nothing is to be drawn.
double TimeFrame(const Ref<ZOR::ZORDeck>& deck, Drawn drawn = Drawn::Whole) {
  if (drawn == Drawn::Whole) Stage::Get().Invalidate();
  const auto start = std::chrono::steady_clock::now();
  const auto card = deck->myCards().front()->transform();
  if (drawn != Drawn::Nothing) card->localPosition(card->localPosition() + glm::vec3(0.5f, 0.0f, 0.0f));
  Frame::Run(1.0 / 60.0);
  glFinish();
  const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
  return passed.count();
}

// Compares the game with BareProgram, which draws as many rectangles of the same sizes. Both draw in turn, so that a
// busy machine slows both.
void CardTable(benchmark::State& state, Drawn drawn) {
  const auto logic = OpenTable();
  if (!logic) return state.SkipWithError("nothing is dealt");
  BareProgram bare(Screen::size());
  const std::vector<Rect> rectangles = VisibleRectangles();
  std::vector<double> ours, bares;
  for (auto _ : state) {
    ours.push_back(TimeFrame(logic->playfield()->deck(), drawn));
    state.SetIterationTime(ours.back());
    bares.push_back(bare.Draw(rectangles));
  }
  state.counters["bare_us"] = MedianOf(bares) * 1e6;
  state.counters["rectangles"] = static_cast<double>(rectangles.size());
  state.counters["times_bare"] = MedianOf(ours) / MedianOf(bares);
  CloseTable();
}
BENCHMARK_CAPTURE(CardTable, Whole, Drawn::Whole)->Unit(benchmark::kMicrosecond)->UseManualTime()->Iterations(500);
BENCHMARK_CAPTURE(CardTable, MovingCard, Drawn::WhereNew)
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime()
    ->Iterations(500);
BENCHMARK_CAPTURE(CardTable, Still, Drawn::Nothing)->Unit(benchmark::kMicrosecond)->UseManualTime()->Iterations(500);

// Compares frames in which cards celebrate a win with frames of the table just before. The celebration's frames should
// take at most 1.5 times as long, and the celebration should start within one frame.
void Celebration(benchmark::State& state, const char* definition) {
  const auto logic = OpenTable();
  if (!logic) return state.SkipWithError("nothing is dealt");
  const auto deck = logic->playfield()->deck();
  std::vector<double> table, celebration;
  for (int i = 0; i < 100; ++i) table.push_back(TimeFrame(deck));

  const auto preview = Make<ZOR::ZORWinningAnimationPreview>();
  ZOR::ZORWinningAnimationPreview::PrepareTable();
  const auto start = std::chrono::steady_clock::now();
  preview->Start(*Assets::Load<ZOR::ZORWinningAnimationObject>(definition), 0.0f, nullptr);
  const std::chrono::duration<double> starting = std::chrono::steady_clock::now() - start;
  const auto step = [&] {
    const double seconds = TimeFrame(deck);
    preview->DoUpdate({1.0f / 60.0f, 1.0f / 60.0f});
    return seconds;
  };
  for (int i = 0; i < 130; ++i) step();  // runs until all cards have arrived
  for (auto _ : state) {
    celebration.push_back(step());
    state.SetIterationTime(celebration.back());
  }
  preview->Stop();
  state.counters["table_us"] = MedianOf(table) * 1e6;
  state.counters["times_table"] = MedianOf(celebration) / MedianOf(table);
  state.counters["start_us"] = starting.count() * 1e6;
  CloseTable();
}
BENCHMARK_CAPTURE(Celebration, Figure, "winning/Heart")
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime()
    ->Iterations(200);
BENCHMARK_CAPTURE(Celebration, Sculpture, "winning/Trophy")
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime()
    ->Iterations(200);
BENCHMARK_CAPTURE(Celebration, Trails, "winning/Trails")
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime()
    ->Iterations(200);

// Compares frames in which the map of an event glides along with frames of the table just before. The map's frames
// should take at most 1.5 times as long.
void GlidingMap(benchmark::State& state) {
  const auto logic = OpenTable("scenes/test/Maps");
  if (!logic) return state.SkipWithError("nothing is dealt");
  const auto player = Scenes::FindComponent<ZOR::ZORSagaMapPlayer>();
  player->Close();
  for (int i = 0; i < 60; ++i) Frame::Run(1.0 / 60.0);
  std::vector<double> table, map;
  for (int i = 0; i < 100; ++i) table.push_back(TimeFrame(logic->playfield()->deck()));

  player->Open(0);
  for (int i = 0; i < 60; ++i) Frame::Run(1.0 / 60.0);
  for (auto _ : state) {
    const bool isUp = map.size() % 400 < 200;
    player->world()->scroller()->OnWheel({0.0f, isUp ? 0.1f : -0.1f});
    const auto start = std::chrono::steady_clock::now();
    Frame::Run(1.0 / 60.0);
    glFinish();
    map.push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    state.SetIterationTime(map.back());
  }
  state.counters["table_us"] = MedianOf(table) * 1e6;
  state.counters["times_table"] = MedianOf(map) / MedianOf(table);
  state.counters["longest_us"] = *std::max_element(map.begin(), map.end()) * 1e6;
  CloseTable();
}
BENCHMARK(GlidingMap)->Unit(benchmark::kMicrosecond)->UseManualTime()->Iterations(400);

// Compares frames of the card table with frames in which the player has just completed the largest garden. The garden's
// frames should take at most 1.5 times as long.
void CelebratingGarden(benchmark::State& state) {
  const auto logic = OpenTable();
  Clock::Hold(DateTime(2060, 3, 6, 12));  // a Saturday, when gardens are open, and no player has seen this one yet
  for (int i = 0; i < 90; ++i) Frame::Run(1.0 / 60.0);
  const auto manager = ZOR::ZORRoyalGardenEventsManager::instance();
  if (!logic || !manager->HasActiveEvent()) return state.SkipWithError("there is no garden");
  std::vector<double> table, garden;
  for (int i = 0; i < 100; ++i) table.push_back(TimeFrame(logic->playfield()->deck()));

  manager->hasSeenRoyalGardenFTUE = manager->hasRoyalGardenPointerDismissed = true;
  const auto event = manager->activeEvent();
  event->ResetEventProgress();
  for (int tier = 0; tier < 2; ++tier) event->CompleteGarden();
  event->gardenGameData() = {};
  manager->ShowRoyalGardenScreen("Bench");
  for (int i = 0; i < 60; ++i) Frame::Run(1.0 / 60.0);
  const auto board = manager->GetGameScreen()->gardenBoardView();
  const auto celebrate = [&] {
    event->gardenGameData().revealedSpots.FillArrayWithValue(false);
    board->SyncBoard(event->gardenGameData());
    return board->PlayGardenCompleted() + 0.5f;
  };
  int frames = 0;
  for (auto _ : state) {
    if (--frames < 0) frames = static_cast<int>(celebrate() * 60.0f);
    const auto start = std::chrono::steady_clock::now();
    Frame::Run(1.0 / 60.0);
    glFinish();
    garden.push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    state.SetIterationTime(garden.back());
  }
  state.counters["table_us"] = MedianOf(table) * 1e6;
  state.counters["times_table"] = MedianOf(garden) / MedianOf(table);
  state.counters["longest_us"] = *std::max_element(garden.begin(), garden.end()) * 1e6;
  CloseTable();
}
BENCHMARK(CelebratingGarden)->Unit(benchmark::kMicrosecond)->UseManualTime()->Iterations(400);

}  // namespace
