#include "ui/game/playmenu/ZORPlayMenuElements.h"

#include <algorithm>
#include <array>
#include <utility>

#include "account/ZAVKSCloudSavePlayMenuButton.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "events/weekly/ZOREventBadgeWidget.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "services/ads/ZORCrossPromoPlayMenuManager.h"
#include "services/ads/ZORNativeAdsDisplay.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORImageFlasher.h"
#include "ui/game/playmenu/ZAVIPlayMenuWidget.h"
#include "ui/game/playmenu/ZORPlayMenuHeaderManager.h"
#include "ui/game/playmenu/ZORSimplePlayMenuButton.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using Button = ZORPlayMenuElements::Button;
using SimpleButtonType = ZORSimplePlayMenuButton::SimpleButtonType;

constexpr PlayMenuButtons DEAL_BUTTONS[] = {
    PlayMenuButtons::RandomDeal,  PlayMenuButtons::ReplayDeal,   PlayMenuButtons::WinningDeal,
    PlayMenuButtons::Events,      PlayMenuButtons::NumberedDeal, PlayMenuButtons::DailyChallenge,
    PlayMenuButtons::Multiplayer, PlayMenuButtons::OnlineGame,   PlayMenuButtons::DailyTournament};

constexpr const char* HEADER_LOCATION = ZORPlayMenuHeaderManager::PLAY_MENU_HEADER;
constexpr glm::vec2 BADGE_OFFSET(10.0f, -10.0f);
constexpr float TABLET_BADGE_SCALE = 0.5f;
constexpr size_t MOST_BUTTONS_BESIDE_NATIVE_AD = 4;
constexpr size_t MOST_ITEMS_BESIDE_CROSS_PROMO = 3;
constexpr float NATIVE_AD_SCREEN_FACTOR = 1.586f;

void Show(const engine::Ref<engine::SceneObject>& part, bool isShowing) {
  if (part) part->SetActive(isShowing);
}

bool IsActive(const Button& button) {
  return button && button->object()->isActive();
}

}  // namespace

ENGINE_COMPONENT(ZORPlayMenuElements)

// --- Buttons ---

std::vector<Button> ZORPlayMenuElements::GetPlayMenuButton(PlayMenuButtons button) const {
  const bool hasFooters = _playMenuType == PlayMenuType::Vx;
  std::array<Button, 2> found;
  switch (button) {
    case PlayMenuButtons::ReplayDeal:
      found = hasFooters ? std::array{vxSimpleFooterReplayDealButton, vxComplexFooterReplayDealButton}
                         : std::array{replayDealButton, Button()};
      break;
    case PlayMenuButtons::DailyChallenge:
      found = hasFooters ? std::array{vxSimpleFooterDailyChallengeButton, vxComplexFooterDailyChallengeButton}
                         : std::array{dailyChallengeButton, Button()};
      break;
    case PlayMenuButtons::WinningDeal:
      found[0] = winningDealButton;
      break;
    case PlayMenuButtons::Events:
      found[0] = eventsButton;
      break;
    case PlayMenuButtons::NumberedDeal:
      found[0] = numberedDealButton;
      break;
    case PlayMenuButtons::Multiplayer:
      found[0] = multiplayerButton;
      break;
    case PlayMenuButtons::Close:
      found[0] = usingSmallCloseButton ? smallCloseButton : closeButton;
      break;
    case PlayMenuButtons::GiveUp:
      found[0] = giveUpButton;
      break;
    case PlayMenuButtons::OnlineGame:
      found[0] = onlineGameButton;
      break;
    case PlayMenuButtons::DailyTournament:
      found[0] = dailyTournamentButton;
      break;
    default:
      found[0] = randomDealButton;
      break;
  }
  std::vector<Button> there;
  for (const Button& candidate : found) {
    if (candidate) there.push_back(candidate);
  }
  return there;
}

