#include <algorithm>
#include <cmath>
#include <optional>

#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/PointerSystem.h"
#include "engine/ui/ScreenSpace.h"
#include "events/minigames/ZORMiniGameManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORUtil.h"
#include "ui/framework/popups/ZORLoadingIndicator.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORBackgroundDimmerShared.h"
#include "ui/manager/toasts/ZORToastManager.h"

namespace ZOR {
namespace {

using engine::Screen;

struct SafeAreaOffsets {
  float left = 0.0f, right = 0.0f, top = 0.0f, bottom = 0.0f;
};

engine::PerGame<ZORLayout> TheCurrentLayout;
engine::PerGame<SafeAreaOffsets> TheSafeAreaOffsets;
engine::PerGame<std::optional<bool>> TheTabletAnswer;

// How much larger the canvas must be in windows that are more square than a tablet's screen. 1 for all other windows.
float SquareWindowFactor() {
  constexpr float kMostSquareTablet = 4.0f / 3.0f;
  return std::max(1.0f, kMostSquareTablet / ZAVUIManagerBase::GetTargetScreenSizeFactor());
}

}  // namespace

bool ZAVUIManagerBase::isTablet() {
  if (!*TheTabletAnswer) *TheTabletAnswer = ZORUtil::IsDeviceTablet();
  return **TheTabletAnswer;
}

void ZAVUIManagerBase::ResetTabletCheck() {
  *TheTabletAnswer = std::nullopt;
}

bool ZAVUIManagerBase::isPortrait() {
  return Screen::width() < Screen::height();
}

const ZORLayout& ZAVUIManagerBase::currentLayout() {
  return *TheCurrentLayout;
}

void ZAVUIManagerBase::CheckCurrentLayout() {
  *TheCurrentLayout = GetCurrentLayout(isTablet());
}

ZORLayout ZAVUIManagerBase::GetCurrentLayout(bool isTablet) {
  const bool isWide = GetTargetScreenSizeFactor() > SIXTEEN_NINE_ASPECT_RATIO - 0.001f;
  return {.device = isTablet ? ZORLayoutDevices::Tablet : ZORLayoutDevices::Phone,
          .orientation = isPortrait() ? ZORLayoutOrientations::Portrait : ZORLayoutOrientations::Landscape,
          .aspectRatio = isWide ? ZORLayoutAspectRatios::SixteenNine : ZORLayoutAspectRatios::FourThree,
          .platform = ZORLayoutPlatforms::Android};
}

float ZAVUIManagerBase::GetTargetScreenSizeFactor() {
  const glm::vec2 size = Screen::size();
  return std::max(size.x, size.y) / std::min(size.x, size.y);
}

glm::vec2 ZAVUIManagerBase::GetScreenDimensionsInInches() {
  return Screen::size() / ZORUtil::GetScreenDPI();
}

glm::vec2 ZAVUIManagerBase::GetCanvasSizeForOrientation(bool portrait) {
  const float shortSide = TARGET_HEIGHT * SquareWindowFactor();
  const float longSide = shortSide * GetTargetScreenSizeFactor();
  return portrait ? glm::vec2(shortSide, longSide) : glm::vec2(longSide, shortSide);
}

glm::vec2 ZAVUIManagerBase::GetCanvasScaleFactor() {
  return Screen::size() / GetCanvasSize();
}

glm::vec2 ZAVUIManagerBase::GetCanvasPosition(ZORAnchor anchor, glm::vec2 offset) {
  const glm::vec2 edge = GetCanvasSize() * 0.5f + offset;
  const auto place = [anchor](ZORAnchor low, ZORAnchor high, float distance) {
    return HasFlag(anchor, low) ? -distance : HasFlag(anchor, high) ? distance : 0.0f;
  };
  return {place(ZORAnchor::Left, ZORAnchor::Right, edge.x), place(ZORAnchor::Bottom, ZORAnchor::Top, edge.y)};
}

engine::Rect ZAVUIManagerBase::CalculateViewBounds(const engine::Ref<engine::Transform>& view,
                                                   engine::Ref<engine::Transform> relativeTo) const {
  return engine::BoundsWithin(relativeTo ? *relativeTo : *uiRoot, *view);
}

float ZAVUIManagerBase::safeAreaLeftOffset() {
  return TheSafeAreaOffsets->left;
}
float ZAVUIManagerBase::safeAreaRightOffset() {
  return TheSafeAreaOffsets->right;
}
float ZAVUIManagerBase::safeAreaTopOffset() {
  return TheSafeAreaOffsets->top;
}
float ZAVUIManagerBase::safeAreaBottomOffset() {
  return TheSafeAreaOffsets->bottom;
}

void ZAVUIManagerBase::UpdateSafeAreaEdgeOffsets() {
  const engine::Rect safe = ZORUtil::GetSafeAreaRect();
  const glm::vec2 pixels = GetCanvasScaleFactor();
  *TheSafeAreaOffsets = {.left = safe.x / pixels.x,
                         .right = (static_cast<float>(Screen::width()) - safe.xMax()) / pixels.x,
                         .top = (static_cast<float>(Screen::height()) - safe.yMax()) / pixels.y,
                         .bottom = safe.y / pixels.y};
}

void ZAVUIManagerBase::UpdateCanvasScaler(ZORCanvasScaler& scaler) {
  const glm::vec2 upright = glm::vec2(TARGET_HEIGHT, TARGET_WIDTH) * SquareWindowFactor();
  scaler.referenceResolution(isPortrait() ? upright : glm::vec2(upright.y, upright.x));
  scaler.match(isPortrait() ? 0.0f : 1.0f);
  scaler.ForceUpdate();
}

void ZAVUIManagerBase::UpdateUICanvasScaler() {
  for (const ZORCanvasPair& canvas : GetAllCanvases()) {
    if (canvas.item2) UpdateCanvasScaler(*canvas.item2);
  }
  if (const auto miniGames = Available<ZORMiniGameManager>()) miniGames->UpdateCanvasScalers();
  // Updates the canvases at once, because the views measure them next.
  engine::Canvas::ForceUpdateCanvases();
}

std::vector<ZORCanvasPair> ZAVUIManagerBase::GetAllCanvases() const {
  std::vector<ZORCanvasPair> canvases{uiRootCanvas};
  canvases.insert(canvases.end(), secondaryCanvases.begin(), secondaryCanvases.end());
  return canvases;
}

std::string ZAVUIManagerBase::GetCurrentDeviceAndOrientationString() const {
  const ZORLayout& layout = currentLayout();
  return std::string(layout.device == ZORLayoutDevices::Tablet ? "pad" : "phone") +
         (layout.orientation == ZORLayoutOrientations::Landscape ? "Landscape" : "Portrait");
}

// A window can become as large as a tablet, or as small as a phone. Open views keep the layouts of the old device, so
// the device changes only when all views are closed.
void ZAVUIManagerBase::FollowDevice() {
  deviceMayHaveChanged = !displayedViews.empty() && isTablet() != ZORUtil::IsDeviceTablet();
  if (deviceMayHaveChanged) return;
  ResetTabletCheck();
  _supportedLayouts.device = isTablet() ? ZORLayoutDevices::Tablet : ZORLayoutDevices::Phone;
}

void ZAVUIManagerBase::HandleScreenResize() {
  FollowDevice();
  UpdateUICanvasScaler();
  UpdateSafeAreaEdgeOffsets();
  FinishMovements(true, true);
  CheckCurrentLayout();

  const std::vector<View> views = displayedViews;
  for (const View& view : views) {
    if (const auto screen = view.As<ZAVIMultiLayoutUI>()) screen->HandleScreenSizeChanged(currentLayout());
  }
  if (!displayedViews.empty()) CheckIfNeedToShowBannerAd(displayedViews.back());
  CheckForUIVisibility();
  needsToTriggerSizeChange = true;

  if (!eventSystem) return;
  const float threshold = std::nearbyint(ZORUtil::GetScreenDPI() / 240.0f * static_cast<float>(defaultDragThreshold));
  eventSystem->dragThreshold(std::isfinite(threshold) && threshold >= 2.0f ? static_cast<int>(threshold) : 1);
}

void ZAVUIManagerBase::HandleHandednessChanged(ZORHandedness handedness) {
  HandleScreenResize();
  const std::vector<View> views = displayedViews;
  for (const View& view : views) {
    if (const auto handler = view.As<ZAVIHandednessChangedHandler>()) handler->HandleHandednessChanged(handedness);
  }
}

void ZAVUIManagerBase::DoFirstUpdate() {
  lastScreenSize = Screen::size();
  _supportedLayouts = {.device = isTablet() ? ZORLayoutDevices::Tablet : ZORLayoutDevices::Phone};
  CheckCurrentLayout();
  if (loadingIndicator) {
    loadingIndicator->setVisibilityDelegate = {this, &ZAVUIManagerBase::SetLoadingIndicatorVisibility};
  }
}

void ZAVUIManagerBase::DoUpdate(ZORTimeVals argTimeVals) {
  const glm::vec2 safeArea = ZORUtil::GetSafeAreaRect().size();
  const glm::vec2 change = glm::abs(safeArea - lastSafeAreaSize);
  if (deviceMayHaveChanged && displayedViews.empty()) HandleScreenResize();
  if (lastScreenSize != Screen::size() || lastScreenOrientation != Screen::orientation() || change.x >= 1e-4f ||
      change.y >= 1e-4f) {
    lastScreenSize = Screen::size();
    lastScreenOrientation = Screen::orientation();
    lastSafeAreaSize = safeArea;
    HandleScreenResize();
  }
  // The table takes the space that header and toolbar leave, so these are measured first. All of it must happen in one
  // frame, because a window that is being resized has another size in each frame.
  if (needsToTriggerSizeChange) {
    engine::Canvas::ForceUpdateCanvases();
    DelHandleScreenSizeChanged.Trigger();
    UpdateUIForPlayfieldChange();
    needsToTriggerSizeChange = false;
  }

  // The list can grow during the loop: a view may open further views, which are updated in the same frame.
  for (size_t i = 0; i < displayedViews.size(); ++i) {
    const View view = displayedViews[i];
    if (view) view->DoUpdate(argTimeVals);
  }
}

void ZAVUIManagerBase::OnLateFrame() {
  if (!viewDismissedThisFrame) return;
  if (const auto links = ZORLinkManager::instance()) links->OnViewDismissed();
  viewDismissedThisFrame = false;
}

void ZAVUIManagerBase::LogMissingPrefab(const std::type_info& type) {
  engine::LogError(engine::Format("Unable to load prefab {0} [leagues prefab list element]", engine::TypeNameOf(type)));
}

glm::vec2 ZAVUIManagerBase::UIToScreenSpace(glm::vec2 canvasSize) const {
  return canvasSize / GetCanvasSize() * engine::Screen::size();
}

glm::vec2 ZAVUIManagerBase::WorldToUISpace(glm::vec3 worldPoint) const {
  const glm::vec3 view = ZORGameManagerBase::instance()->gameCamera->WorldToViewportPoint(worldPoint);
  return (glm::vec2(view) - 0.5f) * GetCanvasSize();
}

bool ZAVUIManagerBase::IsPointInRectTransform(glm::vec2 screenPoint,
                                              const engine::Ref<engine::RectTransform>& rectangle) const {
  return rectangle && engine::ContainsScreenPoint(*rectangle, screenPoint, uiCamera);
}

void ZAVUIManagerBase::DisableInput() {
  eventSystem->object()->SetActive(false);
}

void ZAVUIManagerBase::EnableInput() {
  eventSystem->object()->SetActive(true);
}

bool ZAVUIManagerBase::IsInputEnabled() const {
  return eventSystem->object()->isActive();
}

bool ZAVUIManagerBase::IsPlayerInAHurry() const {
  return !IsInputEnabled() && std::ranges::any_of(engine::Input::touches(), [](const engine::Touch& touch) {
    return touch.phase == engine::TouchPhase::Began;
  });
}

void ZAVUIManagerBase::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("uiCamera", uiCamera);
  fields.Needs("uiRoot", uiRoot);
  fields("uiRootCanvas", uiRootCanvas);
  fields("UIBackgroundCanvas", UIBackgroundCanvas);
  fields.Needs("overlayCanvas", overlayCanvas);
  fields("secondaryCanvases", secondaryCanvases);
  fields("eventSystem", eventSystem);
  fields("defaultDragThreshold", defaultDragThreshold);
  fields("sharedBackgroundDimmer", sharedBackgroundDimmer);
  fields.Needs("messageBoxUIPrefab", messageBoxUIPrefab);
  fields("loadingIndicator", loadingIndicator);
  fields("toastManager", toastManager);
}

}  // namespace ZOR
