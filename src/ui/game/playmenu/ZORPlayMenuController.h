#pragma once

#include <memory>

#include "ui/framework/localisation/LocString.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "ui/game/playmenu/ZORPlayMenuElements.h"

namespace ZOR {

// The popup in which the player chooses the next deal. It is made once and shown many times. Other classes decide what
// its buttons do.
class ZORPlayMenuController final : public ZORMultiLayoutScreen<ZORPlayMenuElements> {
 public:
  using Elements = ZORPlayMenuElements;

  void SetPlayMenuButtonVisible(PlayMenuButtons button, bool visible) {
    ForEachLayout(&Elements::SetPlayMenuButtonVisible, button, visible);
  }
  void SetPlayMenuButtonInteraction(PlayMenuButtons button, bool interactable) {
    ForEachLayout(&Elements::SetPlayMenuButtonInteraction, button, interactable);
  }
  // Doesn't change the button that closes the menu.
  void SetInteractionWithAllPlayMenuButtons(bool interactable) {
    ForEachLayout(&Elements::SetInteractionWithAllPlayMenuButtons, interactable);
  }
  // The back key also runs the action of the Close button.
  void SetPlayMenuButtonCallback(PlayMenuButtons button, const engine::Callback<>& action);
  // Adds a button for a feature's own deal. Before the deal starts, the player may be asked whether the present deal
  // may end.
  void AddDealButton(const std::string& id, const LocString& text, const engine::Callback<>& deal);
  void SetDealButtonVisible(const std::string& id, bool visible) {
    ForEachLayout(&Elements::SetDealButtonVisible, id, visible);
  }
  void SetPlayMenuButtonLocalization(PlayMenuButtons button, const LocString& key) {
    ForEachLayout(&Elements::SetPlayMenuButtonLocalization, button, key);
  }
  void SetPlayMenuButtonIconSprite(PlayMenuButtons button, const std::shared_ptr<engine::Sprite>& sprite) {
    ForEachLayout(&Elements::SetPlayMenuButtonIconSprite, button, sprite);
  }
  void TogglePlayMenuButtonIconSprite(PlayMenuButtons button, bool shown) {
    ForEachLayout(&Elements::TogglePlayMenuButtonIconSprite, button, shown);
  }
  void ToggleSecondaryLabel(PlayMenuButtons button, bool shown) {
    ForEachLayout(&Elements::ToggleSecondaryLabel, button, shown);
  }
  void SetPlayMenuButtonBadge(PlayMenuButtons button, bool enable) {
    ForEachLayout(&Elements::SetBadgeOnButton, button, enable);
  }
  void SetPlayMenuButtonBadgeWithPreferredValues(PlayMenuButtons button, bool enable) {
    ForEachLayout(&Elements::SetBadgeOnButtonWithPreferredValues, button, enable);
  }
  void SetWinningDealsCheckboxEnabled(bool enabled) {
    ForEachLayout(&Elements::SetWinningDealsCheckboxEnabled, enabled);
  }
  void MovePlayMenuButtonToTop(PlayMenuButtons button) { ForEachLayout(&Elements::MovePlayMenuButtonToTop, button); }
  void SetPlayMenuNewDailyChallengeIconActive(bool active) {
    ForEachLayout(&Elements::SetPlayMenuNewDailyChallengeIconActive, active);
  }
  void SetPlayMenuButtonFlashing(PlayMenuButtons button, bool flashing) {
    ForEachLayout(&Elements::SetPlayMenuButtonFlashing, button, flashing);
  }
  void AttachPlayMenuWidget(const engine::Ref<ZAVIPlayMenuWidget>& widget) {
    ForEachLayout(&Elements::AttachPlayMenuWidget, widget);
  }
  void OnPlayMenuWidgetRemoved(const engine::Ref<ZAVIPlayMenuWidget>&) { ForEachLayout(&Elements::OnWidgetRemoved); }
  void RefreshCloudSaveButton() { ForEachLayout(&Elements::RefreshCloudSaveButton); }

  // Fades the menu out while a popup lies over it, and in again afterwards. Otherwise the menu's edges would show
  // around the popup.
  void StepAside(bool isAside);
  // Removes the native ad if the player has tapped it. Call this when the player returns to the game.
  void UpdatePlayMenuAfterResume();
  void RecenterVerticallyInAvailableSpace();
  void SetPuzzlePieceIconsEnabledOrDisabled();
  // Shows the current event on the Events button. Call it again when the event has changed.
  void ShowEvent();
  void UpdateWeeklyEventsBadgeImage();

  void ViewWillBeShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override {}
  bool HandleBackButtonPressed() override;
  void ViewDismissedByClickingDimmer() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;

 private:
  void PutInPlace(Elements& view) const;
  void SetEventsBadge(bool enabled, const std::shared_ptr<engine::Texture>& texture = nullptr) {
    ForEachLayout(&Elements::SetWeeklyEventsBadge, enabled, texture);
  }

  engine::Callback<> cancelCallBack;
  bool dismissOnUpdate = false;  // set by the back key
};

}  // namespace ZOR