std::vector<engine::Ref<ZORSimplePlayMenuButton>> ZORPlayMenuElements::GetPlayMenuButtons(
    PlayMenuButtons button) const {
  std::vector<engine::Ref<ZORSimplePlayMenuButton>> found;
  for (const Button& target : GetPlayMenuButton(button)) {
    if (const auto simple = target->GetComponent<ZORSimplePlayMenuButton>()) found.push_back(simple);
  }
  return found;
}

std::vector<Button> ZORPlayMenuElements::GetAllVisibleButtons() const {
  std::vector<Button> visible;
  for (const PlayMenuButtons kind : DEAL_BUTTONS) {
    for (const Button& button : GetPlayMenuButton(kind)) {
      if (IsActive(button)) visible.push_back(button);
    }
  }
  for (const Button& button : addedDealButtons) {
    if (IsActive(button)) visible.push_back(button);
  }
  return visible;
}

void ZORPlayMenuElements::SetPlayMenuButtonVisible(PlayMenuButtons button, bool visible) {
  for (const Button& target : GetPlayMenuButton(button)) target->object()->SetActive(visible);
  OnPlayMenuButtonVisibilityChanged();
}

void ZORPlayMenuElements::OnPlayMenuButtonVisibilityChanged() {
  if (_playMenuType != PlayMenuType::Vx) return;
  const bool isComplex = IsActive(multiplayerButton);
  if (vxComplexFooterContainer && vxComplexFooterContainer->isActive() != isComplex) {
    vxComplexFooterContainer->SetActive(isComplex);
    Show(vxSimpleFooterContainer, !isComplex);
  }
  Show(vxSimpleFooterReplayDealButtonContainer, IsActive(vxSimpleFooterReplayDealButton));
  Show(vxSimpleFooterDailyChallengeButtonContainer, IsActive(vxSimpleFooterDailyChallengeButton));
}

void ZORPlayMenuElements::SetPlayMenuButtonInteraction(PlayMenuButtons button, bool interactable) {
  for (const Button& target : GetPlayMenuButton(button)) target->interactable(interactable);
}

void ZORPlayMenuElements::SetInteractionWithAllPlayMenuButtons(bool interactable) {
  for (const PlayMenuButtons button : DEAL_BUTTONS) SetPlayMenuButtonInteraction(button, interactable);
  for (const Button& button : addedDealButtons) button->interactable(interactable);
}

void ZORPlayMenuElements::SetPlayMenuButtonCallback(PlayMenuButtons button, const engine::Callback<>& action) {
  for (const Button& target : GetPlayMenuButton(button)) {
    target->onClick.Clear();
    target->onClick += action;
  }
}

void ZORPlayMenuElements::AddDealButton(const std::string& id, const LocString& text,
                                        const engine::Callback<>& action) {
  if (!addedDealPrefab) return;
  const Button button = engine::Instantiate(addedDealPrefab, addedDealPrefab->transform()->parent());
  button->transform()->SetSiblingIndex(addedDealPrefab->transform()->GetSiblingIndex());
  button->object()->name(id);
  button->object()->SetActive(true);
  button->label->GetComponent<LocalizeText>()->SetOverrideId(text);
  button->onClick += action;
  addedDealButtons.push_back(button);
}

void ZORPlayMenuElements::SetDealButtonVisible(const std::string& id, bool visible) {
  for (const Button& button : addedDealButtons) {
    if (button->name() == id) button->object()->SetActive(visible);
  }
}

void ZORPlayMenuElements::SetPlayMenuButtonLocalization(PlayMenuButtons button, const LocString& key) {
  for (const Button& target : GetPlayMenuButton(button)) {
    const auto text = target->label ? target->label->GetComponent<LocalizeText>() : nullptr;
    if (text) text->SetOverrideId(key);
  }
}

