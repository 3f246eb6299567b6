#pragma once

#include <cstdint>

#include "engine/assets/Asset.h"
#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace ZOR {

enum class ConsentCheckResult : int32_t {
  Shown = 0,
  NotShown = 1,
  FailedNoConfiguration = 2,
  FailedNoInternet = 3,
  FailedTimeout = 4,
  FailedError = 5,
};

// The settings of a consent library. The game itself reads only isSingleConsentScreen.
class ConsentManagementConfig : public engine::Definition {
 public:
  bool IsSingleConsentScreen() const { return isSingleConsentScreen; }
  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool isSingleConsentScreen = false;  // if the library has asked for consent, the game needn't ask again
};

// Runs a consent library during the start of the game, and calls back exactly once. If the library hasn't started after
// five seconds, the game goes on without it.
class ConsentManagementHandler : public engine::Component {
 public:
  using OnConsentGiven = engine::Callback<ConsentCheckResult>;

  void CheckConsentManagement(OnConsentGiven argOnComplete);
  bool IsSingleConsentScreen();
  bool timedOut() const { return _timedOut; }

  // Lets the library's own threads run work on the main thread.
  static void ExecuteOnMainThread(engine::Callback<> action);

 protected:
  // Starts the library. After onInitialized the library may take as long as it needs, for instance to ask the player.
  // Both callbacks can be called on any thread.
  virtual void Initialize(engine::Ref<ConsentManagementConfig> config, engine::Callback<> onInitialized,
                          OnConsentGiven onConsentGiven) = 0;
  virtual engine::Ref<ConsentManagementConfig> GetConfig() = 0;

  void OnFrame() override;

 private:
  void Dispatch(ConsentCheckResult result);

  OnConsentGiven onConsentCheckComplete;
  float timeSinceConsentCheckStarted = 0.0f;
  bool checkForTimeout = false;
  bool _timedOut = false;
};

}  // namespace ZOR
