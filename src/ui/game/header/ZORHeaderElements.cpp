#include "ui/game/header/ZORHeaderElements.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScreenSpace.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "goals/ZORObjectiveHeaderElements.h"
#include "services/ads/ZORBannerAd.h"
#include "ui/framework/widgets/ZORHotSwapImage.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/containers/ZORToggleableContainerBase.h"

namespace ZOR {
namespace {

using engine::RectTransform;

bool IsActive(const engine::Ref<engine::Component>& part) {
  return part && part->object()->isActive();
}

float WidthOf(const engine::Ref<engine::Component>& part) {
  return part ? part->rectTransform()->size().x : 0.0f;
}

float HeightOf(const engine::Ref<engine::Component>& part) {
  return part ? part->rectTransform()->size().y : 0.0f;
}

// Stretches a rectangle between two anchors, with margins at the left and right.
void Place(RectTransform& rectangle, glm::vec2 from, glm::vec2 to, float left, float right) {
  rectangle.anchorMin(from);
  rectangle.anchorMax(to);
  rectangle.offsetMin({left, 0.0f});
  rectangle.offsetMax({-right, 0.0f});
}

// Moves a rectangle to the opposite side of its parent.
void Mirror(RectTransform& rectangle) {
  const glm::vec2 from = rectangle.anchorMin(), to = rectangle.anchorMax(), pivot = rectangle.pivot();
  const glm::vec2 position = rectangle.anchoredPosition();
  rectangle.anchorMin({1.0f - to.x, from.y});
  rectangle.anchorMax({1.0f - from.x, to.y});
  rectangle.pivot({1.0f - pivot.x, pivot.y});
  rectangle.anchoredPosition({-position.x, position.y});
}

bool AreHeaderBannerAdsEnabled() {
  const auto ui = ZAVUIManager::instance();
  return ui->PlayfieldBannerAdsAvailable() && ui->HeaderPlayfieldBannerAdEnabled();
}

}  // namespace

ENGINE_COMPONENT(ZORHeaderElements)

void ZORHeaderElements::OnWake() {
  if (bannerGradient) bannerGradient->object()->SetActive(false);
  if (bannerOpaque) bannerOpaque->object()->SetActive(false);
}

// --- The player's numbers ---

void ZORHeaderElements::SetHeaderContentMode(HeaderContentMode mode) {
  if (statsContainer) statsContainer->object()->SetActive(mode == HeaderContentMode::Stats);
  if (objectiveHeaderElements) {
    objectiveHeaderElements->ConfigureObjectiveHeaderContentMode();
    objectiveHeaderElements->object()->SetActive(mode == HeaderContentMode::Objective);
  }
  UpdateObjectiveHeaderSpacing();
}

void ZORHeaderElements::SetStatVisibility(StatName stat, bool visible) {
  if (!stats[stat].parent) return;
  stats[stat].parent->object()->SetActive(visible);
  CheckLabelLayout();
}

void ZORHeaderElements::SetStatsVisible(bool shouldShow, bool animate) {
  toggleStatsVisible = shouldShow;
  if (statsToggleContainer) statsToggleContainer->SetVisibility(shouldShow, animate);
  if (objectiveHeaderElements) objectiveHeaderElements->OnVisibilityChanged(shouldShow);
}

void ZORHeaderElements::CheckLabelLayout() {
  if (visibleLabelsForVerticalTextLayout < 0) return;
  std::array<bool, NumStats> areVisible{};
  for (size_t i = 0; i < NumStats; ++i) areVisible[i] = IsActive(stats[i].parent);
  if (std::exchange(wereStatsVisible, areVisible) == areVisible) return;

  const int count = static_cast<int>(std::count(areVisible.begin(), areVisible.end(), true));
  const bool isVertical = count >= visibleLabelsForVerticalTextLayout;
  int index = 0;
  for (size_t i = 0; i < NumStats; ++i) {
    if (areVisible[i]) ApplyLayoutToSet(index++, count, isVertical, stats[i]);
  }
}

void ZORHeaderElements::ApplyLayoutToSet(int index, int count, bool isVertical, StatSet& set) {
  const float half = horizontalSpacing / 2.0f;
  const float columns = static_cast<float>(count), column = static_cast<float>(index);
  RectTransform &parent = *set.parent, &name = *set.header->rectTransform(), &value = *set.label->rectTransform();
  const glm::vec2 offsetMin = parent.offsetMin(), offsetMax = parent.offsetMax();
  parent.anchorMin({column / columns, 0.0f});
  parent.anchorMax({(column + 1.0f) / columns, 1.0f});
  parent.offsetMin(offsetMin);
  parent.offsetMax(offsetMax);

  if (isVertical) {
    const float split = 1.0f - labelToValueVertical;
    Place(name, {0.0f, split}, {1.0f, 1.0f}, half, half);
    Place(value, {0.0f, 0.0f}, {1.0f, split}, half, half);
    set.header->alignment(engine::Alignment::Bottom);
    set.label->alignment(engine::Alignment::Top);
    return;
  }
  const glm::vec2 shift(secondToThirdHorizontalFudgeSpacing, 0.0f);
  parent.offsetMin(index == 2 ? offsetMin + shift : glm::vec2(0.0f));
  parent.offsetMax(index == 2 ? offsetMax + shift : glm::vec2(0.0f));
  const float split = count < 2 ? 0.5f : labelToValueHorizontal;
  Place(name, {0.0f, 0.0f}, {split, 1.0f}, half, labelHorizontalValueSpacing);
  Place(value, {split, 0.0f}, {1.0f, 1.0f}, 0.0f, half);
  set.header->alignment(engine::Alignment::Right);
  set.label->alignment(engine::Alignment::Left);
}

// --- Buttons ---

void ZORHeaderElements::SetSettingsButtonVisible(bool visible) {
  _settingsButtonVisible = visible;
  if (buttonSettings) buttonSettings->object()->SetActive(visible);
  UpdateButtonPositions();
}

void ZORHeaderElements::UpdateButtonPositions() {
  if (!buttonPosition1 || !buttonPosition2) return;
  const bool isOnRight =
      _configuration == Configuration::Floating
          ? floatingButtonsContainer && floatingButtonsContainer->pivot().x > std::numeric_limits<float>::min()
          : currentHandedness == ZORHandedness::Left;
  engine::Ref<RectTransform> first = buttonPosition1, second = buttonPosition2;
  if (!buttonsStackVertically && isOnRight) std::swap(first, second);

  const auto put = [](const engine::Ref<engine::Button>& button, const engine::Ref<RectTransform>& place) {
    if (!button) return;
    button->transform()->SetParent(place, engine::Keep::LocalValues);
    button->transform()->localPosition({});
    button->rectTransform()->anchoredPosition({0.0f, 0.0f});
  };
  put(buttonSettings, _settingsButtonVisible ? first : second);
  put(buttonDealType, _settingsButtonVisible ? second : first);
}

void ZORHeaderElements::SetFloatingButtonPosition(glm::vec3 position, PivotPreset pivot,
                                                  const engine::Callback<>& onCompleted) {
  if (_configuration == Configuration::Floating && floatingButtonsContainer) {
    RectTransform& container = *floatingButtonsContainer;
    RectTransformExtensions::SetPivot(container, pivot);
    container.position({position.x, position.y, container.position().z});
    if (mirrorRightFloatingButtonOffset) {
      RectTransformExtensions::SetSizeDeltaX(container, -std::abs(2.0f * container.anchoredPosition().x));
    }
    UpdateButtonPositions();
  }
  onCompleted();
}

void ZORHeaderElements::SwapHeaderButtonLocations() {
  if (!buttonPosition1 || !buttonPosition2) {
    ZORLogger::LogError("SwapHeaderButtonLocations: one or both buttons positions are null");
    return;
  }
  Mirror(*buttonPosition1);
  Mirror(*buttonPosition2);
}

void ZORHeaderElements::HandleHandednessChanged(ZORHandedness handedness) {
  if (std::exchange(currentHandedness, handedness) == handedness) return;
  if (_configuration == Configuration::Floating) {
    for (int i = 0; i < transform()->childCount(); ++i) {
      if (const auto child = transform()->GetChild(i)->rectTransform()) Mirror(*child);
    }
  }
  UpdateButtonPositions();
}

// --- Sizes ---

float ZORHeaderElements::GetHeight() const {
  float height = std::max(
      {0.0f, GetButtonContainerHeight(), HeightOf(bannerBG), HeightOf(buttonSettings), HeightOf(buttonDealType)});
  if (objectiveHeaderElements && objectiveHeaderElements->object()->isActiveInTree()) {
    height = std::max(height, objectiveHeaderElements->GetHeight());
  }
  if (bannerAd()) height += GetBannerAdSpaceHeight();
  if (objectiveBannerAdSpacer || layoutGroup) height += objectiveHeaderSpacing;
  return height;
}

float ZORHeaderElements::GetBannerAdSpaceHeight() const {
  if (!bannerAdSpacer || !IsActive(bannerAd())) return 0.0f;
  return ZAVUIManager::instance()->useTrueBannerSizeForHeaderHeight() ? HeightOf(bannerAdSpacer)
                                                                      : bannerAdSpacer->minHeight();
}

float ZORHeaderElements::GetButtonContainerHeight() const {
  return sizeTransform ? sizeTransform->size().y : 0.0f;
}

float ZORHeaderElements::GetWidth() const {
  return WidthOf(bannerBG);
}

float ZORHeaderElements::GetHeaderButtonWidth() const {
  return WidthOf(buttonSettings);
}

float ZORHeaderElements::GetTopPanelSize() const {
  return (_configuration == Configuration::TopBar ? GetHeight() : 0.0f) - rectTransform()->offsetMax().y;
}

float ZORHeaderElements::GetLeftPanelSize() const {
  return rectTransform()->offsetMin().x;
}

float ZORHeaderElements::GetRightPanelSize() const {
  return -rectTransform()->offsetMax().x;
}

bool ZORHeaderElements::BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const {
  const auto covers = [&](const engine::Ref<engine::Component>& part) {
    return part && engine::ContainsScreenPoint(*part->rectTransform(), screenPoint, uiCamera);
  };
  return (_configuration == Configuration::TopBar && covers(bannerBG)) ||
         (IsActive(buttonSettings) && covers(buttonSettings)) || (IsActive(buttonDealType) && covers(buttonDealType));
}

// --- Room for banners and objectives ---

void ZORHeaderElements::ToggleBannerAdGameObject(bool active) {
  if (!bannerAd()) return;
  bannerAd()->object()->SetActive(active);
  UpdateObjectiveHeaderSpacing();
  RebuildLayout();
}

void ZORHeaderElements::ShowEmptyBannerSpace() {
  if (!bannerAd() || !areBannerAdsSupported()) return;
  bannerAd()->ShowEmptyBannerSpace();
  HandleScreenSizeChanged(nullptr);
}

bool ZORHeaderElements::IsBannerAdGameObjectActive() const {
  return bannerAd() && bannerAd()->object()->isActiveInTree();
}

void ZORHeaderElements::UpdateObjectiveHeaderSpacing() {
  const float inset = ZAVUIManager::GetCanvasSize().y - ZORUtil::GetSafeAreaInUISpace().yMax();
  float spacing = 0.0f;
  if (objectiveHeaderElements && AreHeaderBannerAdsEnabled()) {
    spacing = objectiveHeaderElements->GetObjectiveHeaderBannerSpacerHeight();
  } else if (objectiveHeaderElements) {
    const auto top = objectiveHeaderElements->GetObjectiveHeaderTopSpacing();
    spacing = std::max(0.0f, top.spacing - std::min(top.maxSafeAreaOverlap, inset));
  }
  if (objectiveBannerAdSpacer) {
    objectiveBannerAdSpacer->minHeight(spacing);
  } else {
    rectTransform()->offsetMax({rectTransform()->offsetMax().x, -inset - spacing});
  }
  objectiveHeaderSpacing = spacing;
}

void ZORHeaderElements::HandleScreenSizeChanged(const ZORLayout* currentLayout) {
  ZORUtil::UpdateFullscreenRectTransformToSafeAreaSize(*rectTransform());
  if (statsToggleContainer) statsToggleContainer->SetVisibility(toggleStatsVisible, false);
  UpdateButtonPositions();
  if (bannerAdSpacer) bannerAdSpacer->minHeight(ZORBannerAd::GetUIAdjustedHeight());
  UpdateObjectiveHeaderSpacing();
  RebuildLayout();
  if (currentLayout && objectiveHeaderElements) objectiveHeaderElements->HandleScreenSizeChanged(*currentLayout);
}

void ZORHeaderElements::RebuildLayout() {
  if (layoutGroup) engine::Layout::ForceRebuild(layoutGroup->rectTransform());
}

// --- What the framework asks ---

engine::Ref<engine::Transform> ZORHeaderElements::GetPresentationTarget() const {
  return transform();
}

engine::Ref<ZORPresentationParams> ZORHeaderElements::GetPresentationParams() const {
  return nullptr;
}

bool ZORHeaderElements::areBannerAdsSupported() const {
  return ZAVUIManager::instance()->HeaderPlayfieldBannerAdEnabled();
}

void ZORHeaderElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("visibleLabelsForVerticalTextLayout", visibleLabelsForVerticalTextLayout);
  fields("horizontalSpacing", horizontalSpacing);
  fields("labelHorizontalValueSpacing", labelHorizontalValueSpacing);
  fields("labelToValueHorizontal", labelToValueHorizontal);
  fields("labelToValueVertical", labelToValueVertical);
  fields("secondToThirdHorizontalFudgeSpacing", secondToThirdHorizontalFudgeSpacing);
  fields("configuration", _configuration);
  fields("mirrorRightFloatingButtonOffset", mirrorRightFloatingButtonOffset);
  fields("bannerBG", bannerBG);
  fields("bannerGradient", bannerGradient);
  fields("bannerOpaque", bannerOpaque);
  fields("sizeTransform", sizeTransform);
  fields("floatingButtonsContainer", floatingButtonsContainer);
  fields.Needs("headerToggleContainer", headerToggleContainer);
  fields("statsToggleContainer", statsToggleContainer);
  fields("buttonPosition1", buttonPosition1);
  fields("buttonPosition2", buttonPosition2);
  fields("buttonSettings", buttonSettings);
  fields("buttonDealType", buttonDealType);
  fields("buttonsStackVertically", buttonsStackVertically);
  fields("rightButtonImageBank", rightButtonImageBank);
  fields("statsContainer", statsContainer);
  fields("parentScore", stats[Score].parent);
  fields("scoreHeader", stats[Score].header);
  fields("scoreLabel", stats[Score].label);
  fields("parentTime", stats[Time].parent);
  fields("timeHeader", stats[Time].header);
  fields("timeLabel", stats[Time].label);
  fields("parentMoves", stats[Moves].parent);
  fields("movesHeader", stats[Moves].header);
  fields("movesLabel", stats[Moves].label);
  fields("objectiveHeaderElements", objectiveHeaderElements);
  fields("besideObjective", besideObjective);
  fields("objectiveBannerAdSpacer", objectiveBannerAdSpacer);
  fields("bannerAdSpacer", bannerAdSpacer);
  fields("layoutGroup", layoutGroup);
}

}  // namespace ZOR
