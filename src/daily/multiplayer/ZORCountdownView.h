#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "ui/framework/audio/ZORAudioHook.h"
#include "ui/framework/views/ZAVIUIView.h"

namespace engine {
class ClipPlayer;
class Label;
}  // namespace engine

namespace ZOR {

class ZOREngineAnimationTweener;

// Counts down the last seconds before a match: one number each second, and "go" at the end.
class ZORCountdownView final : public engine::Component, public virtual ZAVIPresentableUIView {
 public:
  // The callback runs once: after "go", or when the view is dismissed early.
  void StartCountdown(int32_t argNumSecondsToCountDown, engine::Callback<> argOnCountdownComplete);
  // A sound for each number and one for "go". The last sounds may be missing.
  void InitializeCountdownSounds(std::vector<ZORAudioHook> argAudioHooks);

  void ViewWillBeShown() override {}
  void ViewWasShown() override {}
  void ViewWillBeDismissed() override {}
  void ViewWasDismissed() override;
  bool HandleBackButtonPressed() override { return false; }
  engine::Ref<ZORPresentationParams> GetPresentationParams() override;
  engine::Ref<engine::Transform> GetPresentationTarget() override;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void Step();
  void PlayForASecond(const engine::Ref<engine::ClipPlayer>& player, engine::Callback<> onComplete);
  void Complete();

  engine::Ref<engine::ClipPlayer> countdownAnimator;
  engine::Ref<engine::Label> countdownLabel;
  engine::Ref<engine::ClipPlayer> goAnimator;
  int32_t numCountDownSeconds = 0;
  int32_t totalCountDownSeconds = 0;
  engine::Callback<> onCountDownComplete;
  std::shared_ptr<ZOREngineAnimationTweener> clipTweener;
  std::vector<ZORAudioHook> countdownSounds;
};

}  // namespace ZOR
