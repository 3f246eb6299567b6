#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <chrono>

#include "cards/ZORCard.h"
#include "cards/ZORDeck.h"
#include "engine/core/PerGame.h"
#include "engine/render/BareProgram.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/scene/Frame.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowUIManager.h"

namespace {

using namespace engine;

// What the player sees, as rectangles on the screen.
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

// The game itself, with a card that moves over its table, beside the barest program that shows as many rectangles of
// the same sizes. Frame by frame in turn, so that whatever else the machine does slows both.
void CardTable(benchmark::State& state) {
  PerGameBase::ResetAll();
  Folders::MoveTo("/tmp/quarrow-table");
  if (!Scenes::Load("scenes/Main")) return state.SkipWithError("the game did not start");
  const auto app = ZOR::QuarrowGameManager::AsGM();
  const auto run = [](int frames) {
    for (int i = 0; i < frames; ++i) Frame::Run(1.0 / 60.0);
  };
  run(60);
  const auto logic = app->gameLogic;
  logic->UpdateTutorialDealToExitTutorial();
  logic->DealNewRandomGame();
  run(300);
  ZOR::QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();  // the rules
  run(300);
  if (!logic->IsGameInProgress()) return state.SkipWithError("nothing is dealt");
  glFinish();

  BareProgram bare(Screen::size());
  const std::vector<Rect> rectangles = VisibleRectangles();
  const auto card = logic->playfield()->deck()->myCards().front()->transform();
  std::vector<double> ours, bares;
  for (auto _ : state) {
    const auto start = std::chrono::steady_clock::now();
    card->localPosition(card->localPosition() + glm::vec3(0.5f, 0.0f, 0.0f));
    Frame::Run(1.0 / 60.0);
    glFinish();
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
    state.SetIterationTime(passed.count());
    ours.push_back(passed.count());
    bares.push_back(bare.Draw(rectangles));
  }
  state.counters["bare_us"] = MedianOf(bares) * 1e6;
  state.counters["rectangles"] = static_cast<double>(rectangles.size());
  state.counters["times_bare"] = MedianOf(ours) / MedianOf(bares);
  Scenes::CloseAll();
  PerGameBase::ResetAll();
}
BENCHMARK(CardTable)->Unit(benchmark::kMicrosecond)->UseManualTime()->Iterations(500);

}  // namespace
