#include "app/ZORThreadManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORStorageManager.h"
#include "foundation/ZORUtil.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "harness/StillApp.h"
#include "quarrow/QuarrowUserSettings.h"
#include "services/ads/ZORCrossPromoPlayMenuManager.h"

namespace ZOR {
namespace {

class AppRootTest : public FreshGame {};

// --- Orders ---

struct Log {
  std::string text;
  bool fails = true;
};
constexpr ZORStep<Log, int> ORDER[] = {
    {"a", [](Log& log, int number) { log.text += std::to_string(number); }},
    {"b",
     [](Log& log, int) {
       if (log.fails) throw std::runtime_error("no");
     }},
    {"off", [](Log& log, int) { log.text += "!"; }, [] { return false; }},
    {"c", [](Log& log, int) { log.text += "c"; }},
};

TEST_F(AppRootTest, OneFailingStepOfAFrameIsLoggedOnceAndTheNextOnesRun) {
  std::vector<std::string> errors;
  engine::LogLines() += engine::Callback<engine::LogLevel, const std::string&>(
      [&errors](engine::LogLevel, const std::string& line) { errors.push_back(line); });
  Log log;
  ZORSafeOrder frame;
  frame.Run(ORDER, log, 1);
  frame.Run(ORDER, log, 2);
  EXPECT_EQ(log.text, "1c2c");
  EXPECT_EQ(errors.size(), 1u);
  log.fails = false;
  frame.Run(ORDER, log, 3);
  log.fails = true;
  frame.Run(ORDER, log, 4);
  EXPECT_EQ(errors.size(), 2u);
}

// --- Saving ---

class SavingApp : public StillApp {
 public:
  void SaveMyData(ZAVIStorageWriter& writer) override {
    writer.SetInt("value", value);
    if (fails) throw std::runtime_error("a part of the game fails");
  }
  int32_t Saved() { return GetDefaultStorageReader().GetInt("value", -1); }
  int32_t value = 0;
  bool fails = false;
};

TEST_F(AppRootTest, SavesAtMostOnceASecondUnlessForced) {
  Add<ZORStorageManager>();
  const auto app = Add<SavingApp>();
  const auto save = [&app](int32_t value, ZORGameManagerBase::SaveOptions options) {
    app->value = value;
    app->SavePreferences(options);
    return app->Saved();
  };
  EXPECT_EQ(save(1, {}), -1) << "nothing is saved before it was loaded";
  EXPECT_EQ(save(2, {.beforeFirstUpdate = true}), 2);
  engine::Clock::Hold(engine::Clock::UtcNow());
  EXPECT_EQ(save(3, {.force = true, .beforeFirstUpdate = true}), 3);
  engine::Clock::Wait(0.5);
  EXPECT_EQ(save(4, {.beforeFirstUpdate = true}), 3);
  EXPECT_EQ(save(5, {.beforeFirstUpdate = true, .cloud = CloudSaveType::SaveWithoutLoading}), 5);
  engine::Clock::Wait(1.1);
  EXPECT_EQ(save(6, {.beforeFirstUpdate = true}), 6);

  app->fails = true;
  EXPECT_EQ(save(7, {.force = true, .beforeFirstUpdate = true}), 6)
      << "the old game stays when the new one is not whole";
  app->fails = false;
  app->DeleteGameData(false);
  EXPECT_EQ(save(8, {.force = true, .beforeFirstUpdate = true}), -1);
}

// Promotions of other games are switched off, but gifts that the player got from them must stay saved.
class PausedPromotions final : public ZORCrossPromoPlayMenuManager {
 public:
  void SaveMyData(ZAVIStorageWriter& writer) override { writer.SetInt("gift", gift); }
  void LoadMyData(ZAVIStorageReader& reader) override { gift = reader.GetInt("gift", 0); }
  int32_t gift = 0;
};
ENGINE_COMPONENT(PausedPromotions)

TEST_F(AppRootTest, KeepsWhatThePlayerHasInAFeatureThatIsOff) {
  const auto app = Add<StillApp>();
  Add<PausedPromotions>();
  ASSERT_FALSE(ZORCrossPromoPlayMenuManager::FeatureIsSupported());
  ZORDictionaryStorage saved, savedAgain;
  saved.SetInt("gift", 7);
  app->LoadMyData(saved);
  app->SaveMyData(savedAgain);
  EXPECT_EQ(savedAgain.GetInt("gift", 0), 7);
}

// --- Settings ---

TEST_F(AppRootTest, SettingsAreLoadedMergedAndReset) {
  ZORDictionaryStorage saved;
  QuarrowUserSettings settings;
  settings.LoadMyData(saved);
  EXPECT_TRUE(settings.isAudioEnabled && settings.cardDraggingEnabled && settings.showGapGuides);
  EXPECT_FALSE(settings.isDarkModeEnabled || settings.hardModeEnabled || settings.swipeToToggleToolbar);

  settings.handedness.value(ZORHandedness::Left);
  settings.tapToMoveOption = ZORTapToMoveOption::On;
  settings.isAudioEnabled = false;
  settings.dataHeaderCollapsed = settings.hardModeEnabled = true;
  settings.SaveMyData(saved);
  EXPECT_EQ(saved.GetInt("Handedness", 0), -1);
  QuarrowUserSettings other;
  other.LoadMyData(saved);
  EXPECT_EQ(other.handedness.value(), ZORHandedness::Left);
  EXPECT_EQ(other.tapToMoveOption, ZORTapToMoveOption::On);
  EXPECT_TRUE(!other.isAudioEnabled && other.dataHeaderCollapsed && other.hardModeEnabled);

  // Since the last merge, another device has switched hints off, and this device the sound.
  ZORDictionaryStorage before, now;
  for (ZORDictionaryStorage* cloud : {&before, &now}) cloud->SetBool("audioEnabled", true);
  before.SetBool("autoHintsEnabled", true);
  now.SetBool("autoHintsEnabled", false);
  now.SetBool("dataHeaderCollapsed", false);
  other.MergeNewDataFromCloud(now, &before);
  EXPECT_FALSE(other.isAudioEnabled || other.isAutoHintsEnabled);
  EXPECT_TRUE(other.dataHeaderCollapsed);

  other.androidFullscreenSetting = false;
  other.ResetPlayerAccountData();
  EXPECT_TRUE(other.isAudioEnabled && other.isAutoHintsEnabled && other.hardModeEnabled);
  EXPECT_FALSE(other.dataHeaderCollapsed || other.androidFullscreenSetting);
  EXPECT_EQ(other.handedness.value(), ZORHandedness::Right);
}

// --- The screen ---

TEST_F(AppRootTest, TurnsTheScreenToWhatIsSupported) {
  using engine::Screen;
  using Held = engine::ScreenOrientation;
  struct Case {
    Held held;
    ZORScreenOrientation lock;
    Held remembered;
    Held then;
  };
  constexpr Case CASES[] = {
      {Held::Portrait, ZORScreenOrientation::Landscape, Held::Unknown, Held::LandscapeLeft},
      {Held::Portrait, ZORScreenOrientation::Landscape, Held::LandscapeRight, Held::LandscapeRight},
      {Held::LandscapeLeft, ZORScreenOrientation::Portrait, Held::PortraitUpsideDown, Held::PortraitUpsideDown},
      {Held::LandscapeLeft, ZORScreenOrientation::Portrait, Held::LandscapeLeft, Held::Portrait},
      {Held::LandscapeRight, ZORScreenOrientation::Auto, Held::Portrait, Held::LandscapeRight},
      {Held::Portrait, ZORScreenOrientation::Portrait, Held::PortraitUpsideDown, Held::Portrait},
  };
  for (const Case& one : CASES) {
    Game game({}, {.width = 1080, .height = 1920});
    const auto app = engine::SceneObject::Create("App")->AddComponent<StillApp>();
    Screen::Turn(one.remembered == Held::Unknown ? Held::Portrait : one.remembered);
    app->RememberRestoreOrientation();
    Screen::Turn(one.held);
    app->LockScreenOrientation(one.lock, one.remembered != Held::Unknown);
    EXPECT_EQ(Screen::orientation(), one.then) << &one - CASES;
    // The screen must turn only to the sides that the lock allows.
    for (const Held held : {Held::LandscapeLeft, Held::Portrait, Held::LandscapeRight, Held::Portrait}) {
      const auto sides = held == Held::Portrait ? ZORScreenOrientation::Portrait : ZORScreenOrientation::Landscape;
      Screen::Turn(held);
      if (one.lock == ZORScreenOrientation::Auto || one.lock == sides)
        EXPECT_EQ(Screen::orientation(), held);
      else
        EXPECT_NE(Screen::orientation(), held);
    }
  }
}

// --- Other threads ---

TEST_F(AppRootTest, WorkOfOtherThreadsComesInOrder) {
  const auto threads = Add<ZORThreadManager>();
  std::string log;
  const auto write = [&log](char c) { return engine::Callback<>([&log, c] { log += c; }); };
  std::thread([&] {
    ZORThreadManager::ExecuteOnMainThread(write('1'));
    ZORThreadManager::ExecuteOnMainThread(engine::Callback<>([] { throw std::runtime_error("no"); }));
    ZORThreadManager::ExecuteOnMainThread(engine::Callback<>([&] {
      ZORThreadManager::ExecuteOnNextDoUpdateRegardlessOfCurrentThread(write('4'));
      // The call returns at once, or join() would wait for ever.
      std::thread([&] { ZORThreadManager::ExecuteOnMainThread(write('5')); }).join();
      log += '2';
    }));
    ZORThreadManager::ExecuteOnMainThread(write('3'));
    ZORThreadManager::ExecuteOnMainThreadThroughEngineUpdateLoop(write('e'));
  }).join();
  EXPECT_EQ(log, "");
  engine::Frame::Run(0.02);
  EXPECT_EQ(log, "e") << "the game has not started yet";
  threads->DoUpdate(ZORTimeVals::ZERO);
  EXPECT_EQ(log, "e12345");
  ZORThreadManager::ExecuteOnMainThread(write('!'));
  EXPECT_EQ(log.back(), '!');
}

}  // namespace
}  // namespace ZOR
