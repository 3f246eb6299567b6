#include "app/LaunchBench.h"

#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "app/ZORLoadingScreenController.h"
#include "engine/assets/Assets.h"
#include "engine/audio/Audio.h"
#include "engine/core/Clock.h"
#include "engine/core/Heap.h"
#include "engine/core/PerGame.h"
#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/render/BareProgram.h"
#include "engine/scene/Routines.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"

namespace {

constexpr const char* kFolder = "/tmp/quarrow-launch";

void Tell() {
  if (write(STDOUT_FILENO, "!", 1) != 1) _exit(1);
}

// Ends the game once the first picture behind the loading screen is drawn.
class EndsWithLoadingScreen : public engine::Component {
  void OnStart() override { StartRoutine(End()); }
  engine::Routine End() {
    for (const bool visible : {true, false}) {
      while (ZOR::ZORLoadingScreenController::isLoadingScreenVisible() != visible) co_await engine::EndOfFrame();
    }
    co_await engine::EndOfFrame();  // waits for the first frame that shows the table
    glFinish();
    Tell();
    std::raise(SIGTERM);
  }
};

bool OpenGame() {
  engine::Heap::BeginLaunch();
  engine::Folders::MoveTo(kFolder);
  engine::Device::UseThisMachine();
  ZOR::ZORLoadingScreenController::LoadAhead();
  engine::Window::Open();
  engine::Audio::OpenDevice();
  return engine::Scenes::Load("scenes/Start");
}

int LaunchGame() {
  if (!OpenGame()) return 1;
  engine::SceneObject::Create("Watch")->AddComponent<EndsWithLoadingScreen>();
  engine::Window::Run();
  engine::Scenes::CloseAll();
  return 0;
}

// Opens a window and shows a rectangle, the least that any program does before its player sees something. The launch of
// the game is compared with this.
int OpenBareWindow() {
  if (SDL_Init(SDL_INIT_VIDEO) != 0) return 1;
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  const glm::vec2 size(1080.0f, 1920.0f);
  BareProgram(size, 1).Draw({{0.0f, 0.0f, size.x, size.y}});
  Tell();
  return 0;
}

// Begins a deal, then leaves the table alone like a player who thinks.
class Deals : public engine::Component {
  void OnFrame() override {
    const auto app = ZOR::QuarrowGameManager::AsGM();
    if (!app || !app->isInitialized() || ZOR::ZORLoadingScreenController::isLoadingScreenVisible()) return;
    _seconds += engine::Clock::unscaledDeltaTime();
    if (_step == 0 && _seconds > 1.0f) {
      app->gameLogic->UpdateTutorialDealToExitTutorial();
      app->gameLogic->DealNewRandomGame();
      ++_step;
    } else if (_step == 1 && _seconds > 5.0f) {
      ZOR::QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();  // closes the rules
      ++_step;
    } else if (_step == 2 && _seconds > 35.0f) {
      Tell();
      ++_step;
    }
  }
  float _seconds = 0.0f;
  int _step = 0;
};

int RestAtTable() {
  if (!OpenGame()) return 1;
  engine::SceneObject::Create("Deals")->AddComponent<Deals>();
  engine::Window::Run();
  return 0;
}

int OnlyWait() {
  Tell();
  while (true) sleep(1);
}

// Starts this program again as a process of its own.
class Process {
 public:
  explicit Process(const char* argument) {
    int ends[2];
    if (pipe(ends) != 0) return;
    _id = fork();
    if (_id == 0) {
      dup2(ends[1], STDOUT_FILENO);
      execl("/proc/self/exe", "quarrow_bench", argument, nullptr);
      _exit(1);
    }
    close(ends[1]);
    _output = ends[0];
  }
  ~Process() {
    close(_output);
    if (_id > 0) kill(_id, SIGKILL);
    if (_id > 0) waitpid(_id, nullptr, 0);
  }
  Process(const Process&) = delete;

  // Waits until the process calls Tell.
  bool Wait() const {
    char mark = 0;
    return read(_output, &mark, 1) == 1;
  }
  // Waits until the process ends by itself.
  void End() { waitpid(std::exchange(_id, -1), nullptr, 0); }
  // How often all threads of the process have woken up so far.
  int64_t CountWakeUps() const {
    int64_t count = 0;
    for (const auto& thread : std::filesystem::directory_iterator("/proc/" + std::to_string(_id) + "/task")) {
      std::ifstream status(thread.path() / "status");
      for (std::string line; std::getline(status, line);) {
        if (line.starts_with("voluntary_ctxt_switches:")) count += std::stoll(line.substr(line.find(':') + 1));
      }
    }
    return count;
  }

 private:
  pid_t _id = -1;
  int _output = -1;
};

// Seconds from the start of a process until it calls Tell. Negative when it failed.
double TimeStart(const char* argument) {
  const auto start = std::chrono::steady_clock::now();
  Process process(argument);
  const bool hasTold = process.Wait();
  const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
  process.End();
  return hasTold ? passed.count() : -1.0;
}

double WakeUpsPerSecond(const char* argument) {
  constexpr int kSeconds = 10;
  const Process process(argument);
  if (!process.Wait()) return -1.0;
  const int64_t before = process.CountWakeUps();
  sleep(kSeconds);
  return static_cast<double>(process.CountWakeUps() - before) / kSeconds;
}

// Starts the game and a bare program in turn, so that a busy machine slows both.
void TimeLaunches(benchmark::State& state, bool isNewPlayer) {
  std::filesystem::remove_all(kFolder);
  if (!isNewPlayer) TimeStart("--launch");
  std::vector<double> launches, bares, ratios;
  for (auto _ : state) {
    if (isNewPlayer) std::filesystem::remove_all(kFolder);
    launches.push_back(TimeStart("--launch"));
    bares.push_back(TimeStart("--bare"));
    if (launches.back() < 0.0 || bares.back() < 0.0) return state.SkipWithError("it did not start");
    ratios.push_back(launches.back() / bares.back());
    state.SetIterationTime(launches.back());
  }
  state.counters["median_ms"] = MedianOf(launches) * 1e3;
  state.counters["bare_ms"] = MedianOf(bares) * 1e3;
  state.counters["times_bare"] = MedianOf(ratios);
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

// How much longer a launch takes because of one kind of event, whose files are read and whose objects are made. This
// should be at most a fiftieth of the launch.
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

// Compares how often the processor wakes up for the game while its player thinks, and for a program that only waits.
void TableAtRest(benchmark::State& state) {
  std::filesystem::remove_all(kFolder);
  for (auto _ : state) {
    const double game = WakeUpsPerSecond("--rest"), bare = WakeUpsPerSecond("--wait");
    if (game < 0.0 || bare < 0.0) return state.SkipWithError("it did not start");
    state.counters["wakeups_per_s"] = game;
    state.counters["bare_wakeups_per_s"] = bare;
    state.counters["times_bare"] = game / bare;
  }
  std::filesystem::remove_all(kFolder);
}
BENCHMARK(TableAtRest)->Unit(benchmark::kMillisecond)->Iterations(1);

constexpr struct {
  std::string_view argument;
  int (*run)();
} kPrograms[] = {{"--launch", LaunchGame}, {"--bare", OpenBareWindow}, {"--rest", RestAtTable}, {"--wait", OnlyWait}};

}  // namespace

std::optional<int> RunProgram(std::string_view argument) {
  for (const auto& program : kPrograms) {
    if (program.argument == argument) return program.run();
  }
  return std::nullopt;
}
