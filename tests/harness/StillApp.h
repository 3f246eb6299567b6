#pragma once

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"

namespace ZOR {

// Stands in for the app root where a test needs only a few answers of it. It drives nothing.
class StillApp : public ZORGameManagerBase {
 public:
  struct Settings : ZORUserSettings {
    bool isAudioEnabled() const override { return hasAudio; }
    bool isReducedAudioEnabled() const override { return hasReducedAudio; }
    bool isReducedAnimationsEnabled() const override { return hasReducedAnimations; }
    bool hasAudio = true, hasReducedAudio = false, hasReducedAnimations = false;
  };

  void AddFrameRateLimiterBlocker(engine::Function<bool()>) override {}
  void PauseGameplayTimer() override { ++timerPauses; }
  void OnBlockingViewDismissed() override { ++blockingViewsDismissed; }
  engine::Ref<engine::Camera> gameCamera() const override { return camera; }
  const ZORTimeVals& lastDoUpdateTimeVals() const override { return step; }
  ZORUserSettings& baseSettings() const override { return settings; }
  bool isLoadingScreenVisible() const override { return isLoading; }

  mutable Settings settings;
  engine::Ref<engine::Camera> camera;
  ZORTimeVals step{0.2f, 0.2f};
  bool isLoading = false;
  int timerPauses = 0;
  int blockingViewsDismissed = 0;
};

}  // namespace ZOR