void ZORPlayMenuElements::SetPlayMenuButtonSprite(PlayMenuButtons button,
                                                  const std::shared_ptr<engine::Sprite>& sprite) {
  for (const Button& target : GetPlayMenuButton(button)) {
    if (const auto image = target->targetGraphic().As<engine::Image>()) image->sprite(sprite);
  }
}

void ZORPlayMenuElements::SetPlayMenuButtonIconSprite(PlayMenuButtons button,
                                                      const std::shared_ptr<engine::Sprite>& sprite) {
  for (const auto& simple : GetPlayMenuButtons(button)) simple->SetButtonIconSprite(sprite);
}

void ZORPlayMenuElements::TogglePlayMenuButtonIconSprite(PlayMenuButtons button, bool shown) {
  for (const auto& simple : GetPlayMenuButtons(button)) simple->ToggleButtonIcon(shown);
}

void ZORPlayMenuElements::ToggleSecondaryLabel(PlayMenuButtons button, bool shown) {
  for (const auto& simple : GetPlayMenuButtons(button)) simple->ToggleSecondaryLabelIcon(shown);
}

void ZORPlayMenuElements::MovePlayMenuButtonToTop(PlayMenuButtons button) {
  if (button == PlayMenuButtons::Close) return;
  for (const Button& target : GetPlayMenuButton(button)) target->transform()->SetAsFirstSibling();
}

void ZORPlayMenuElements::SetPlayMenuButtonFlashing(PlayMenuButtons button, bool flashing) {
  for (const Button& target : GetPlayMenuButton(button)) {
    if (const auto flasher = target->GetComponent<ZORImageFlasher>()) flasher->SetFlashing(flashing);
  }
}

void ZORPlayMenuElements::FakeClickCloseButton() {
  const std::vector<Button> close = GetPlayMenuButton(PlayMenuButtons::Close);
  if (close.empty()) {
    ZAVUIManager::instance()->DismissPlayMenu();
  } else {
    close.front()->onClick.Trigger();
  }
}

void ZORPlayMenuElements::SetUsingSmallCloseButton(bool useSmall) {
  if (std::exchange(usingSmallCloseButton, useSmall) == useSmall) return;
  const Button &chosen = useSmall ? smallCloseButton : closeButton, &other = useSmall ? closeButton : smallCloseButton;
  if (other) other->object()->SetActive(false);
  if (!chosen) return;
  chosen->object()->SetActive(true);
  const engine::RectTransform& close = *chosen->rectTransform();
  RectTransformExtensions::SetAnchoredPositionY(*buttonParent->rectTransform(),
                                                2.0f * close.anchoredPosition().y + close.size().y);
}

void ZORPlayMenuElements::UpdateSimpleMenuSprites() {
  if (_playMenuType != PlayMenuType::Simple) return;
  std::vector<Button> buttons = GetAllVisibleButtons();
  if (buttons.empty()) {
    ZORLogger::LogError("UpdateSimpleMenuSprites() - Play Menu doesn't have any visible buttons");
    return;
  }
  const auto promotions = Available<ZORCrossPromoPlayMenuManager>();
  bool hasItemAbove =
      ZORNativeAdsDisplay::displaying() || (promotions && promotions->IsCrossPromoButtonActive(layoutType()));
  if (playMenuWidget && playMenuWidget->IsShowing(layoutType())) {
    playMenuWidget->UpdateForTopButtonStatus(layoutType(), !hasItemAbove);
    hasItemAbove = true;
  }

  std::sort(buttons.begin(), buttons.end(), [](const Button& a, const Button& b) {
    return a->transform()->GetSiblingIndex() < b->transform()->GetSiblingIndex();
  });
  for (size_t i = 0; i < buttons.size(); ++i) {
    const auto simple = buttons[i]->GetComponent<ZORSimplePlayMenuButton>();
    if (!simple) continue;
    const bool isFirst = i == 0, isLast = i + 1 == buttons.size();
    simple->SetupSimpleButton(isFirst && isLast && !hasItemAbove ? SimpleButtonType::Single
                              : isLast                           ? SimpleButtonType::Bottom
                              : !isFirst                         ? SimpleButtonType::Middle
                              : hasItemAbove                     ? SimpleButtonType::TopNativeAd
                                                                 : SimpleButtonType::Top);
  }
}

