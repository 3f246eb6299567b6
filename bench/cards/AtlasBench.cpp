#include <benchmark/benchmark.h>

#include "cards/ZORCustomizationOptions.h"
#include "cards/atlas/ZORCardAtlasLoaderLogic.h"
#include "engine/assets/Assets.h"
#include "engine/render/Material.h"

// Measures how long a player waits for the pictures of the cards, when they are put together and when they are read
// from the disk.

namespace {

using namespace ZOR;

struct Pictures {
  std::shared_ptr<ZORCustomizationOptions> looks = engine::Assets::Load<ZORCustomizationOptions>("cards/Looks");
  ZORCardArt art{looks->GetCardFaceForId(7), looks->GetCardBackForId(0),
                 engine::Ref<ZORCardShadowDefinition>(looks->GetShadowDefinitions().front())};

  Pictures() { ZORCardAtlasLoaderLogic::SetCardTagetPixelSize({188.0f, 280.0f}, {188.0f, 280.0f}); }
  ZORCardAtlasLoaderLogic MakeLogic() const {
    return ZORCardAtlasLoaderLogic(engine::Assets::Load<engine::Material>("materials/card"), 1.0f);
  }
};

void MakeCardAtlas(benchmark::State& state) {
  const Pictures pictures;
  auto logic = pictures.MakeLogic();
  for (auto _ : state) {
    logic.Configure(pictures.art);
    // Another thread writes the files for the next start. Players don't wait for that, so it isn't measured.
    state.PauseTiming();
    logic.DoestAtlasFileExist(ZORLayoutOrientations::Portrait, pictures.art);
    engine::Assets::UnloadUnused();
    state.ResumeTiming();
  }
}
BENCHMARK(MakeCardAtlas)->Unit(benchmark::kMillisecond);

void LoadCardAtlas(benchmark::State& state) {
  const Pictures pictures;
  pictures.MakeLogic().Configure(pictures.art);
  for (auto _ : state) {
    auto logic = pictures.MakeLogic();
    logic.LoadForLayout(ZORLayoutOrientations::Portrait, pictures.art);
  }
}
BENCHMARK(LoadCardAtlas)->Unit(benchmark::kMillisecond);

}  // namespace
