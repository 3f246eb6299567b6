#pragma once

#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/StillApp.h"

namespace ZOR {

// For tests that save the events, restart the game and load the events again.
class EventHubTest : public FreshGame {
 protected:
  virtual void Start() = 0;
  void SaveAndRestart() {
    store.DeleteAll();  // values that aren't saved again must be gone
    hub->SaveMyData(store);
    Restart();
    Start();
    hub->LoadMyData(store);
    hub->DoFirstUpdate();
  }

  engine::Ref<ZOREventsHubManager> hub;
  ZORDictionaryStorage store;
};

// Tests the manager of one kind of events with the game's own settings, but without a table or screens.
template <class Manager>
class EventKindTest : public EventHubTest {
 protected:
  explicit EventKindTest(engine::DateTime now) : now(now) { Start(); }

  void Start() override {
    engine::Clock::zone("UTC");
    engine::Clock::Hold(now);
    Add<StillApp>();
    hub = engine::Instantiate(engine::Assets::LoadTemplate("events/Hub"))->GetComponent<ZOREventsHubManager>();
    manager = Manager::instance();
  }
  void At(engine::DateTime time) {
    engine::Clock::Hold(now = time);
    hub->DoUpdate({1.5f, 1.5f});
  }

  engine::DateTime now;
  engine::Ref<Manager> manager;
};

}  // namespace ZOR
