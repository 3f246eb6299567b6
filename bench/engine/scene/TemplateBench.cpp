#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "engine/scene/Scenes.h"

namespace {

using namespace engine;

// Copies a message box with its buttons, wakes it and destroys it again.
void CopyTemplate(benchmark::State& state) {
  const Ref<SceneObject> original = Assets::LoadTemplate("screens/messagebox/Elements");
  const auto parts = original->GetComponents<Component>(Scope::Children).size();
  for (auto _ : state) {
    Instantiate(original)->Destroy();
    Leftovers::Free();
  }
  state.counters["components"] = static_cast<double>(parts);
  Scenes::CloseAll();
}
BENCHMARK(CopyTemplate)->Unit(benchmark::kMicrosecond);

}  // namespace
