#include <benchmark/benchmark.h>

#include "engine/core/PerGame.h"
#include "engine/scene/Scenes.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORRotationTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORTweenManager.h"

namespace ZOR {
namespace {

constexpr int kTweens = 10000;
constexpr float kFrame = 1.0f / 60.0f;
using Easing = ZORTweenerBase::TweenEasing;

// The easings that screens use most, in turn.
Easing EasingOf(int i) {
  constexpr Easing kUsual[] = {Easing::Linear, Easing::QuadOut, Easing::IOSEaseInOut, Easing::BackOut,
                               Easing::SineInOut};
  return kUsual[i % std::size(kUsual)];
}

class World {
 public:
  World() {
    engine::SceneObject::Create("Tweens")->AddComponent<ZORTweenManager>();
    for (int i = 0; i < kTweens; ++i) cards.push_back(engine::SceneObject::Create("Card")->transform());
  }
  ~World() {
    cards.clear();
    engine::Scenes::CloseAll();
    engine::Leftovers::Free();
    engine::PerGameBase::ResetAll();
  }

  void StartAll(float duration) {
    const glm::vec3 from(1.0f);
    const glm::vec3 to(5.0f, 6.0f, 7.0f);
    for (int i = 0; i < kTweens; ++i) {
      const ZORTweenTiming timing{.duration = duration, .easing = EasingOf(i)};
      switch (i % 4) {
        case 0:
          ZORScaleTweener::GetPooledTween(from, to, cards[i], false, timing)->Start();
          break;
        case 1:
          ZORRotationTweener::GetPooledTween(from, to, cards[i], false, timing)->Start();
          break;
        default:
          ZORPositionTweener::GetPooledTween(from, to, cards[i], false, timing)->Start();
          break;
      }
    }
    Update();
  }
  void Update(float seconds = kFrame) { ZORTweenManager::instance()->DoUpdate({seconds, seconds}); }

  std::vector<engine::Ref<engine::Transform>> cards;
};

// Updates all running tweens once. This should take less than a millisecond.
void TweensUpdate(benchmark::State& state) {
  World world;
  world.StartAll(1e6f);
  for (auto _ : state) world.Update();
}
BENCHMARK(TweensUpdate)->Unit(benchmark::kMicrosecond);

// Writes the same values to the same objects in a bare loop, to compare.
void TweensBareLoop(benchmark::State& state) {
  World world;
  const glm::vec3 from(1.0f);
  const glm::vec3 way(4.0f, 5.0f, 6.0f);
  std::vector<float> factors(kTweens, 0.0f);
  for (auto _ : state) {
    for (int i = 0; i < kTweens; ++i) {
      factors[i] += kFrame * 1e-6f;
      const glm::vec3 value = from + way * ZORTweenerBase::EaseValue(EasingOf(i), factors[i]);
      engine::Transform& card = *world.cards[i];
      switch (i % 4) {
        case 0:
          card.localScale(value);
          break;
        case 1:
          card.localRotation(engine::FromEuler(value));
          break;
        default:
          card.localPosition(value);
          break;
      }
    }
  }
}
BENCHMARK(TweensBareLoop)->Unit(benchmark::kMicrosecond);

void TweensAllEnd(benchmark::State& state) {
  World world;
  for (auto _ : state) {
    state.PauseTiming();
    world.StartAll(0.1f);
    state.ResumeTiming();
    world.Update(0.2f);  // completes the tweens
    world.Update();      // removes the completed tweens
    engine::Leftovers::Free();
  }
}
BENCHMARK(TweensAllEnd)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace ZOR
