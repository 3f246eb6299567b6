#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Dictionary.h"
#include "engine/core/EnumNames.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"
#include "ui/game/playmenu/PlayMenuButtons.h"

namespace engine {
class Label;
class LayoutGroup;
class RectTransform;
class Sprite;
class Texture;
}  // namespace engine

namespace ZOR {

class LocString;
class ZAVIPlayMenuWidget;
class ZAVKSCloudSavePlayMenuButton;
class ZAVTMPButton;
class ZORBadge;
class ZOREventBadgeWidget;
class ZORNativeAdsDisplay;
class ZORSimplePlayMenuButton;

// V5 is a list of buttons. Simple is a column of joined buttons with rounded ends. Vx is a list with a footer for the
// buttons "replay" and "daily challenge".
enum class ZORPlayMenuElementsPlayMenuType : int32_t { V5 = 0, Simple = 1, Vx = 2 };
constexpr auto NamesOf(ZORPlayMenuElementsPlayMenuType) {
  using E = ZORPlayMenuElementsPlayMenuType;
  return engine::Names<E>({{"V5", E::V5}, {"Simple", E::Simple}, {"Vx", E::Vx}});
}

// The buttons and other parts of the play menu in one layout. Parts that the layout doesn't have are ignored.
class ZORPlayMenuElements final : public ZORMultiLayoutElementBase {
 public:
  using PlayMenuType = ZORPlayMenuElementsPlayMenuType;
  using Button = engine::Ref<ZAVTMPButton>;

  PlayMenuType playMenuType() const { return _playMenuType; }

  // --- Buttons ---

  // A button can have two widgets, because the menu of type Vx has two footers. The list is empty when the layout
  // doesn't have the button.
  std::vector<Button> GetPlayMenuButton(PlayMenuButtons button) const;
  std::vector<engine::Ref<ZORSimplePlayMenuButton>> GetPlayMenuButtons(PlayMenuButtons button) const;
  // In the order of PlayMenuButtons, without the button that closes the menu.
  std::vector<Button> GetAllVisibleButtons() const;
  int32_t GetNumButtonsVisible() const { return static_cast<int32_t>(GetAllVisibleButtons().size()); }

  void SetPlayMenuButtonVisible(PlayMenuButtons button, bool visible);
  void SetPlayMenuButtonInteraction(PlayMenuButtons button, bool interactable);
  void SetInteractionWithAllPlayMenuButtons(bool interactable);
  // Replaces the button's last action.
  void SetPlayMenuButtonCallback(PlayMenuButtons button, const engine::Callback<>& action);
  // The new button is a copy of addedDealPrefab.
  void AddDealButton(const std::string& id, const LocString& text, const engine::Callback<>& action);
  void SetDealButtonVisible(const std::string& id, bool visible);
  void SetPlayMenuButtonLocalization(PlayMenuButtons button, const LocString& key);
  void SetPlayMenuButtonSprite(PlayMenuButtons button, const std::shared_ptr<engine::Sprite>& sprite);
  void SetPlayMenuButtonIconSprite(PlayMenuButtons button, const std::shared_ptr<engine::Sprite>& sprite);
  void TogglePlayMenuButtonIconSprite(PlayMenuButtons button, bool shown);
  void ToggleSecondaryLabel(PlayMenuButtons button, bool shown);
  void MovePlayMenuButtonToTop(PlayMenuButtons button);
  void SetPlayMenuButtonFlashing(PlayMenuButtons button, bool flashing);
  void FakeClickCloseButton();
  void SetUsingSmallCloseButton(bool useSmall);
  // In a menu of type Simple, gives the first and the last visible button their rounded ends.
  void UpdateSimpleMenuSprites();

  // --- Marks on buttons ---

  void SetBadgeOnButton(PlayMenuButtons button, bool enable);
  void SetBadgeOnButtonWithPreferredValues(PlayMenuButtons button, bool enable);
  void HandleDailyChallengeButtonBadging();
  void SetWeeklyEventsBadge(bool enabled, const std::shared_ptr<engine::Texture>& texture = nullptr);
  void UpdateWeeklyEventsBadgeSimpleMenuPosition(float xOffset);
  void SetPuzzlePieceIconsEnabled(bool enabled);
  void SetPlayMenuNewDailyChallengeIconActive(bool active);
  void SetWinningDealsCheckboxEnabled(bool enabled);

  // --- What others add ---

  void AttachPlayMenuHeaderIfNeeded();
  void AttachPlayMenuWidget(const engine::Ref<ZAVIPlayMenuWidget>& widget);
  void ShowWidgetIfNeeded();
  void OnWidgetRemoved() { UpdateSimpleMenuSprites(); }
  bool CanFitCrossPromoButton() const;
  void AttachCrossPromoButtonIfNeeded();
  void RefreshCloudSaveButton();

  bool CanFitNativeAd() const;
  bool DisplayNativeAd();
  void HideNativeAd();
  void HandleDismissingNativeAds();

  void HandleScreenSizeChanged(const ZORLayout& currentLayout);
  void Fields(engine::FieldVisitor& fields) override;

 private:
  using Object = engine::Ref<engine::SceneObject>;

  template <class Place>
  void ChangeBadge(PlayMenuButtons button, bool enable, Place place);
  void PutNativeAdFirst();
  void OnPlayMenuButtonVisibilityChanged();
  void UpdateVxSpacers(bool isNativeAdShowing);

  PlayMenuType _playMenuType = PlayMenuType::V5;
  engine::Ref<engine::Label> headerLabel;  // a native ad replaces the label's parent
  engine::Ref<engine::LayoutGroup> buttonParent;
  Button randomDealButton;
  Button replayDealButton;
  Button winningDealButton;
  Button eventsButton;
  Button numberedDealButton;
  Button dailyChallengeButton;
  Button dailyTournamentButton;
  Button multiplayerButton;
  Button onlineGameButton;
  Button giveUpButton;
  Button addedDealPrefab;  // a hidden button; its copies stand at the same place
  std::vector<Button> addedDealButtons;
  engine::Ref<ZAVKSCloudSavePlayMenuButton> cloudSaveButton;
  Button closeButton;
  Button smallCloseButton;
  bool usingSmallCloseButton = false;

  // These exist only in a menu of type Vx. The complex footer is shown when the multiplayer button is visible,
  // otherwise the simple one.
  Object vxTopSpacerForStandardHeader;
  Object vxBottomSpacerForStandardHeader;
  Object vxTopSpacerForNativeAdHeader;
  Object vxBottomSpacerForNativeAdHeader;
  Object vxSimpleFooterContainer;
  Object vxSimpleFooterReplayDealButtonContainer;
  Button vxSimpleFooterReplayDealButton;
  Object vxSimpleFooterDailyChallengeButtonContainer;
  Button vxSimpleFooterDailyChallengeButton;
  Object vxComplexFooterContainer;
  Button vxComplexFooterReplayDealButton;
  Button vxComplexFooterDailyChallengeButton;
  Object vxWinningDealsCheckbox;

  std::vector<engine::Ref<engine::RectTransform>> dailyChallengeBadgeOverrideTargets;
  engine::Ref<ZAVIPlayMenuWidget> playMenuWidget;
  engine::Ref<ZORNativeAdsDisplay> nativeAdsObject;
  bool nativeAdRequired = false;
  std::vector<Object> puzzlePieceIcons;
  engine::Ref<ZOREventBadgeWidget> weeklyEventBadgeWidget;
  Object newDailyChallengeIcon;
  engine::Dictionary<PlayMenuButtons, std::vector<engine::Ref<ZORBadge>>> badgedButtons;
};

}  // namespace ZOR
