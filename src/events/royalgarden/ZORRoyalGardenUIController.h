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
  engine::Ref<engine::RectTransform> sidePanel;  // contains header and footer in landscape, null in portrait
  engine::Ref<engine::Button> exitButton;
  engine::Ref<engine::Button> infoButton;
  engine::Ref<engine::Button> settingsButton;
  engine::Ref<engine::Button> badgeButton;
  engine::Ref<engine::Button> playButton;
  engine::Ref<engine::Button> playGoldButton;  // replaces playButton when the player can do nothing else in the garden
  engine::Ref<engine::Label> playText;
  engine::Ref<engine::Label> playGoldText;
  // Small cards on the play button, shown when the button leads back to the deal. Without them, "Continue" would seem
  // to lead on in the garden.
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

// Header, footer and buttons around the garden. This class shows the state of the event. ZORRoyalGardenScreen decides
// what the buttons do.
//
// All animations can be finished at any moment.
class ZORRoyalGardenUIController final : public ZORMultiLayoutScreen<ZORRoyalGardenScreenHeaderElements> {
 public:
  engine::Callback<> onExitButtonPressed;  // also called for the back key
  engine::Callback<> onPlayButtonPressed;
  engine::Callback<> onBadgeButtonPressed;
  engine::Callback<> onInfoButtonPressed;
  engine::Callback<> onSettingsButtonPressed;
  engine::Callback<int32_t> onFlowerPotButtonPressed;
  engine::Callback<> onSeedPacketPressed;

  void Refresh() { StateChanged(); }
  void SetViewedGarden(int32_t argTier);
  void SetPlayButtonEnabled(bool argIsEnabled) { Set(isPlayEnabled, argIsEnabled); }
  void SetHeaderButtonsEnabled(bool argAreEnabled) { Set(areHeaderButtonsEnabled, argAreEnabled); }
  void UpdateRewardsBadge();
  void RemoveAllBadges();
  void UpdateTimeLeftLabel();

  // Shows a message in place of the remaining time. An empty message brings the time back.
  void SetEventCompleteMessage(std::string argText) { Set(message, std::move(argText)); }
  // The message fades in while it shrinks to its normal size.
  void PlayEventCompleteMessage(std::string argText);
  void PlayPlayButtonAppears();
  void GrowFlowerForGardenIndex(int32_t argTier);
  void PlayProgressViewFullyRevealedTween(int32_t argShapeIndex);
  // A sparkle flies from the pot of a finished garden to the button of the rewards.
  void AnimateSparkleToBadge(int32_t argTier, engine::Callback<> argOnComplete);
  // The pot of the finished event appears and flies to the button of the rewards.
  void ShowFinalFlowerEarnedAnimation(engine::Callback<> argOnComplete);
  void FinishAnimations() { running.Finish(); }
  void StopAnimations();

  // Shows or hides a dark layer between the garden and the screen of rewards.
  void ShowRewardScreenDimmer(bool argIsAnimated) { FadeRewardScreenDimmer(1.0f, argIsAnimated); }
  void HideRewardScreenDimmer(bool argIsAnimated) { FadeRewardScreenDimmer(0.0f, argIsAnimated); }
  // The height of the title and the packets of seeds together, in canvas units.
  float GetHeightForRewardScreen() const;

  void ApplyLayout(const ZORRoyalGardenScreenLayoutValues& layout) { Set(layoutValues, layout); }
  glm::vec2 GetOffset() const;  // how far the screen has slid away, in world units
  // Whether the point lies on the header, the footer or the side panel.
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
  // Scales an object to its normal size. The animation begins at a multiple of that size.
  void Pop(const engine::Ref<engine::Transform>& thing, float from);
  void Burst(const engine::Transform& place);
  // Shows a copy of an object over all screens. The copy disappears when this function is called again, or when the
  // screen closes.
  const engine::Ref<engine::SceneObject>& ShowFlyingThing(const engine::Ref<engine::SceneObject>& original);
  void DismissFlyingThing();
  glm::vec3 GetRewardsButtonPosition() const;

  // Set in the template.
  engine::Ref<engine::SceneObject> sparkleEffects;
  engine::Ref<engine::SceneObject> earnedBadge;
  engine::Ref<engine::SceneObject> eventCompleteParticleBurst;

  int32_t viewedGarden = -1;     // -1 until a garden shows
  int32_t highlightedTier = -1;  // -1 until a garden shows
  int32_t grownPots = 0;
  bool arePacketsShown = false;
  // The layout on which the seed packets above the garden were last shown or hidden.
  const ZORRoyalGardenScreenHeaderElements* layoutOfPackets = nullptr;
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
