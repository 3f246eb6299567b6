#pragma once

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "gamelogic/ZORGameLogic.h"

namespace ZOR {

// Stands in for the whole game in tests that need no running game. It has settings, but never updates anything.
class StillApp : public ZORGameManagerBase {
 public:
  StillApp() { lastDoUpdateTimeVals = {0.2f, 0.2f}; }

  engine::Ref<ZORGameLogic> gameLogicBase() const override { return nullptr; }
  ZORUserSettings& baseSettings() const override { return settings; }
  bool NeedsDataMigration() override { return false; }
  void MigrateUserData() override {}
  void PauseGameplayTimer() override { ++timerPauses; }
  void OnBlockingViewDismissed() override { ++blockingViewsDismissed; }
  std::string GetAppStoreID() const override { return "com.kestrine.test"; }
  std::vector<engine::Ref<ZORCardStack>> GetAllStacksArray() const override { return {}; }
  std::string GetAppTitle() const override { return "Test"; }

  mutable ZORUserSettings settings;
  int timerPauses = 0;
  int blockingViewsDismissed = 0;

 protected:
  void OnWake() override { BecomeInstance(); }
  void OnStart() override {}
  void OnFrame() override {}
  using ZORGameManagerBase::OnPause;
  void OnPause(bool) override {}
  void OnFocus(bool) override {}
  void OnQuit() override {}
};

}  // namespace ZOR
