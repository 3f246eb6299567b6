#include "foundation/RectTransformExtensions.h"

#include <array>

#include "app/ZORGameManagerBase.h"
#include "engine/render/Camera.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORCoordinatesUtil.h"

namespace ZOR::RectTransformExtensions {

using engine::Camera;
using engine::Rect;
using engine::RectTransform;

namespace {

struct Anchors {
  glm::vec2 min, max;
};
// One entry for each AnchorPreset, in the same order.
constexpr Anchors kAnchors[] = {{{0.0f, 1.0f}, {0.0f, 1.0f}}, {{0.5f, 1.0f}, {0.5f, 1.0f}},
                                {{1.0f, 1.0f}, {1.0f, 1.0f}}, {{0.0f, 0.5f}, {0.0f, 0.5f}},
                                {{0.5f, 0.5f}, {0.5f, 0.5f}}, {{1.0f, 0.5f}, {1.0f, 0.5f}},
                                {{0.0f, 0.0f}, {0.0f, 0.0f}}, {{0.5f, 0.0f}, {0.5f, 0.0f}},
                                {{1.0f, 0.0f}, {1.0f, 0.0f}}, {},
                                {{0.0f, 0.0f}, {0.0f, 1.0f}}, {{1.0f, 0.0f}, {1.0f, 1.0f}},
                                {{0.5f, 0.0f}, {0.5f, 1.0f}}, {{0.0f, 1.0f}, {1.0f, 1.0f}},
                                {{0.0f, 0.5f}, {1.0f, 0.5f}}, {{0.0f, 0.0f}, {1.0f, 0.0f}},
                                {{0.0f, 0.0f}, {1.0f, 1.0f}}};

bool IsKnown(PivotPreset preset) {
  return !engine::NameOf(preset).empty();
}

// The pivot as fractions of the width and height, from the lower left. The first nine entries of kAnchors also fit the
// pivot presets.
glm::vec2 PivotOf(PivotPreset preset) {
  return kAnchors[static_cast<size_t>(preset)].min;
}

glm::vec3 WorldPivotPoint(const RectTransform& transform, PivotPreset preset) {
  if (!IsKnown(preset)) {
    ZORLogger::LogErrorFormat("Unable to find PivotPreset: {0}", preset);
    preset = PivotPreset::MiddleCenter;
  }
  const Rect rect = GetCanvasSpaceRect(transform);
  const glm::vec2 pivot = PivotOf(preset);
  return ZORCoordinatesUtil::CanvasPointToWorldPoint(
      {rect.x + rect.width * pivot.x, rect.y + rect.height * (1.0f - pivot.y)});
}

// Converts a rectangle to another space, by converting two of its corners.
template <class Carry>
Rect Carried(const Rect& rect, Carry carry) {
  return Rect::FromCorners(carry(glm::vec3(rect.min(), 0.0f)), carry(glm::vec3(rect.max(), 0.0f)));
}

}  // namespace

void SetAnchor(RectTransform& source, AnchorPreset align) {
  const size_t index = static_cast<size_t>(align);
  if (align == AnchorPreset::BottomStretch || index >= std::size(kAnchors)) return;
  source.anchorMin(kAnchors[index].min);
  source.anchorMax(kAnchors[index].max);
}

void SetPivot(RectTransform& source, PivotPreset preset) {
  if (IsKnown(preset)) source.pivot(PivotOf(preset));
}

void SetPivotAndKeepPosition(RectTransform& source, glm::vec2 pivot) {
  source.SetPivotInPlace(pivot);
}

void SetAnchoredPositionX(RectTransform& source, float x) {
  source.anchoredPosition({x, source.anchoredPosition().y});
}

void SetAnchoredPositionY(RectTransform& source, float y) {
  source.anchoredPosition({source.anchoredPosition().x, y});
}

void SetSizeDeltaX(RectTransform& source, float x) {
  source.sizeDelta({x, source.sizeDelta().y});
}

void SetSizeDeltaY(RectTransform& source, float y) {
  source.sizeDelta({source.sizeDelta().x, y});
}

Rect GetWorldSpaceRect(const RectTransform& transform) {
  const std::array<glm::vec3, 4> corners = transform.GetWorldCorners();
  return {corners[0].x, corners[0].y, corners[2].x - corners[1].x, corners[1].y - corners[0].y};
}

Rect GetWorldRect(const RectTransform& transform) {
  const Rect rect = GetWorldSpaceRect(transform);
  return {rect.x, -rect.yMax(), rect.width, rect.height};
}

Rect GetCanvasSpaceRect(const RectTransform& transform) {
  const float scale = ZAVUIManagerBase::instance()->uiRoot->localScale().x;
  const Rect rect = GetWorldRect(transform);
  return {rect.x / scale, rect.y / scale, rect.width / scale, rect.height / scale};
}

Rect GetScreenSpaceRect(const RectTransform& transform, const Camera& argUiCamera) {
  return Carried(GetWorldSpaceRect(transform),
                 [&argUiCamera](glm::vec3 point) { return argUiCamera.WorldToScreenPoint(point); });
}

Rect GetScreenSpaceRect(const RectTransform& transform) {
  const Rect screen = GetWorldRect(*ZAVUIManagerBase::instance()->uiRoot);
  const engine::Ref<Camera> camera = ZORGameManagerBase::instance()->gameCamera;
  const float x = static_cast<float>(camera->pixelWidth()) / screen.width;
  const float y = static_cast<float>(camera->pixelHeight()) / screen.height;
  const Rect rect = GetWorldRect(transform);
  return {rect.x * x, rect.y * y, rect.width * x, rect.height * y};
}

Rect GetScreenSpaceRect(const RectTransform& transform, const engine::Canvas& argCanvas, const Camera& argUiCamera) {
  const Rect canvas = GetWorldSpaceRect(*argCanvas.rectTransform());
  const float x = static_cast<float>(argUiCamera.pixelWidth()) / canvas.width;
  const float y = static_cast<float>(argUiCamera.pixelHeight()) / canvas.height;
  const Rect rect = GetWorldSpaceRect(transform);
  return {(rect.x - canvas.x) * x, (rect.y - canvas.y) * y, rect.width * x, rect.height * y};
}

Rect GetWorldSpaceRectRelativeToCamera(const RectTransform& transform, const Camera& argUiCamera,
                                       const Camera& argWorldCamera) {
  return Carried(GetScreenSpaceRect(transform, argUiCamera),
                 [&argWorldCamera](glm::vec3 point) { return argWorldCamera.ScreenToWorldPoint(point); });
}

glm::vec3 AlignToPoint(const RectTransform& transform, glm::vec3 worldPoint, PivotPreset pivot) {
  return worldPoint - WorldPivotPoint(transform, pivot);
}

glm::vec3 AlignToContainer(const RectTransform& transform, const RectTransform& targetTransform, PivotPreset myPivot,
                           PivotPreset targetPivot) {
  return AlignToPoint(transform, WorldPivotPoint(targetTransform, targetPivot), myPivot);
}

}  // namespace ZOR::RectTransformExtensions
