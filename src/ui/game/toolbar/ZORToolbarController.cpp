#include "ui/game/toolbar/ZORToolbarController.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Fields.h"
#include "engine/ui/CanvasGroup.h"
#include "events/core/ZOREventsHubManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORBannerAd.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "tween/ZORAnchoredPositionTweener.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/LargestOnDevice.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZORToolbarController)

void ZORToolbarController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutUI::Init(currentLayout, supportedLayouts);
  if (const auto ads = ZORAdManager::instance()) {
    ads->onBannerAdReady -= {this, &ZORToolbarController::HideBannerAd};
    ads->onBannerAdReady += {this, &ZORToolbarController::HideBannerAd};
  }
}

std::shared_ptr<engine::Sprite> ZORToolbarController::GetDefaultUndoButtonSprite() const {
  return GetInstancedLayouts().empty() ? nullptr : GetInstancedLayouts().front()->GetUndoButtonSprite();
}

bool ZORToolbarController::IsToolbarButtonPressed(Buttons button) const {
  return std::ranges::any_of(GetInstancedLayouts(), [button](const engine::Ref<Elements>& view) {
    const auto target = view->GetToolbarButton(button);
    return target && target->controlState() == engine::ControlState::Pressed;
  });
}

bool ZORToolbarController::AnyLayout(bool (Elements::*question)() const) const {
  return std::any_of(GetInstancedLayouts().begin(), GetInstancedLayouts().end(),
                     [question](const engine::Ref<Elements>& view) { return ((*view).*question)(); });
}

// --- The bar ---

void ZORToolbarController::ToggleToolbar(engine::Callback<> onCompletion, bool toggleStatContainer) {
  if (toggleAnimation) toggleAnimation->Remove(false, false);
  const auto ui = ZAVUIManager::instance();
  ui->ShowPlayfieldButton();
  if (toggleStatContainer) ui->inGameHeader->SetStatsContainerVisiblity(isShowing, true);

  isShowing = !isShowing;
  if (isShowing) SetVisibility(true);
  const glm::vec2 from = rectTransform()->anchoredPosition();
  const glm::vec2 to(from.x, isShowing ? 0.0f : -GetHeight());
  toggleAnimation =
      ZORAnchoredPositionTweener::GetPooledTween(glm::vec3(from, 0.0f), glm::vec3(to, 0.0f), rectTransform(),
                                                 {.duration = TOGGLE_ANIMATION_DURATION,
                                                  .easing = ZORTweenerBase::TweenEasing::IOSEaseInOut,
                                                  .onComplete = {this, [this, onCompletion = std::move(onCompletion)] {
                                                                   if (!isShowing) SetVisibility(false);
                                                                   toggleAnimation = nullptr;
                                                                   onCompletion();
                                                                 }}});
  toggleAnimation->Start();

  const auto group = GetComponent<engine::CanvasGroup>();
  if (!group) return;
  group->interactable(isShowing);  // a toolbar that slides out must not take taps
  if (!fadeInAndOut) return;
  ZORCanvasGroupAlphaTweener::GetPooledTween(
      group->alpha(), isShowing ? 1.0f : 0.0f, group,
      {.duration = TOGGLE_ANIMATION_DURATION, .easing = ZORTweenerBase::TweenEasing::IOSEaseInOut})
      ->Start();
}

bool ZORToolbarController::EndCurrentToggleAnimationTween(bool endValue) {
  if (!toggleAnimation) return false;
  const std::shared_ptr<ZORTweenerBase> slide = toggleAnimation;
  slide->EndTween(endValue, true);
  return true;
}

void ZORToolbarController::DisableToolbar() {
  fadeInAndOut = false;
  const auto group = GetComponent<engine::CanvasGroup>();
  if (!group) return;
  group->alpha(0.0f);
  group->blocksTouches(false);
  group->interactable(false);
}

float ZORToolbarController::HeightOf(const Elements& element, ZORLayoutOrientations orientation) const {
  return element.GetHeight() + GetOffsetForOrientation(orientation) + element.GetBannerAdSpaceHeight();
}

float ZORToolbarController::GetHeight() const {
  return HeightOf(*currentlyDisplayedElement(), currentOrientation);
}

float ZORToolbarController::GetHeightForLayout(const ZORLayout& layout) const {
  return HeightOf(*GetMatchingLayout(layout), layout.orientation);
}

