#include <benchmark/benchmark.h>

#include "daily/ZORDailyChallengesArchives.h"
#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Digest.h"
#include "engine/core/Encoding.h"
#include "engine/core/PerGame.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "events/core/ZOREventArchive.h"
#include "foundation/ZORPlayerPrefs.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/ZORGameWonResult.h"

namespace ZOR {
namespace {

constexpr int kKeys = 5000;
constexpr char kKey[] = "12345678";

void Fill(ZORPlayerPrefs& prefs) {
  for (int i = 0; i < kKeys; ++i) {
    const std::string key = "Statistics.Game_" + std::to_string(i);
    if (i % 3 == 0) {
      prefs.SetInt(key, i * 7);
    } else if (i % 3 == 1) {
      prefs.SetString(key, "Deal " + std::to_string(i) + ": won");
    } else {
      prefs.SetFloat(key, static_cast<float>(i) * 0.37f);
    }
  }
}

class Folder {
 public:
  Folder() { engine::Folders::MoveTo("/tmp/quarrow-bench"); }
  ~Folder() { engine::PerGameBase::ResetAll(); }
};

// The least that a save must do: encipher the text and write the file.
void WriteBare(benchmark::State& state) {
  const Folder folder;
  ZORPlayerPrefs prefs(engine::Folders::Data());
  Fill(prefs);
  std::string secret;
  engine::FromBase64(prefs.SerializeAndEncrypt(), secret);
  const std::string path = engine::Folders::Data() + "/bare";
  for (auto _ : state) engine::ReplaceFile(path, engine::EncryptDes(secret, kKey, kKey));
}
BENCHMARK(WriteBare)->Unit(benchmark::kMillisecond);

void SaveStore(benchmark::State& state) {
  const Folder folder;
  ZORPlayerPrefs prefs(engine::Folders::Data());
  for (auto _ : state) {
    prefs.Rewrite([&prefs](ZAVIStorageWriter&) { Fill(prefs); });
    prefs.SavePrefs();
  }
}
BENCHMARK(SaveStore)->Unit(benchmark::kMillisecond);

// A save right after a win, for a new player and for one who has played each daily challenge for four years.
void SaveYearsOfDays(benchmark::State& state) {
  const Folder folder;
  ZORPlayerPrefs prefs(engine::Folders::Data());
  ZORDailyChallengesArchives archives;
  const engine::DateTime first(2025, 1, 1);
  int32_t day = 0;
  const auto win = [&] {
    archives.SetDataForDay(first.AddDays(day++), ZORDailyChallengeStatus::CompletedOnTimePerfect, 900, 180, 60);
  };
  while (day < state.range(0)) win();
  for (auto _ : state) {
    win();
    prefs.Rewrite([&](ZAVIStorageWriter& writer) {
      for (int32_t i = 0; i < 1000; ++i) writer.SetInt("Statistics.Game_" + std::to_string(i), i + day % 3);
      writer.SaveMyDataWithPrefix(archives, "DailyChallengesArchives");
    });
    prefs.SavePrefs();
  }
}
BENCHMARK(SaveYearsOfDays)->Arg(1)->Arg(1461)->Iterations(200)->Unit(benchmark::kMillisecond);

// How long a save takes with the lists of best games, after a month with twenty wins a day.
void SaveBestGames(benchmark::State& state) {
  const Folder folder;
  const auto boards = engine::SceneObject::Create("Boards")->AddComponent<ZORLocalLeaderboardsManager>();
  boards->RegisterLeaderboard(0);
  for (int i = 0; i < 600; ++i) {
    boards->UpdateLeaderboardsForGameWonResult(0, ZORGameWonResult({.score = i * 7919 % 1000}));
    engine::Clock::Wait(24.0 * 3600.0 / 20.0);
  }
  ZORPlayerPrefs prefs(engine::Folders::Data());
  for (auto _ : state) {
    prefs.Rewrite([&](ZAVIStorageWriter& writer) {
      Fill(prefs);
      boards->SaveMyData(writer);
    });
    prefs.SavePrefs();
  }
  engine::Scenes::CloseAll();
}
BENCHMARK(SaveBestGames)->Unit(benchmark::kMillisecond);

// What ten years of events add to a save, with one event a week of six kinds. Also measured without events, as for a
// new player.
void SaveYearsOfEvents(benchmark::State& state) {
  const Folder folder;
  ZORPlayerPrefs prefs(engine::Folders::Data());
  std::vector<std::unique_ptr<ZOREventArchiveCollection>> kinds;
  for (int kind = 0; kind < 6; ++kind) {
    kinds.push_back(std::make_unique<ZOREventArchiveCollection>(
        "Kind" + std::to_string(kind) + "Events",
        ZOREventArchiveCollection::CreateStatus([] { return engine::Make<ZOREventRewardsStatus>(); })));
    for (int week = 0; week < state.range(0) * 52; ++week) {
      const auto archive = engine::Make<ZOREventArchive>(engine::Make<ZOREventRewardsStatus>());
      archive->eventDefinitionId = week % 52 + 1;
      archive->startTime = engine::DateTime(2026, 1, 4, 10).AddDays(week * 7);
      archive->endTime = archive->startTime.AddDays(2);
      if (week % 3 == 0) {  // the player takes part in every third event
        archive->eventProgress = week % 30;
        archive->rewardsStatus->SetCurrentRewardStatusValue(week % 4);
        archive->rewardsStatus->SetRewardEarnedDateTime(archive->startTime);
      }
      kinds.back()->AddOrUpdateEventArchive(archive);
    }
  }
  int32_t wins = 0;
  for (auto _ : state) {
    ++wins;
    prefs.Rewrite([&](ZAVIStorageWriter& writer) {
      for (int32_t i = 0; i < 1000; ++i) writer.SetInt("Statistics.Game_" + std::to_string(i), i + wins % 3);
      for (const auto& kind : kinds) kind->SaveMyData(writer);
    });
    prefs.SavePrefs();
  }
}
BENCHMARK(SaveYearsOfEvents)->Arg(0)->Arg(10)->Iterations(100)->Unit(benchmark::kMillisecond);

void ReadBare(benchmark::State& state) {
  const Folder folder;
  ZORPlayerPrefs prefs(engine::Folders::Data());
  Fill(prefs);
  std::string secret, plain, read;
  engine::FromBase64(prefs.SerializeAndEncrypt(), secret);
  const std::string path = engine::Folders::Data() + "/bare";
  engine::ReplaceFile(path, engine::EncryptDes(secret, kKey, kKey));
  for (auto _ : state) {
    engine::ReadFile(path, read);
    engine::DecryptDes(read, kKey, kKey, plain);
  }
}
BENCHMARK(ReadBare)->Unit(benchmark::kMillisecond);

void LoadStore(benchmark::State& state) {
  const Folder folder;
  ZORPlayerPrefs prefs(engine::Folders::Data());
  Fill(prefs);
  prefs.SavePrefs();
  for (auto _ : state) prefs.LoadPrefs();
}
BENCHMARK(LoadStore)->Unit(benchmark::kMillisecond);

void UpdateTimers(benchmark::State& state) {
  engine::SceneObject::Create("Timers")->AddComponent<ZORTimerManager>();
  const auto timers = ZORTimerManager::instance();
  for (int i = 0; i < 10'000; ++i) {
    if (i % 2 == 0) {
      timers->StartCountupTimer(ZORCountupTimer::INFINITE_COUNT_UP_TIME, nullptr);
    } else {
      timers->StartCountdownTimer(1e9f, nullptr);
    }
  }
  for (auto _ : state) timers->DoUpdate({0.016f, 0.016f});
  engine::Scenes::CloseAll();
  engine::PerGameBase::ResetAll();
}
BENCHMARK(UpdateTimers)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace ZOR
