#include <benchmark/benchmark.h>

#include <string_view>

#include "app/LaunchBench.h"

int main(int argc, char** argv) {
  if (argc > 1 && std::string_view(argv[1]) == kLaunchArgument) return LaunchGame();
  benchmark::Initialize(&argc, argv);
  if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
  benchmark::RunSpecifiedBenchmarks();
}
