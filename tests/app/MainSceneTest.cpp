#include <cstring>

#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/scene/Frame.h"
#include "events/core/ZOREventManagerBase.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORFeature.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "quarrow/QuarrowGameManager.h"

namespace ZOR {
namespace {

using engine::Phone;
using engine::Reports;

// Plays the real scenes. The saved files stay between two games of a test.
class MainSceneTest : public FreshGame {
 protected:
  static engine::Ref<QuarrowGameManager> Start(Game& game) {
    const auto app = QuarrowGameManager::AsGM();
    EXPECT_TRUE(game.RunUntil([&] { return app->isInitialized(); }, 1.0));
    return app;
  }
  static size_t CountOf(const char* event) { return Reports::Sent("TreasureData", event).size(); }
};

// --- Rows ---

using Rows = std::set<std::string_view>;

// Returns the address of the function that the object's class has for a virtual operation. A pointer to a virtual
// member function holds the function's place in the table of virtual functions.
template <class Interface, class... Args>
const void* EntryOf(const Interface& object, void (Interface::*operation)(Args...)) {
  const char* table;
  uintptr_t place;
  const void* entry;
  std::memcpy(&table, static_cast<const void*>(&object), sizeof(table));
  std::memcpy(&place, &operation, sizeof(place));
  std::memcpy(&entry, table + (place & ~uintptr_t{1}), sizeof(entry));
  return entry;
}

// Returns whether the manager's class overrides the operation, which does nothing in the interface.
template <class Interface, class... Args>
bool Has(Interface& manager, void (Interface::*operation)(Args...)) {
  return EntryOf(manager, operation) != EntryOf(Interface{}, operation);
}

template <class... Args>
Rows RowsOf(const std::function<void()>& order) {
  Rows rows;
  rowsHeard<QuarrowGameManager, Args...> = rowsHeard<ZORGameManagerBase, Args...> = &rows;
  order();
  rowsHeard<QuarrowGameManager, Args...> = rowsHeard<ZORGameManagerBase, Args...> = nullptr;
  return rows;
}

// A manager's operation is called only if the manager has a row for it in the app root's tables (see ZORStepOrder.h).
TEST_F(MainSceneTest, EveryManagerHasARowForWhatItDoes) {
  Game game;
  const Rows starting = RowsOf<>([&game] {
    game.Open("scenes/Main");
    Start(game);
  });
  const auto app = QuarrowGameManager::AsGM();
  ZORDictionaryStorage saved;
  const Rows updating = RowsOf<ZORTimeVals>([&game] { game.Step(); });
  const Rows saving = RowsOf<ZAVIStorageWriter&>([&] { app->SaveMyData(saved); });
  const Rows loading = RowsOf<ZAVIStorageReader&>([&] { app->LoadMyData(saved); });
  Rows resetting;
  rowsHeard<ZORGameLogic> = &resetting;
  resetting.merge(RowsOf<>([&app] { app->ResetPlayerAccountData(); }));
  rowsHeard<ZORGameLogic> = nullptr;

  const Rows drivenByTheUIManager{"ZORPlayMenuHeaderManager"};
  const auto managers = engine::Scenes::FindComponents<ZORSingletonManager>();
  EXPECT_GT(managers.size(), 10u);
  for (const auto& manager : managers) {
    if (manager.As<ZOREventManagerBase>()) continue;  // ZOREventsHubManager calls all event managers
    if (manager.As<ZORIFeature>()) continue;
    std::string name = engine::TypeNameOf(manager->singletonType());
    name.erase(0, name.rfind(':') + 1);
    const auto expectRow = [&name](bool isNeeded, const Rows& rows, const char* what) {
      EXPECT_TRUE(!isNeeded || rows.contains(name))
          << name << " " << what << ", but nobody calls it: give it a row in QuarrowGameManager.cpp";
    };
    const bool isDrivenByApp = !drivenByTheUIManager.contains(name);
    expectRow(isDrivenByApp && Has<ZAVIUpdatable>(*manager, &ZAVIUpdatable::DoFirstUpdate), starting,
              "has DoFirstUpdate");
    expectRow(isDrivenByApp && Has<ZAVIUpdatable>(*manager, &ZAVIUpdatable::DoUpdate), updating, "has DoUpdate");
    expectRow(Has<ZAVISaveable>(*manager, &ZAVISaveable::SaveMyData), saving, "has SaveMyData");
    expectRow(Has<ZAVISaveable>(*manager, &ZAVISaveable::LoadMyData), loading, "has LoadMyData");
    expectRow(static_cast<bool>(manager.As<ZAVICloudSaveableAccountResettable>()), resetting,
              "has ResetPlayerAccountData");
  }
}

// --- Runs of the game ---

TEST_F(MainSceneTest, StartsAndComesBackAsItWas) {
  {
    Game game("scenes/Main");
    const auto app = Start(game);
    EXPECT_TRUE(app->isFreshInstall());
    EXPECT_TRUE(app->gameSettings().isAudioEnabled);
    app->SetRightHandMode(false);
    app->SetGapGuidesEnabled(false);
  }
  Game game("scenes/Main");
  const auto app = Start(game);
  EXPECT_FALSE(app->isFreshInstall());
  EXPECT_FALSE(app->IsRightHandMode());
  EXPECT_FALSE(app->gameSettings().showGapGuides);
}

TEST_F(MainSceneTest, RecoversFromAFailingStartWithoutDoingAnythingTwice) {
  Game game("scenes/Main");
  constexpr const char* kKiller = "com.kestrine.zavnativeandroidutils.ZORProcessKiller";
  int tries = 0;
  Phone::Answer(kKiller, "new", [&tries](const engine::JavaCall& call) -> engine::JavaValue {
    if (++tries <= 3) throw engine::JavaError("busy");
    return Phone::NewObject(call.className);
  });
  std::vector<std::string> exceptions;
  ZORLogger::onExceptionLogged() += engine::Callback<const std::exception_ptr&>(
      [&exceptions](const std::exception_ptr& e) { exceptions.push_back(engine::Describe(e)); });
  Start(game);
  game.Run(3.0);

  EXPECT_EQ(tries, 4);
  ASSERT_EQ(exceptions.size(), 2u);
  EXPECT_NE(exceptions[0].find("DoFirstUpdateFailed"), std::string::npos);
  EXPECT_NE(exceptions[1].find("recover after 3 attempts"), std::string::npos);
  for (const char* event : {"newUserInstall", "AdParamsLoaded", "Start", "LoadingScreenDismissed"}) {
    EXPECT_EQ(CountOf(event), 1u) << event;
  }
}

TEST_F(MainSceneTest, SavesWhenItGoesToTheBackground) {
  {
    Game game("scenes/Main");
    const auto app = Start(game);
    app->SetRightHandMode(false);
    engine::Frame::Pause(true);
    app->SetRightHandMode(true);  // changed after the save, so this value is lost
  }
  Game game("scenes/Main");
  EXPECT_FALSE(Start(game)->IsRightHandMode());
}

TEST_F(MainSceneTest, CountsVersionsAndDays) {
  struct Run {
    const char* version;
    double daysLater;
    int32_t days;
    bool isExistingUser;
  };
  constexpr Run RUNS[] = {
      {"1.0.0", 0.0, 0, false}, {"1.0.0", 0.0, 1, false}, {"1.0.0", 0.1, 1, false},
      {"1.0.0", 3.0, 2, false}, {"1.1.0", 3.0, 1, true},  {"1.1.0", 4.0, 2, true},
  };
  for (const Run& run : RUNS) {
    Game game;
    engine::Device::facts().appVersion = run.version;
    engine::Clock::Hold(engine::DateTime(2025, 6, 4, 12).AddDays(run.daysLater));
    game.Open("scenes/Main");
    const auto app = Start(game);
    EXPECT_EQ(app->realDaysPlayedSinceLastUpdate(), run.days) << run.version << " after " << run.daysLater;
    EXPECT_EQ(app->isExistingUser(), run.isExistingUser) << run.version << " after " << run.daysLater;
    EXPECT_EQ(app->oldestAppVersionRan().substr(0, 5), "1.0.0");
  }
}

TEST_F(MainSceneTest, WaitsForRemoteParametersOnlyTheFirstTime) {
  const auto secondsUntilDismissed = [](bool answers) {
    Game game;
    if (!answers) {
      Phone::Answer("com.kestrine.advertising.EngineAdControl", "new",
                    [](const engine::JavaCall& call) { return Phone::NewObject(call.className); });
    }
    game.Open("scenes/Main");
    double seconds = 0.0;
    while (!ZORGameManagerBase::isLoadingScreenToBeDismissed() && seconds < 5.0) {
      game.Step(0.1);
      seconds += 0.1;
    }
    return seconds;
  };
  EXPECT_NEAR(secondsUntilDismissed(false), 2.2, 0.2);
  EXPECT_LT(secondsUntilDismissed(false), 0.5);
}

}  // namespace
}  // namespace ZOR
