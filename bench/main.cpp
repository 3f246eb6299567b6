#include <benchmark/benchmark.h>

#include <cstdlib>
#include <string_view>

#include "app/LaunchBench.h"

int main(int argc, char** argv) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  if (const auto result = argc > 1 ? RunProgram(argv[1]) : std::nullopt) return *result;
  benchmark::Initialize(&argc, argv);
  if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
  benchmark::RunSpecifiedBenchmarks();
}
