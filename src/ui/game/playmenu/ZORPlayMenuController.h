#pragma once

#include <memory>

#include "ui/framework/localisation/LocString.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "ui/game/playmenu/ZORPlayMenuElements.h"

namespace ZOR {

// The popup in which the player chooses the next deal. It is made once and shown again and again; what its buttons do
// is for others.
class ZORPlayMenuController final : public ZORMultiLayoutScreen<ZORPlayMenuElements> {
 public:
  using Elements = ZORPlayMenuElements;

  void SetPlayMenuButtonVisible(PlayMenuButtons button, bool visible) {
    ForEachLayout(&Elements::SetPlayMenuButtonVisible, button, visible);
  }
  void SetPlayMenuButtonInteraction(PlayMenuButtons button, bool interactable) {
    ForEachLayout(&Elements::SetPlayMenuButtonInteraction, button, interactable);
  }
  // Of all but the one that closes the menu.
  void SetInteractionWithAllPlayMenuButtons(bool interactable) {
    ForEachLayout(&Elements::SetInteractionWithAllPlayMenuButtons, interactable);
  }
  // What closes the menu is also what the back key does.
  void SetPlayMenuButtonCallback(PlayMenuButtons button, const engine::Callback<>& action);
  // A deal that a feature offers, below the numbered ones. It is dealt when the deal in play may end.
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

  // Fades the menu out while a popup stands over it, or the menu's edges would show round the popup.
  void StepAside(bool isAside);
  // Takes away a native ad that the player has followed. Call it when the player returns to the game.
  void UpdatePlayMenuAfterResume();
  void RecenterVerticallyInAvailableSpace();
  void SetPuzzlePieceIconsEnabledOrDisabled();
  // Shows the present event on the button of events. It may end while the menu is open.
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
  bool dismissOnUpdate = false;  // by the back key
};

}  // namespace ZOR
