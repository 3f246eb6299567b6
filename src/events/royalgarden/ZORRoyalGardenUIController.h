#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "events/core/ZOREventTimeLeftText.h"
#include "events/royalgarden/ZORRoyalGardenScreenLayout.h"
#include "tween/ZORRunningTweens.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORImageFlasher;
class ZORRoyalGardenBoardPieceProgressView;
class ZORRoyalGardenFlowerComposition;
class ZORRoyalGardenScreenAnimationParameters;

class ZORRoyalGardenScreenHeaderElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::RectTransform> headerContainer;
  engine::Ref<engine::RectTransform> footerContainer;
  engine::Ref<engine::RectTransform> sidePanel;  // has header and footer in landscape; missing in portrait
  engine::Ref<engine::Button> exitButton;
  engine::Ref<engine::Button> infoButton;
  engine::Ref<engine::Button> settingsButton;
  engine::Ref<engine::Button> badgeButton;
  engine::Ref<engine::Button> playButton;
  engine::Ref<engine::Button> playGoldButton;  // takes the place of playButton when it is the next step
  engine::Ref<engine::Label> playText;
  engine::Ref<engine::Label> playGoldText;
  // Pictures of cards, shown when the button leads back to the deal: "Continue" alone would seem to mean the garden.
  std::vector<engine::Ref<engine::SceneObject>> cardsIcons;
  engine::Ref<ZORImageFlasher> playFlasher;
  engine::Ref<engine::Label> headerText;
  engine::Ref<engine::Label> timerText;
  engine::Ref<engine::CanvasGroup> timerCanvasGroup;
  engine::Ref<engine::Label> eventCompleteMessageText;
  engine::Ref<engine::CanvasGroup> eventCompleteMessageCanvasGroup;
  engine::Ref<engine::CanvasGroup> progressViews;
  engine::Ref<engine::CanvasGroup> rewardScreenDimmer;  // may be missing
  std::vector<engine::Ref<ZORRoyalGardenBoardPieceProgressView>> boardPieceProgressViews;
  std::vector<engine::Ref<ZORRoyalGardenFlowerComposition>> rewardFlowerPots;
  std::vector<engine::Ref<engine::Label>> rewardText;
  std::vector<engine::Ref<engine::Image>> tierTextBgImages;
  engine::Color activeTierTextColor, inactiveTierTextColor;

  void Fields(engine::FieldVisitor& fields) override;
};

// All that stands round the garden. It shows how the event stands; the garden's screen says what its buttons do.
//
// What moves can be ended at any moment, with all that follows from it.
class ZORRoyalGardenUIController final : public ZORMultiLayoutScreen<ZORRoyalGardenScreenHeaderElements> {
 public:
  engine::Callback<> onExitButtonPressed;  // the back key means the same
  engine::Callback<> onPlayButtonPressed;
  engine::Callback<> onBadgeButtonPressed;
  engine::Callback<> onInfoButtonPressed;
  engine::Callback<> onSettingsButtonPressed;
  engine::Callback<int32_t> onFlowerPotButtonPressed;
  engine::Callback<> onSeedPacketPressed;

  // How the event stands now.
  void Refresh() { StateChanged(); }
  void SetViewedGarden(int32_t argTier);
  void SetPlayButtonEnabled(bool argIsEnabled) { Set(isPlayEnabled, argIsEnabled); }
  void SetHeaderButtonsEnabled(bool argAreEnabled) { Set(areHeaderButtonsEnabled, argAreEnabled); }
  void UpdateRewardsBadge();
  void RemoveAllBadges();
  void UpdateTimeLeftLabel();

  // Shows a message in place of the time that is left. An empty one brings the time back.
  void SetEventCompleteMessage(std::string argText) { Set(message, std::move(argText)); }
  // The message fades in and shrinks to its size.
  void PlayEventCompleteMessage(std::string argText);
  void PlayPlayButtonAppears();
  void GrowFlowerForGardenIndex(int32_t argTier);
  void PlayProgressViewFullyRevealedTween(int32_t argShapeIndex);
  // A sparkle flies from the pot of a finished garden to the button of the rewards.
  void AnimateSparkleToBadge(int32_t argTier, engine::Callback<> argOnComplete);
  // The pot of the whole event appears and flies to that button.
  void ShowFinalFlowerEarnedAnimation(engine::Callback<> argOnComplete);
  void FinishAnimations() { running.Finish(); }
  void StopAnimations();

  // A dark layer between the garden and the screen of rewards.
  void ShowRewardScreenDimmer(bool argIsAnimated) { FadeRewardScreenDimmer(1.0f, argIsAnimated); }
  void HideRewardScreenDimmer(bool argIsAnimated) { FadeRewardScreenDimmer(0.0f, argIsAnimated); }
  // The height of title and packets, in units of the canvas.
  float GetHeightForRewardScreen() const;

  void ApplyLayout(const ZORRoyalGardenScreenLayoutValues& layout) { Set(layoutValues, layout); }
  glm::vec2 GetOffset() const;  // in the world, while it slides in or out
  // Whether a finger there means header, footer or panel rather than the garden.
  bool IsOverControls(glm::vec2 screenPoint) const;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  bool HidesHUD() const override { return true; }
  void ViewWillBeShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ShowState(ZORRoyalGardenScreenHeaderElements& layout) override;
  void Leave() override { onExitButtonPressed(); }

 private:
  static const ZORRoyalGardenScreenAnimationParameters& Times();
  void ShowPots(ZORRoyalGardenScreenHeaderElements& layout) const;
  void ShowPlayButton(ZORRoyalGardenScreenHeaderElements& layout) const;
  void ShowPackets(ZORRoyalGardenScreenHeaderElements& layout, bool areShown);
  void FadeRewardScreenDimmer(float alpha, bool isAnimated);
  void Pop(const engine::Ref<engine::Transform>& thing, float from);  // from so many times its size
  void Burst(const engine::Transform& place);
  // Shows something over all screens, until the next such thing or the end of this screen.
  const engine::Ref<engine::SceneObject>& ShowFlyingThing(const engine::Ref<engine::SceneObject>& original);
  void DismissFlyingThing();
  glm::vec3 GetRewardsButtonPosition() const;

  // Set in the template.
  engine::Ref<engine::SceneObject> sparkleEffects;
  engine::Ref<engine::SceneObject> earnedBadge;
  engine::Ref<engine::SceneObject> eventCompleteParticleBurst;

  int32_t viewedGarden = -1;     // -1: none yet
  int32_t highlightedTier = -1;  // -1: none yet
  int32_t grownPots = 0;
  bool arePacketsShown = false;
  const ZORRoyalGardenScreenHeaderElements* layoutOfPackets = nullptr;  // where they were last shown or hidden
  bool isPlayEnabled = true;
  bool areHeaderButtonsEnabled = true;
  std::string message;
  ZOREventTimeLeftText timeLeft{ZOREventTimeLeftText::Style::ForGarden};
  ZORRoyalGardenScreenLayoutValues layoutValues;
  glm::vec2 restingPlace{0.0f};
  ZORRunningTweens running;
  engine::Ref<engine::SceneObject> flyingThing;
  engine::Ref<engine::SceneObject> burst;
};

}  // namespace ZOR