float ZORToolbarController::GetOffsetForOrientation(ZORLayoutOrientations orientation) const {
  const bool isLandscape = orientation == ZORLayoutOrientations::Landscape;
  const float offset = ZAVUIManager::isTablet() ? (isLandscape ? tabletLandscapeOffset : tabletPortraitOffset)
                                                : (isLandscape ? landscapeOffset : portraitOffset);
  return std::max(offset, ZAVUIManager::safeAreaBottomOffset() + androidSafeAreaBufferOffset);
}

void ZORToolbarController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutUI::HandleScreenSizeChanged(currentLayout);
  currentOrientation = currentLayout.orientation;
  // A notch at one side of the screen moves the middle of the table. The toolbar stands below that middle.
  const float middle = (ZAVUIManager::safeAreaLeftOffset() - ZAVUIManager::safeAreaRightOffset()) * 0.5f;
  currentlyDisplayedElement()->rectTransform()->anchoredPosition({middle, GetOffsetForOrientation(currentOrientation)});
  ForEachLayout(&Elements::HandleScreenSizeChanged);
}

// --- Room for a banner ---

bool ZORToolbarController::IsBannerAdGameObjectActive() const {
  return std::any_of(GetInstancedLayouts().begin(), GetInstancedLayouts().end(),
                     [](const auto& view) { return view->bannerAd() && view->bannerAd()->object()->isActiveInTree(); });
}

bool ZORToolbarController::ShouldShowBannerAd() const {
  return ZAVUIManager::instance()->ToolbarPlayfieldBannerAdEnabled();
}

void ZORToolbarController::ShowBannerAd(engine::Ref<ZORInternalBannerAdDefinition> definition) {
  ForEachLayout([&definition](Elements& view) {
    if (!view.bannerAd() || !view.areBannerAdsSupported()) return;
    view.SetBannerAdSpaceActive(true);
    view.bannerAd()->Show(definition);
  });
}

void ZORToolbarController::HideBannerAd() {
  ForEachLayout([](Elements& view) {
    if (view.bannerAd()) view.bannerAd()->Hide();
  });
}

// --- The tray of other games ---

void ZORToolbarController::SetupCrossPromoTray(bool scrolling) {
  ForEachLayout(&Elements::SetupCrossPromoTray,
                engine::Callback<>(this, &ZORToolbarController::ForceAllCrossPromoTraysClosed), scrolling);
  const auto promotions = ZORCrossPromoManager::instance();
  if (!promotions) return;
  promotions->CrossPromoAdReady -= {this, &ZORToolbarController::BadgeMoreGamesButtonIfNeeded};
  promotions->CrossPromoAdReady += {this, &ZORToolbarController::BadgeMoreGamesButtonIfNeeded};
}

void ZORToolbarController::ToggleCrossPromoTray() {
  const bool wasOpen = currentlyDisplayedElement()->IsCrossPromoTrayOpen();
  const auto hooks = ZORCoreAudioHooks::instance();
  (wasOpen ? hooks->windowOutSound : hooks->windowInSound).Play();
  const auto promotions = ZORCrossPromoManager::instance();
  if (promotions && !wasOpen) promotions->OnTrayWillOpen(false);
  ForEachLayout(&Elements::ToggleCrossPromoTray);
  onCrossPromoTrayToggled.Trigger(wasOpen);
}

void ZORToolbarController::ForceAllCrossPromoTraysClosed() {
  const bool wasOpen = IsCrossPromoTrayOpen();
  ForEachLayout(&Elements::ForceCrossPromoTrayClosed);
  if (!wasOpen) return;
  ZORCoreAudioHooks::instance()->windowOutSound.Play();
  onCrossPromoTrayToggled.Trigger(true);
}

bool ZORToolbarController::IsCrossPromoTrayOpen() const {
  return AnyLayout(&Elements::IsCrossPromoTrayOpen);
}

bool ZORToolbarController::IsCrossPromoTrayReady() const {
  return AnyLayout(&Elements::IsCrossPromoTrayReady);
}

glm::vec2 ZORToolbarController::GetCrossPromoTrayImageSize(ZORLayoutDevices device) const {
  return LargestOnDevice(layoutPrefabs, device, &Elements::GetCrossPromoTrayImageSize);
}

void ZORToolbarController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutUI::Fields(fields);
  fields("landscapeOffset", landscapeOffset);
  fields("portraitOffset", portraitOffset);
  fields("tabletLandscapeOffset", tabletLandscapeOffset);
  fields("tabletPortraitOffset", tabletPortraitOffset);
  fields("androidSafeAreaBufferOffset", androidSafeAreaBufferOffset);
  fields("fadeInAndOut", fadeInAndOut);
}

}  // namespace ZOR
