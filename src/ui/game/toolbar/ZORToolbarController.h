#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>

#include "foundation/ZOREvent.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/game/toolbar/ZORToolbarElements.h"

namespace ZOR {

class ZORAnchoredPositionTweener;

// The row of buttons at the lower edge of the screen. Other classes decide what the buttons do.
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
  // Makes a disabled button react to taps: it still looks disabled, but a tap runs this action.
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
  // True while a finger touches the button.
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

  // Slides the toolbar out of the screen or back in. A call during a slide reverses the slide, and only the new
  // callback runs. With toggleStatContainer, the header shows its numbers while the toolbar is hidden.
  void ToggleToolbar(engine::Callback<> onCompletion = nullptr, bool toggleStatContainer = false);
  bool CanToggleToolbar() const { return !toggleAnimation; }
  // True while the toolbar is shown or slides in, false while the toolbar is hidden or slides out.
  bool IsToolbarShowing() const { return isShowing; }
  // Ends a running slide. With endValue, the toolbar goes to the end of the slide, otherwise back to the start. Returns
  // false when no slide is running.
  bool EndCurrentToggleAnimationTween(bool endValue);
  void SetVisibility(bool visible) { ForEachLayout(&Elements::SetVisibility, visible); }
  void DisableToolbar();

  float GetWidth() const { return currentlyDisplayedElement()->GetWidth(); }
  // The distance from the lower edge of the screen to the upper edge of the toolbar, even while the toolbar is hidden.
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

  ZOREvent<bool> onCrossPromoTrayToggled;  // called with true when an open tray closes, with false when it opens

  void SetupCrossPromoTray(bool scrolling);
  void ToggleCrossPromoTray();
  void ForceAllCrossPromoTraysClosed();
  void UpdateCrossPromoTrayOpenedPosition() { ForEachLayout(&Elements::UpdateCrossPromoTrayOpenedPosition); }
  bool IsCrossPromoTrayOpen() const;
  bool IsCrossPromoTrayReady() const;
  // The size of the largest picture that the tray shows on this kind of device.
  glm::vec2 GetCrossPromoTrayImageSize(ZORLayoutDevices device) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool AnyLayout(bool (Elements::*question)() const) const;
  float HeightOf(const Elements& element, ZORLayoutOrientations orientation) const;
  void BadgeMoreGamesButtonIfNeeded() { ForEachLayout(&Elements::BadgeMoreGamesButtonIfNeeded); }

  // The toolbar's distance from the lower edge of the screen.
  float landscapeOffset = 0.0f;
  float portraitOffset = 0.0f;
  float tabletLandscapeOffset = 0.0f;
  float tabletPortraitOffset = 0.0f;
  float androidSafeAreaBufferOffset = 20.0f;  // least distance from the phone's own bar at the lower edge
  bool fadeInAndOut = false;

  ZORLayoutOrientations currentOrientation = ZORLayoutOrientations::Any;
  std::shared_ptr<ZORAnchoredPositionTweener> toggleAnimation;
  bool isShowing = true;
};

}  // namespace ZOR