// --- Marks on buttons ---

template <class Place>
void ZORPlayMenuElements::ChangeBadge(PlayMenuButtons button, bool enable, Place place) {
  if (enable == badgedButtons.Contains(button)) return;
  const std::vector<Button> targets = GetPlayMenuButton(button);
  if (!enable) {
    badgedButtons.Remove(button);
    for (const Button& target : targets) ZORBadge::Remove(target->label->transform());
    return;
  }
  engine::Canvas::ForceUpdateCanvases();  // badges stand at the end of the text, so its size must be known
  std::vector<engine::Ref<ZORBadge>> badges;
  for (const Button& target : targets) {
    const engine::Ref<ZORBadge> badge = ZORBadge::Attach(target->label->transform());
    if (!badge) continue;
    place(*badge, target->label);
    badge->SetScale(ZAVUIManager::isTablet() ? TABLET_BADGE_SCALE : 1.0f);
    badges.push_back(badge);
  }
  badgedButtons[button] = std::move(badges);
}

void ZORPlayMenuElements::SetBadgeOnButton(PlayMenuButtons button, bool enable) {
  ChangeBadge(button, enable, [](ZORBadge& badge, const engine::Ref<engine::Label>& label) {
    badge.SetPosition(*label, ZORBadge::Location::TopRight, PivotPreset::MiddleLeft, BADGE_OFFSET);
  });
}

void ZORPlayMenuElements::SetBadgeOnButtonWithPreferredValues(PlayMenuButtons button, bool enable) {
  ChangeBadge(button, enable, [](ZORBadge& badge, const engine::Ref<engine::Label>& label) {
    badge.SetPositionWithPreferredValues(*label, ZORBadge::Location::TopRight, PivotPreset::MiddleLeft, BADGE_OFFSET);
  });
}

void ZORPlayMenuElements::HandleDailyChallengeButtonBadging() {
  const auto challenges = Available<ZORDailyChallengesManager>();
  if (!challenges) return;
  const bool isWanted = challenges->ShouldBadgeFeature();
  if (isWanted == badgedButtons.Contains(PlayMenuButtons::DailyChallenge)) return;
  if (dailyChallengeBadgeOverrideTargets.empty()) {
    SetBadgeOnButton(PlayMenuButtons::DailyChallenge, isWanted);
  } else {
    for (const auto& target : dailyChallengeBadgeOverrideTargets) {
      if (isWanted) {
        ZORBadge::Attach(target);
      } else {
        ZORBadge::Remove(target);
      }
    }
    if (isWanted) {
      badgedButtons[PlayMenuButtons::DailyChallenge] = {};
    } else {
      badgedButtons.Remove(PlayMenuButtons::DailyChallenge);
    }
  }
  if (isWanted) challenges->MarkFeatureBadged();
}

void ZORPlayMenuElements::SetWeeklyEventsBadge(bool enabled, const std::shared_ptr<engine::Texture>& texture) {
  if (!weeklyEventBadgeWidget) return;
  weeklyEventBadgeWidget->object()->SetActive(enabled);
  if (texture) weeklyEventBadgeWidget->SetEvent(texture);
}

void ZORPlayMenuElements::UpdateWeeklyEventsBadgeSimpleMenuPosition(float xOffset) {
  if (!eventsButton || !weeklyEventBadgeWidget) return;
  const float halfText = eventsButton->label->textBounds().width / 2.0f;
  weeklyEventBadgeWidget->rectTransform()->anchoredPosition(
      {halfText + weeklyEventBadgeWidget->GetImageWidth() / 2.0f + xOffset, 0.0f});
}

