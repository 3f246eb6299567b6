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

// For tests: collects the names of all rows that had their turn, whether they applied or not. So it shows which
// managers have no row.
template <class App, class... Args>
inline std::set<std::string_view>* rowsHeard = nullptr;

// The orders in which the app root starts, updates, loads and saves what the game is made of, and in which a deal tells
// features what happens to it. They differ, and later steps read what earlier ones wrote, so each is a table: what the
// step is called in the log, what it does, and when it applies. A manager joins an order with a row at its place, which
// bears the name of its class:
//
//   {"ZORGoalsManager", Updates<ZORGoalsManager>, ZORGoalsManager::IsGoalsEnabled},
//
// A row whose object isn't there is skipped. Rows that load, save or reset ask nothing: a feature that is switched off
// today keeps what the player had in it.
template <class App, class... Args>
struct ZORStep {
  const char* name;
  void (*run)(App& app, Args... args);
  bool (*applies)() = nullptr;  // always

  void operator()(App& app, Args... args) const {
    if (rowsHeard<App, Args...>) rowsHeard<App, Args...>->insert(name);
    if (!applies || applies()) run(app, args...);
  }
};

// Runs a start order. After a step that throws, the next call goes on with that step, so that those before it aren't
// done twice.
class ZORStartProgress {
 public:
  template <class App, size_t kCount>
  void Run(const ZORStep<App> (&order)[kCount], App& app) {
    for (; _numDone < kCount; ++_numDone) order[_numDone](app);
  }

 private:
  size_t _numDone = 0;
};

// Runs an order in which each step stands for itself, as in a frame: one that throws is logged and the next one runs.
// One that goes on failing is logged once.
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

// For rows of singletons.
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
// An operation without arguments.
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

// What happens to a deal, told to a feature while it is on. The operation takes what the order has to tell, or nothing.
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

// For rows of objects that the app root holds: a pointer to the member.
template <auto kMember, class App>
void SavesOwn(App& app, ZAVIStorageWriter& writer) {
  if (app.*kMember) (app.*kMember)->SaveMyData(writer);
}
template <auto kMember, class App>
void LoadsOwn(App& app, ZAVIStorageReader& reader) {
  if (app.*kMember) (app.*kMember)->LoadMyData(reader);
}

}  // namespace ZOR
