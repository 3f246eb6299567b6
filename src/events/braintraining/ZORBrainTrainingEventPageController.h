#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "events/braintraining/ZORBrainTrainingEventInstance.h"
#include "events/core/ZOREventTimeLeftText.h"
#include "tween/ZORRunningTweens.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORAudioHook;
class ZORAudioRequest;
class ZORBrainTrainingAnimationConfig;
class ZORBrainTrainingEventSection;
class ZORCoreAudioHooks;
struct ZOREventAnimationParams;
class ZOREventHubBadgeWidget;
class ZORImageFlasher;

class ZORBrainTrainingEventPageElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::CanvasGroup> brainTrainingEventPageCanvasGroup;
  engine::Ref<engine::Label> headerText;
  engine::Ref<engine::Label> textCountdownTimer;
  engine::Ref<ZORBrainTrainingEventSection> cardGameSectionComponents;
  engine::Ref<ZORBrainTrainingEventSection> miniGameSectionComponents;
  std::vector<engine::Ref<ZOREventHubBadgeWidget>> badgeComponents;  // one for each tier
  engine::Ref<ZOREventHubBadgeWidget> flyingBadge;  // where a new badge appears before it flies to its place
  engine::Ref<engine::Image> brainBulbImage;        // the light in the bulb
  engine::Ref<engine::CanvasGroup> brainLightRaysCanvasGroup;
  engine::Ref<engine::Button> backButton;
  engine::Ref<engine::Button> ftueButton;
  engine::Ref<engine::Button> rewardsButton;
  engine::Ref<engine::Button> settingsButton;
  engine::Ref<ZAVTMPButton> playMiniGameButton;
  engine::Ref<ZORImageFlasher> completeButtonFlasher;  // may be missing

  void Fields(engine::FieldVisitor& fields) override;
};

// The page of the Brain Training event. It presents what the player has won since the last visit: points fly into their
// bars, and a new badge flies to the other badges. Until the end of the presentation, the page takes no touches.
// Turning the device or leaving the page finishes the presentation at once.
class ZORBrainTrainingEventPageController final : public ZORMultiLayoutScreen<ZORBrainTrainingEventPageElements> {
 public:
  using Elements = ZORBrainTrainingEventPageElements;
  using Instance = ZORBrainTrainingEventInstance;
  using Side = Instance::Side;
  using Tier = Instance::Tier;

  engine::Callback<> onBackButton;  // also called for the back key
  engine::Callback<> onPlayButton;
  engine::Callback<> onMiniGameImage;
  engine::Callback<> onCardGameImage;
  engine::Callback<> onInfoButton;
  engine::Callback<> onDismissed;  // called no matter what has closed the page

  void ConfigureBrainTrainingEvent(engine::Ref<Instance> argEvent);
  void UpdateTimeLeftLabel(const Instance& event);
  void FinishAnimations();
  bool isPresenting() const { return _isPresenting; }
  bool IsAtRest() const { return !_isPresenting && !isLeaving && object()->isActiveInTree(); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  bool HidesHUD() const override { return true; }
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ShowState(Elements& layout) override;
  void Leave() override;

 private:
  static const ZORBrainTrainingAnimationConfig& Times();
  engine::Ref<ZORBrainTrainingEventSection> SectionOf(Side side) const;
  void ShowPoints(Elements& layout, Side side) const;
  void ShowRewardsCollection();
  void BadgeRewardsButton();

  // --- The presentation, step by step ---
  void PresentPoints(Side side, const engine::Callback<>& onDone);
  void FlyBrains(Side side, int32_t count, const engine::Callback<>& onDone);
  void LightBulb(bool isOn, const ZOREventAnimationParams& params);
  void FillBar(Side side, float to, const engine::Callback<>& onDone);
  void MoveBar(Side side, float to, const ZOREventAnimationParams& params, const engine::Callback<>& onDone);
  void OnPointsPresented();
  void PresentBadge();
  void FlyBadge();
  void OnBadgeLanded();
  void BeginNextTier();
  void OnPresented();
  void ShakeFullPoints(Side side);
  void Burst(const engine::Ref<engine::SceneObject>& confetti, const engine::Ref<engine::Transform>& place);

  void Play(ZORAudioHook ZORCoreAudioHooks::*cue, float delay = 0.0f, int32_t times = 1);
  void StopSounds();

  // Set in the template.
  engine::Ref<engine::SceneObject> smallConfetti;
  engine::Ref<engine::SceneObject> finalConfetti;  // for the last badge

  engine::Ref<Instance> event;
  ZORRunningTweens running;
  std::vector<std::shared_ptr<ZORAudioRequest>> sounds;
  bool _isPresenting = false;
  bool isBulbLit = false;
  bool isFinishing = false;  // true while FinishAnimations runs, which plays no new sounds
  bool isLeaving = false;

  // The badge for which the page shows points. While the page still animates a new badge, the event may already be at
  // the next one.
  Tier shownTier = Tier::First;
  bool isTierWon = false;  // whether the badge of shownTier shows as won
  std::array<float, 2> shownPoints{};
  ZOREventTimeLeftText timeLeft;
  engine::Ref<engine::SceneObject> confettiInstance;
};

}  // namespace ZOR
