#pragma once

#include <bitset>
#include <cstddef>
#include <set>
#include <string_view>
#include <type_traits>

#include "foundation/ZAVISaveable.h"
#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZORAvailable.h"

namespace ZOR {

// Set only by tests: collects the names of all rows (see ZORStep) that were reached, even of rows that were skipped.
// With these names a test finds managers that have no row.
template <class App, class... Args>
inline std::set<std::string_view>* rowsHeard = nullptr;

// A row in one of the tables by which the app root starts, updates, loads and saves managers, and by which a deal tells
// features what happens to it. Later steps read what earlier ones wrote, so the order of the rows matters. To add a
// manager, put a row with the name of its class at the right place:
//
//   {"ZORGoalsManager", Updates<ZORGoalsManager>, ZORGoalsManager::IsGoalsEnabled},
//
// A row whose manager isn't in the scene is skipped. Rows that load, save or reset have no condition, so that a feature
// that is switched off keeps what the player had in it.
template <class App, class... Args>
struct ZORStep {
  const char* name;
  void (*run)(App& app, Args... args);
  bool (*applies)() = nullptr;  // null when the row always applies

  void operator()(App& app, Args... args) const {
    if (rowsHeard<App, Args...>) rowsHeard<App, Args...>->insert(name);
    if (!applies || applies()) run(app, args...);
  }
};

// Runs the steps of the game's start. When a step throws, the next call of Run goes on with that step and doesn't
// repeat the steps before it.
class ZORStartProgress {
 public:
  template <class App, size_t kCount>
  void Run(const ZORStep<App> (&order)[kCount], App& app) {
    for (; _numDone < kCount; ++_numDone) order[_numDone](app);
  }

 private:
  size_t _numDone = 0;
};

// Runs steps that don't depend on each other: when a step throws, the next step still runs. A step that fails again and
// again is logged once.
class ZORSafeOrder {
 public:
  template <class App, size_t kCount, class... Args>
  void Run(const ZORStep<App, Args...> (&order)[kCount], App& app, std::type_identity_t<Args>... args) {
    static_assert(kCount <= kMostSteps);
    for (size_t i = 0; i < kCount; ++i) {
      try {
        order[i](app, args...);
        _isFailing.reset(i);
      } catch (...) {
        if (!_isFailing.test(i)) LogFailure(order[i].name);
        _isFailing.set(i);
      }
    }
  }

 private:
  static constexpr size_t kMostSteps = 64;
  static void LogFailure(const char* step);

  std::bitset<kMostSteps> _isFailing;
};

// Functions for ZORStep::run, for managers that are singletons.
template <class Manager, class App>
void Starts(App&) {
  if (const auto manager = Manager::instance()) manager->DoFirstUpdate();
}
template <class Manager, class App>
void Updates(App&, ZORTimeVals timeVals) {
  if (const auto manager = Manager::instance()) manager->DoUpdate(timeVals);
}
template <class Manager, class App>
void Saves(App&, ZAVIStorageWriter& writer) {
  if (const auto manager = Manager::instance()) manager->SaveMyData(writer);
}
template <class Manager, class App>
void Loads(App&, ZAVIStorageReader& reader) {
  if (const auto manager = Manager::instance()) manager->LoadMyData(reader);
}

template <class Manager, class Operation>
Manager OwnerOf(Operation Manager::*);
// Calls an operation that has no arguments.
template <auto kOperation, class App>
void Calls(App&) {
  if (const auto manager = decltype(OwnerOf(kOperation))::instance()) ((*manager).*kOperation)();
}
template <class Manager, class App>
void ResetsAccount(App&) {
  if (const auto manager = Manager::instance()) manager->ResetPlayerAccountData();
}
template <class Manager, class App>
void SavesForCloud(App&, ZAVIStorageWriter& writer) {
  if (const auto manager = Manager::instance()) manager->SaveFreeToOrvaneCloudData(writer);
}
template <class Manager, class App>
void MergesFromCloud(App&, ZAVIStorageReader& news, ZAVIStorageReader* before) {
  if (const auto manager = Manager::instance()) manager->MergeNewDataFromCloud(news, before);
}

// Tells a feature what happens to a deal, if the feature is switched on. The feature's operation may have no arguments.
template <auto kOperation, class App, class... Args>
void Tells(App&, Args... args) {
  const auto manager = Available<decltype(OwnerOf(kOperation))>();
  if (!manager) return;
  if constexpr (requires { ((*manager).*kOperation)(args...); }) {
    ((*manager).*kOperation)(args...);
  } else {
    ((*manager).*kOperation)();
  }
}

// Functions for ZORStep::run, for objects that the app root holds. kMember is a pointer to the app root's member.
template <auto kMember, class App>
void SavesOwn(App& app, ZAVIStorageWriter& writer) {
  if (app.*kMember) (app.*kMember)->SaveMyData(writer);
}
template <auto kMember, class App>
void LoadsOwn(App& app, ZAVIStorageReader& reader) {
  if (app.*kMember) (app.*kMember)->LoadMyData(reader);
}

}  // namespace ZOR
