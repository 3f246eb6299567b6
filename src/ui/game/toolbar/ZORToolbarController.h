#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>

#include "foundation/ZOREvent.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/game/toolbar/ZORToolbarElements.h"

namespace ZOR {

class ZORAnchoredPositionTweener;

// The row of buttons along the lower edge of the game. It slides out of the screen and back, and tells how high it is,
// for all that stands on it. What its buttons do is for others.
class ZORToolbarController final : public ZORMultiLayoutUI<ZORToolbarElements>,
                                   public virtual ZAVIPersistentUI,
                                   public virtual ZAVIHandednessChangedHandler,
                                   public virtual ZAVIBannerAdDisplayer {
 public:
  using Buttons = ZORToolbarButtons;
  using Elements = ZORToolbarElements;

  static constexpr float TOGGLE_ANIMATION_DURATION = 0.25f;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;

  // --- Buttons ---

  void SetToolbarButtonCallback(Buttons button, const engine::Callback<>& action) {
    ForEachLayout(&Elements::SetToolbarButtonCallback, button, action);
  }
  // From now on, a tap on the button runs this action while the button looks disabled.
  void SetToolbarButtonDisabledCallback(Buttons button, const engine::Callback<>& action) {
    ForEachLayout(&Elements::SetToolbarButtonDisabledCallback, button, action);
  }
  void SetPressReleaseToolbarButtonCallbacks(Buttons button, const engine::Callback<>& press,
                                             const engine::Callback<>& release) {
    ForEachLayout(&Elements::SetToolbarButtonPressReleaseCallback, button, press, release);
  }
  void SetInteractionWithToolbarButton(Buttons button, bool interactable) {
    ForEachLayout(&Elements::SetInteractionWithToolbarButton, button, interactable);
  }
  void SetInteractionWithAllToolbarButtons(bool interactable) {
    ForEachLayout(&Elements::SetInteractionWithAllToolbarButtons, interactable);
  }
  // A finger rests on it.
  bool IsToolbarButtonPressed(Buttons button) const;
  void ShowToolbarButton(Buttons button, bool show) { ForEachLayout(&Elements::ShowToolbarButton, button, show); }
  void MoveToolbarButtonToSpot(Buttons button, Buttons destination, bool changeParent) {
    ForEachLayout(&Elements::MoveToolbarButtonToSpot, button, destination, changeParent);
  }

  void SetPlayButtonSprite(const std::shared_ptr<engine::Sprite>& sprite) {
    ForEachLayout(&Elements::SetPlayButtonSprite, sprite);
  }
  void SetUndoButtonSprite(const std::shared_ptr<engine::Sprite>& sprite) {
    ForEachLayout(&Elements::SetUndoButtonSprite, sprite);
  }
  std::shared_ptr<engine::Sprite> GetDefaultUndoButtonSprite() const;
  void SetUndoButtonLabel(const LocString& text) { ForEachLayout(&Elements::SetUndoButtonLabel, text); }

  void AttachBadgeToMoreGames() { ForEachLayout(&Elements::AttachBadge, Buttons::MoreGames); }
  void AttachBadgeToSettings() { ForEachLayout(&Elements::AttachBadge, Buttons::Settings); }
  void AttachBadgeToPlayButton() { ForEachLayout(&Elements::AttachBadge, Buttons::Play); }
  void AttachBadgeToGoalsButton(int32_t count) { ForEachLayout(&Elements::AttachBadgeToGoalsButton, count); }
  void AttachBadgeToHelpButton(const std::string& text) { ForEachLayout(&Elements::AttachBadgeToHelpButton, text); }
  void RemoveBadgeFromMoreGames() { ForEachLayout(&Elements::RemoveBadge, Buttons::MoreGames); }
  void RemoveBadgeFromSettings() { ForEachLayout(&Elements::RemoveBadge, Buttons::Settings); }
  void RemoveBadgeFromPlayButton() { ForEachLayout(&Elements::RemoveBadge, Buttons::Play); }
  void RemoveBadgeFromGoalsButton() { ForEachLayout(&Elements::RemoveBadge, Buttons::Goals); }
  void RemoveBadgeFromHelpButton() { ForEachLayout(&Elements::RemoveBadge, Buttons::Help); }

  void StartPlayButtonGlow() { ForEachLayout(&Elements::StartPlayButtonGlow); }
  void StopPlayButtonGlow() { ForEachLayout(&Elements::StopPlayButtonGlow); }
  void StartHintButtonGlow() { ForEachLayout(&Elements::StartHintButtonGlow); }
  void StopHintButtonGlow() { ForEachLayout(&Elements::StopHintButtonGlow); }
  void StartInfoButtonGlow() { ForEachLayout(&Elements::StartInfoButtonGlow); }
  void StopInfoButtonGlow() { ForEachLayout(&Elements::StopInfoButtonGlow); }
  void SetPlayButtonGlowVisualParameters(const engine::Color& start, const engine::Color& full,
                                         ZORImageFlasherColorModificationType type) {
    ForEachLayout(&Elements::SetPlayButtonGlowVisualParameters, start, full, type);
  }
  void PlayGoalsButtonWiggleAnimation() { ForEachLayout(&Elements::WiggleGoalsButton); }

  // --- The bar ---

  // Slides it out, or back in. Called again on its way it turns round there, and only the later callback runs. The
  // header's numbers may go with it.
  void ToggleToolbar(engine::Callback<> onCompletion = nullptr, bool toggleStatContainer = false);
  bool CanToggleToolbar() const { return !toggleAnimation; }
  // Also true while the toolbar slides in, and false while it slides out.
  bool IsToolbarShowing() const { return isShowing; }
  // Ends a slide at once, at its end or its start. False when there is none.
  bool EndCurrentToggleAnimationTween(bool endValue);
  void SetVisibility(bool visible) { ForEachLayout(&Elements::SetVisibility, visible); }
  void DisableToolbar();

  float GetWidth() const { return currentlyDisplayedElement()->GetWidth(); }
  // From the lower edge of the screen to its top, whether it shows or not.
  float GetHeight() const;
  float GetHeightForLayout(const ZORLayout& layout) const;
  float GetOffsetForOrientation(ZORLayoutOrientations orientation) const;
  bool BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const {
    return currentlyDisplayedElement()->BlocksScreenPoint(screenPoint, uiCamera);
  }

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void HandleHandednessChanged(ZORHandedness handedness) override {
    ForEachLayout(&Elements::HandleHandednessChanged, handedness);
  }
  void DoUpdate(ZORTimeVals argTimeVals) override { currentlyDisplayedElement()->DoUpdate(argTimeVals); }

  // --- Room for a banner ---

  void ToggleBannerAdSpace(bool active) { ForEachLayout(&Elements::SetBannerAdSpaceActive, active); }
  float GetBannerAdSpaceHeight() const { return currentlyDisplayedElement()->GetBannerAdSpaceHeight(); }
  bool IsBannerAdGameObjectActive() const;

  bool ShouldShowBannerAd() const override;
  ZORAdManagerBannerAdPosition GetBannerAdPosition() const override {
    return currentlyDisplayedElement()->bannerAdPosition();
  }
  void ShowBannerAd(engine::Ref<ZORInternalBannerAdDefinition> definition) override;
  void HideBannerAd() override;
  std::string GetBannerTrackingName() const override { return {}; }

  // --- The tray of other games ---

  ZOREvent<bool> onCrossPromoTrayToggled;  // whether it was open before

  void SetupCrossPromoTray(bool scrolling);
  void ToggleCrossPromoTray();
  void ForceAllCrossPromoTraysClosed();
  void UpdateCrossPromoTrayOpenedPosition() { ForEachLayout(&Elements::UpdateCrossPromoTrayOpenedPosition); }
  bool IsCrossPromoTrayOpen() const;
  bool IsCrossPromoTrayReady() const;
  // The largest picture that a tray for this kind of device shows.
  glm::vec2 GetCrossPromoTrayImageSize(ZORLayoutDevices device) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool AnyLayout(bool (Elements::*question)() const) const;
  float HeightOf(const Elements& element, ZORLayoutOrientations orientation) const;
  void BadgeMoreGamesButtonIfNeeded() { ForEachLayout(&Elements::BadgeMoreGamesButtonIfNeeded); }

  // How far it stands above the lower edge of the screen.
  float landscapeOffset = 0.0f;
  float portraitOffset = 0.0f;
  float tabletLandscapeOffset = 0.0f;
  float tabletPortraitOffset = 0.0f;
  float androidSafeAreaBufferOffset = 20.0f;  // at least that far above what the phone takes
  bool fadeInAndOut = false;

  ZORLayoutOrientations currentOrientation = ZORLayoutOrientations::Any;
  std::shared_ptr<ZORAnchoredPositionTweener> toggleAnimation;
  bool isShowing = true;
};

}  // namespace ZOR
