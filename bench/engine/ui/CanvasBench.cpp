#include <benchmark/benchmark.h>

#include <string>
#include <vector>

#include "engine/render/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LinearLayout.h"

// Measures how much time the controls of a screen need, apart from drawing.

namespace {

using namespace engine;

struct Screenful {
  Screenful() {
    Screen::Simulate(Screen::Device{.width = 1080, .height = 1920});
    Scenes::Load("scenes/test/Controls");
    Update();
  }
  ~Screenful() { Scenes::CloseAll(); }
  static void Update() {
    Canvas::ForceUpdateCanvases();
    Canvas::DrawChanges();
  }
  template <class T>
  Ref<T> Find(const char* name) const {
    return Scenes::FindObject(name)->GetComponent<T>();
  }
};

void IdleScreen(benchmark::State& state) {
  const Screenful screen;
  for (auto _ : state) Screenful::Update();
}
BENCHMARK(IdleScreen)->Unit(benchmark::kMicrosecond);

void MovingPart(benchmark::State& state) {
  const Screenful screen;
  const auto part = screen.Find<RectTransform>("Boxes");
  float x = 0;
  for (auto _ : state) {
    part->anchoredPosition({x = 100 - x, 0});
    Screenful::Update();
  }
}
BENCHMARK(MovingPart)->Unit(benchmark::kMicrosecond);

// In each frame, an object that isn't on the canvas moves to the front, as a card does.
void ChangedTree(benchmark::State& state) {
  const Screenful screen;
  const auto card = SceneObject::Create("Card")->transform();
  for (auto _ : state) {
    card->SetAsLastSibling();
    card->object()->SetActive(!card->object()->isActive());
    Screenful::Update();
  }
}
BENCHMARK(ChangedTree)->Unit(benchmark::kMicrosecond);

void ChangedLabel(benchmark::State& state) {
  const Screenful screen;
  const auto clock = screen.Find<Label>("Clock");
  int seconds = 0;
  for (auto _ : state) {
    clock->text("12:07:" + std::to_string(10 + ++seconds % 50));
    Screenful::Update();
  }
}
BENCHMARK(ChangedLabel)->Unit(benchmark::kMicrosecond);

void ParagraphLayout(benchmark::State& state) {
  const Screenful screen;
  const auto label = SceneObject::Create("Label", Scenes::FindObject("Canvas")->transform())->AddComponent<Label>();
  label->rectTransform()->SetSize({800, 400});
  const std::string text =
      "A card may move into a gap when it is of the same suit as the card to the left of the gap and exactly one rank "
      "higher; a gap in the first column takes only an <b>Ace</b>.";
  bool isOdd = false;
  for (auto _ : state) {
    label->text(text + ((isOdd = !isOdd) ? "!" : "?"));
    benchmark::DoNotOptimize(label->lineCount());
  }
}
BENCHMARK(ParagraphLayout)->Unit(benchmark::kMicrosecond);

void ForcedRebuild(benchmark::State& state) {
  const Screenful screen;
  const auto cells = screen.Find<RectTransform>("Cells");
  for (auto _ : state) Layout::ForceRebuild(cells);
}
BENCHMARK(ForcedRebuild)->Unit(benchmark::kMicrosecond);

}  // namespace
