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
  bool isSingleConsentScreen = false;  // the library's notice takes the place of the game's own
};

// Asks during the start whether a library for consent has done its work. Whoever asks hears exactly one answer, within
// five seconds of the game at most.
class ConsentManagementHandler : public engine::Component {
 public:
  using OnConsentGiven = engine::Callback<ConsentCheckResult>;

  void CheckConsentManagement(OnConsentGiven argOnComplete);
  bool IsSingleConsentScreen();
  bool timedOut() const { return _timedOut; }

  // For the library's own threads.
  static void ExecuteOnMainThread(engine::Callback<> action);

 protected:
  // Starts the library's step. The first callback says that it is under way: then it may take its time. Both may be
  // called from any thread.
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
