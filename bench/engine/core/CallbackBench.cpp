#include "engine/core/Callback.h"

#include <benchmark/benchmark.h>

// Compares references and callbacks with a plain pointer.

namespace {

using namespace engine;

struct Counter : Object {
  void Add(int by) { sum += by; }
  int sum = 0;
};

void CallByPointer(benchmark::State& state) {
  const auto counter = Make<Counter>();
  Counter* pointer = counter.get();
  for (auto _ : state) {
    benchmark::DoNotOptimize(pointer);
    pointer->Add(1);
  }
}
BENCHMARK(CallByPointer);

void CallByRef(benchmark::State& state) {
  const auto counter = Make<Counter>();
  Ref<Counter> ref = counter;
  for (auto _ : state) {
    benchmark::DoNotOptimize(ref);
    ref->Add(1);
  }
}
BENCHMARK(CallByRef);

void RunCallback(benchmark::State& state) {
  const auto counter = Make<Counter>();
  const Callback<int> add(counter, &Counter::Add);
  for (auto _ : state) add(1);
}
BENCHMARK(RunCallback);

void TriggerList(benchmark::State& state) {
  const auto counter = Make<Counter>();
  CallbackList<int> list;
  for (int i = 0; i < 10; ++i) list += {counter, &Counter::Add};
  for (auto _ : state) list.Trigger(1);
}
BENCHMARK(TriggerList);

}  // namespace
