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

// A list of buttons, one rounded column, or a list with footers where replay and daily challenge stand.
enum class ZORPlayMenuElementsPlayMenuType : int32_t { V5 = 0, Simple = 1, Vx = 2 };
constexpr auto NamesOf(ZORPlayMenuElementsPlayMenuType) {
  using E = ZORPlayMenuElementsPlayMenuType;
  return engine::Names<E>({{"V5", E::V5}, {"Simple", E::Simple}, {"Vx", E::Vx}});
}

// The play menu as it looks on one shape of screen. Buttons and parts that it lacks are passed over.
class ZORPlayMenuElements final : public ZORMultiLayoutElementBase {
 public:
  using PlayMenuType = ZORPlayMenuElementsPlayMenuType;
  using Button = engine::Ref<ZAVTMPButton>;

  PlayMenuType playMenuType() const { return _playMenuType; }

  // --- Buttons ---

  // The widgets for a button: two when it stands in both footers, none when this layout lacks it.
  std::vector<Button> GetPlayMenuButton(PlayMenuButtons button) const;
  std::vector<engine::Ref<ZORSimplePlayMenuButton>> GetPlayMenuButtons(PlayMenuButtons button) const;
  // In the order of their numbers, without the one that closes the menu.
  std::vector<Button> GetAllVisibleButtons() const;
  int32_t GetNumButtonsVisible() const { return static_cast<int32_t>(GetAllVisibleButtons().size()); }

  void SetPlayMenuButtonVisible(PlayMenuButtons button, bool visible);
  void SetPlayMenuButtonInteraction(PlayMenuButtons button, bool interactable);
  void SetInteractionWithAllPlayMenuButtons(bool interactable);
  // Replaces what the button did before.
  void SetPlayMenuButtonCallback(PlayMenuButtons button, const engine::Callback<>& action);
  // The new button looks like the one for numbered deals.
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
  // Draws the buttons of the rounded column for their places in it.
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
  engine::Ref<engine::Label> headerLabel;  // a native ad takes its parent's place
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
  Button addedDealPrefab;  // stands hidden where the buttons of features go
  std::vector<Button> addedDealButtons;
  engine::Ref<ZAVKSCloudSavePlayMenuButton> cloudSaveButton;
  Button closeButton;
  Button smallCloseButton;
  bool usingSmallCloseButton = false;

  // Only in the list with footers. The complex one shows together with the button of matches.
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