void ZORPlayMenuElements::SetPuzzlePieceIconsEnabled(bool enabled) {
  for (const Object& icon : puzzlePieceIcons) Show(icon, enabled);
}

void ZORPlayMenuElements::SetPlayMenuNewDailyChallengeIconActive(bool active) {
  Show(newDailyChallengeIcon, active);
}

void ZORPlayMenuElements::SetWinningDealsCheckboxEnabled(bool enabled) {
  if (_playMenuType == PlayMenuType::Vx) Show(vxWinningDealsCheckbox, enabled);
}

// --- What others add ---

void ZORPlayMenuElements::PutNativeAdFirst() {
  if (nativeAdsObject) nativeAdsObject->transform()->SetAsFirstSibling();
}

void ZORPlayMenuElements::AttachPlayMenuHeaderIfNeeded() {
  const auto tabs = Available<ZORPlayMenuHeaderManager>();
  if (!tabs) return;
  const auto header =
      tabs->AttachPlayMenuHeaderButtonIfNeeded(layoutType(), buttonParent->transform(), HEADER_LOCATION);
  if (!header) {
    ZORLogger::LogError("Could not create play menu header to attach!");
    return;
  }
  header->SetAsFirstSibling();
  PutNativeAdFirst();
}

void ZORPlayMenuElements::AttachPlayMenuWidget(const engine::Ref<ZAVIPlayMenuWidget>& widget) {
  if (playMenuWidget == widget) return;
  playMenuWidget = widget;
  ShowWidgetIfNeeded();
}

void ZORPlayMenuElements::ShowWidgetIfNeeded() {
  if (!playMenuWidget) return;
  playMenuWidget->TryShowForLayout(layoutType(), buttonParent->transform());
  PutNativeAdFirst();
}

bool ZORPlayMenuElements::CanFitCrossPromoButton() const {
  if (ZAVUIManager::isTablet() || !layoutType().IsOrientationMatch(ZORLayoutOrientations::Landscape)) return true;
  const bool hasWidget = playMenuWidget && playMenuWidget->IsShowing(layoutType());
  return GetAllVisibleButtons().size() + (hasWidget ? 1 : 0) <= MOST_ITEMS_BESIDE_CROSS_PROMO;
}

void ZORPlayMenuElements::AttachCrossPromoButtonIfNeeded() {
  const auto promotions = Available<ZORCrossPromoPlayMenuManager>();
  if (promotions && CanFitCrossPromoButton()) promotions->AttachCrossPromoButtonIfNeeded(layoutType(), buttonParent);
}

void ZORPlayMenuElements::RefreshCloudSaveButton() {
  if (cloudSaveButton) cloudSaveButton->object()->SetActive(ZAVKSCloudSavePlayMenuButton::shouldDisplay());
}

bool ZORPlayMenuElements::CanFitNativeAd() const {
  return _playMenuType != PlayMenuType::V5 || ZAVUIManager::isTablet() ||
         ZAVUIManager::GetTargetScreenSizeFactor() > NATIVE_AD_SCREEN_FACTOR ||
         GetAllVisibleButtons().size() <= MOST_BUTTONS_BESIDE_NATIVE_AD;
}

bool ZORPlayMenuElements::DisplayNativeAd() {
  if (nativeAdsObject) nativeAdsObject->Display();
  if ((!nativeAdsObject && !nativeAdRequired) || !ZORNativeAdsDisplay::displaying()) return false;
  if (headerLabel) headerLabel->transform()->parent()->object()->SetActive(false);
  UpdateVxSpacers(true);
  return true;
}

void ZORPlayMenuElements::HideNativeAd() {
  if (!nativeAdsObject) return;
  nativeAdsObject->Hide();
  if (headerLabel) headerLabel->transform()->parent()->object()->SetActive(true);
  UpdateVxSpacers(false);
}

void ZORPlayMenuElements::HandleDismissingNativeAds() {
  if (!nativeAdsObject && !nativeAdRequired) return;
  ZORNativeAdsDisplay::DismissNativeAd();
  HideNativeAd();
}

