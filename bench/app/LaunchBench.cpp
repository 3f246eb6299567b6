#include "app/LaunchBench.h"

#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <cstdlib>
#include <filesystem>

#include "app/ZORLoadingScreenController.h"
#include "engine/assets/Assets.h"
#include "engine/core/PerGame.h"
#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"

namespace {

constexpr const char* kFolder = "/tmp/quarrow-launch";

class EndsWithLoadingScreen : public engine::Component {
  void OnFrame() override {
    const bool isVisible = ZOR::ZORLoadingScreenController::isLoadingScreenVisible();
    if (_wasVisible && !isVisible) std::raise(SIGTERM);
    _wasVisible = isVisible;
  }
  bool _wasVisible = false;
};

// Seconds from before the process starts until the fade begins. Closing the game comes after that and doesn't count.
double Launch() {
  int done[2];
  if (pipe(done) != 0) return -1.0;
  const auto start = std::chrono::steady_clock::now();
  const pid_t child = fork();
  if (child == 0) {
    dup2(done[1], STDOUT_FILENO);
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    execl("/proc/self/exe", "quarrow_bench", kLaunchArgument, nullptr);
    _exit(1);
  }
  close(done[1]);
  char mark = 0;
  const bool isShown = read(done[0], &mark, 1) == 1;
  const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
  close(done[0]);
  int status = 0;
  waitpid(child, &status, 0);
  return isShown && status == 0 ? passed.count() : -1.0;
}

void TimeLaunches(benchmark::State& state, bool isNewPlayer) {
  std::filesystem::remove_all(kFolder);
  if (!isNewPlayer) Launch();
  for (auto _ : state) {
    if (isNewPlayer) std::filesystem::remove_all(kFolder);
    const double seconds = Launch();
    if (seconds < 0.0) return state.SkipWithError("the game did not start");
    state.SetIterationTime(seconds);
  }
  std::filesystem::remove_all(kFolder);
}

void LaunchUntilLoadingScreenFades(benchmark::State& state) {
  TimeLaunches(state, false);
}
BENCHMARK(LaunchUntilLoadingScreenFades)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(10);

void FirstLaunchUntilLoadingScreenFades(benchmark::State& state) {
  TimeLaunches(state, true);
}
BENCHMARK(FirstLaunchUntilLoadingScreenFades)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(10);

// What one kind of event adds to a launch: its part of the hub is read and put together. At most a fiftieth of it all.
void EventAtLaunch(benchmark::State& state, const char* manager) {
  for (auto _ : state) {
    state.PauseTiming();
    engine::Scenes::CloseAll();
    engine::PerGameBase::ResetAll();
    engine::Assets::ForgetAll();
    state.ResumeTiming();
    benchmark::DoNotOptimize(engine::Instantiate(engine::Assets::LoadTemplate(manager)));
  }
  engine::Scenes::CloseAll();
  engine::PerGameBase::ResetAll();
}
BENCHMARK_CAPTURE(EventAtLaunch, Jigsaw, "events/jigsaw/Manager")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(EventAtLaunch, Garden, "events/royalgarden/Manager")->Unit(benchmark::kMillisecond);

}  // namespace

int LaunchGame() {
  engine::Folders::MoveTo(kFolder);
  engine::Device::UseThisMachine();
  engine::Window::Open();
  if (!engine::Scenes::Load("scenes/Start")) return 1;
  engine::SceneObject::Create("Watch")->AddComponent<EndsWithLoadingScreen>();
  engine::Window::Run();
  if (write(STDOUT_FILENO, "!", 1) != 1) return 1;
  engine::Scenes::CloseAll();
  return 0;
}
