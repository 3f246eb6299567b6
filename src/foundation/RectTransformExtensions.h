#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"

namespace engine {
class Camera;
class Canvas;
class RectTransform;
}  // namespace engine

namespace ZOR {

enum class AnchorPreset : int32_t {
  TopLeft = 0,
  TopCenter = 1,
  TopRight = 2,
  MiddleLeft = 3,
  MiddleCenter = 4,
  MiddleRight = 5,
  BottomLeft = 6,
  BottomCenter = 7,
  BottomRight = 8,
  BottomStretch = 9,  // SetAnchor ignores this preset
  VerticalStretchLeft = 10,
  VerticalStretchRight = 11,
  VerticalStretchCenter = 12,
  HorizontalStretchTop = 13,
  HorizontalStretchMiddle = 14,
  HorizontalStretchBottom = 15,
  StretchAll = 16,
};
enum class PivotPreset : int32_t {
  TopLeft = 0,
  TopCenter = 1,
  TopRight = 2,
  MiddleLeft = 3,
  MiddleCenter = 4,
  MiddleRight = 5,
  BottomLeft = 6,
  BottomCenter = 7,
  BottomRight = 8,
};
constexpr auto NamesOf(PivotPreset) {
  using P = PivotPreset;
  return engine::Names<P>({{"TopLeft", P::TopLeft},
                           {"TopCenter", P::TopCenter},
                           {"TopRight", P::TopRight},
                           {"MiddleLeft", P::MiddleLeft},
                           {"MiddleCenter", P::MiddleCenter},
                           {"MiddleRight", P::MiddleRight},
                           {"BottomLeft", P::BottomLeft},
                           {"BottomCenter", P::BottomCenter},
                           {"BottomRight", P::BottomRight}});
}

// Places rectangles of the user interface, and finds them in the world, on the canvas and on the screen.
namespace RectTransformExtensions {

void SetAnchor(engine::RectTransform& source, AnchorPreset align);
void SetPivot(engine::RectTransform& source, PivotPreset preset);
void SetPivotAndKeepPosition(engine::RectTransform& source, glm::vec2 pivot);
void SetAnchoredPositionX(engine::RectTransform& source, float x);
void SetAnchoredPositionY(engine::RectTransform& source, float y);
void SetSizeDeltaX(engine::RectTransform& source, float x);
void SetSizeDeltaY(engine::RectTransform& source, float y);

// In world units, y up; x and y are the lower left corner.
engine::Rect GetWorldSpaceRect(const engine::RectTransform& transform);
// In world units, y down; x and y are the upper left corner.
engine::Rect GetWorldRect(const engine::RectTransform& transform);
// In canvas units, y down; x and y are the upper left corner.
engine::Rect GetCanvasSpaceRect(const engine::RectTransform& transform);

// In pixels from the lower left of the screen, as argUiCamera shows the rectangle.
engine::Rect GetScreenSpaceRect(const engine::RectTransform& transform, const engine::Camera& argUiCamera);
// In pixels from the upper left of the game camera's view, y down.
engine::Rect GetScreenSpaceRect(const engine::RectTransform& transform);
// In pixels from the lower left of the camera's view, which argCanvas must fill.
engine::Rect GetScreenSpaceRect(const engine::RectTransform& transform, const engine::Canvas& argCanvas,
                                const engine::Camera& argUiCamera);
// Finds where argUiCamera shows the rectangle on the screen, and returns the area of the world that argWorldCamera
// shows at the same place.
engine::Rect GetWorldSpaceRectRelativeToCamera(const engine::RectTransform& transform,
                                               const engine::Camera& argUiCamera, const engine::Camera& argWorldCamera);

// How far a rectangle has to move so that its pivot point lies on a point of the world, or on the pivot point of
// another rectangle.
glm::vec3 AlignToPoint(const engine::RectTransform& transform, glm::vec3 worldPoint, PivotPreset pivot);
glm::vec3 AlignToContainer(const engine::RectTransform& transform, const engine::RectTransform& targetTransform,
                           PivotPreset myPivot, PivotPreset targetPivot);

}  // namespace RectTransformExtensions
}  // namespace ZOR