void ZORPlayMenuElements::UpdateVxSpacers(bool isNativeAdShowing) {
  if (_playMenuType != PlayMenuType::Vx) return;
  Show(vxTopSpacerForStandardHeader, !isNativeAdShowing);
  Show(vxBottomSpacerForStandardHeader, !isNativeAdShowing);
  Show(vxTopSpacerForNativeAdHeader, isNativeAdShowing);
  Show(vxBottomSpacerForNativeAdHeader, isNativeAdShowing);
}

void ZORPlayMenuElements::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  if (!object()->isActiveInTree()) return;
  if (!badgedButtons.empty()) engine::Canvas::ForceUpdateCanvases();
  for (const auto& [button, badges] : badgedButtons) {
    const std::vector<Button> targets = GetPlayMenuButton(button);
    for (size_t i = 0; i < std::min(badges.size(), targets.size()); ++i) {
      if (!badges[i]) continue;
      badges[i]->SetPosition(*targets[i]->label, ZORBadge::Location::TopRight, PivotPreset::MiddleLeft, BADGE_OFFSET);
    }
  }
}

void ZORPlayMenuElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("playMenuType", _playMenuType);
  fields("headerLabel", headerLabel);
  fields.Needs("buttonParent", buttonParent);
  fields("randomDealButton", randomDealButton);
  fields("replayDealButton", replayDealButton);
  fields("giveUpButton", giveUpButton);
  fields("winningDealButton", winningDealButton);
  fields("eventsButton", eventsButton);
  fields("numberedDealButton", numberedDealButton);
  fields("addedDealPrefab", addedDealPrefab);
  fields("dailyChallengeButton", dailyChallengeButton);
  fields("dailyTournamentButton", dailyTournamentButton);
  fields("multiplayerButton", multiplayerButton);
  fields("onlineGameButton", onlineGameButton);
  fields("cloudSaveButton", cloudSaveButton);
  fields("closeButton", closeButton);
  fields("smallCloseButton", smallCloseButton);
  fields("usingSmallCloseButton", usingSmallCloseButton);
  fields("vxTopSpacerForStandardHeader", vxTopSpacerForStandardHeader);
  fields("vxBottomSpacerForStandardHeader", vxBottomSpacerForStandardHeader);
  fields("vxTopSpacerForNativeAdHeader", vxTopSpacerForNativeAdHeader);
  fields("vxBottomSpacerForNativeAdHeader", vxBottomSpacerForNativeAdHeader);
  fields("vxSimpleFooterContainer", vxSimpleFooterContainer);
  fields("vxSimpleFooterReplayDealButtonContainer", vxSimpleFooterReplayDealButtonContainer);
  fields("vxSimpleFooterReplayDealButton", vxSimpleFooterReplayDealButton);
  fields("vxSimpleFooterDailyChallengeButtonContainer", vxSimpleFooterDailyChallengeButtonContainer);
  fields("vxSimpleFooterDailyChallengeButton", vxSimpleFooterDailyChallengeButton);
  fields("vxComplexFooterContainer", vxComplexFooterContainer);
  fields("vxComplexFooterReplayDealButton", vxComplexFooterReplayDealButton);
  fields("vxComplexFooterDailyChallengeButton", vxComplexFooterDailyChallengeButton);
  fields("vxWinningDealsCheckbox", vxWinningDealsCheckbox);
  fields("dailyChallengeBadgeOverrideTargets", dailyChallengeBadgeOverrideTargets);
  fields("nativeAdsObject", nativeAdsObject);
  fields("nativeAdRequired", nativeAdRequired);
  fields("puzzlePieceIcons", puzzlePieceIcons);
  fields("weeklyEventBadgeWidget", weeklyEventBadgeWidget);
  fields("newDailyChallengeIcon", newDailyChallengeIcon);
}

}  // namespace ZOR
