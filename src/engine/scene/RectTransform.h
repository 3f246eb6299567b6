#pragma once

#include <array>
#include <glm/vec2.hpp>

#include "engine/core/Geometry.h"
#include "engine/scene/Transform.h"

namespace engine {

enum class Axis : int32_t { Horizontal = 0, Vertical = 1 };
enum class Edge : int32_t { Left = 0, Right = 1, Top = 2, Bottom = 3 };

// A rectangle that is placed in its parent's rectangle. Anchors are fractions of the parent: the size is fixed on an
// axis where both anchors are equal, and stretches with the parent where they differ. All values are always up to date.
//
// In files: anchors="stretch" (also "top", "bottom left", "center", "stretch top", …, or four numbers: min x, min y,
// max x, max y; a named place sets the pivot to match), size="w h", position="x y", margins="left bottom right top".
class RectTransform : public Transform {
 public:
  glm::vec2 anchorMin() const { return _anchorMin; }
  void anchorMin(glm::vec2 anchor);
  glm::vec2 anchorMax() const { return _anchorMax; }
  void anchorMax(glm::vec2 anchor);
  glm::vec2 pivot() const { return _pivot; }
  void pivot(glm::vec2 pivot);
  // Moves the pivot within the rectangle. The rectangle itself stays where it is.
  void SetPivotInPlace(glm::vec2 pivot);

  // How far the pivot is from the place that the anchors give it.
  glm::vec2 anchoredPosition() const { return _anchoredPosition; }
  void anchoredPosition(glm::vec2 position);
  // How much larger the rectangle is than the area between its anchors. On an axis that doesn't stretch this is the
  // size.
  glm::vec2 sizeDelta() const { return _sizeDelta; }
  void sizeDelta(glm::vec2 size);
  // The distance of the lower left corner from the lower left anchor, and of the upper right corner from the upper
  // right one.
  glm::vec2 offsetMin() const { return _anchoredPosition - _sizeDelta * _pivot; }
  void offsetMin(glm::vec2 offset);
  glm::vec2 offsetMax() const { return _anchoredPosition + _sizeDelta * (glm::vec2(1.0f) - _pivot); }
  void offsetMax(glm::vec2 offset);

  // The rectangle in its own space, with the pivot at 0,0.
  Rect rect() const { return _rect; }
  glm::vec2 size() const { return _rect.size(); }
  // Gives the rectangle this size, whatever its anchors are.
  void SetSize(Axis axis, float size);
  void SetSize(glm::vec2 size);
  void SetInsetFromEdge(Edge edge, float inset, float size);

  // Bottom left, top left, top right, bottom right.
  std::array<glm::vec3, 4> GetWorldCorners() const;
  std::array<glm::vec3, 4> GetLocalCorners() const;

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  glm::vec3 PlacementInParent() const override;
  void StorePlacement(glm::vec3 localPosition) override;
  void OnParentRectChanged() override;

 private:
  friend class FileReader;

  Rect ParentRect() const;
  glm::vec2 AnchorPoint() const;  // the pivot's place in the parent when the anchored position is 0
  void Update();                  // works out size and placement after any change, and tells children and components

  glm::vec2 _anchorMin{0.5f};
  glm::vec2 _anchorMax{0.5f};
  glm::vec2 _pivot{0.5f};
  glm::vec2 _anchoredPosition{0.0f};
  glm::vec2 _sizeDelta{100.0f};
  Rect _rect{-50.0f, -50.0f, 100.0f, 100.0f};
};

}  // namespace engine
