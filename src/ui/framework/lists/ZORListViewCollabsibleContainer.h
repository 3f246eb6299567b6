#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class LayoutElement;
}  // namespace engine

namespace ZOR {

class ZORListViewElements;

// Holds the rows of a section and folds them away.
class ZORListViewCollabsibleContainer : public engine::Component {
 public:
  static constexpr float COLLAPSE_TWEEN_DURATION = 0.3f;
  // Rotations of the arrow in the section's title, in degrees.
  static constexpr glm::vec3 ARROW_EXPANDED{0.0f, 0.0f, 0.0f};
  static constexpr glm::vec3 ARROW_COLLAPSED{0.0f, 0.0f, 180.0f};

  void Init(engine::Ref<engine::RectTransform> headerArrow, engine::Ref<ZORListViewElements> list);

  bool isTweenInProgress() const { return _isTweenInProgress; }
  void Collapse(bool instant);
  void Expand(bool instant);

 private:
  enum class State : uint8_t { Expanded, Collapsed };

  float GetContainerHeight() const;
  void Show(State state);
  void MoveTo(State state);
  // Chooses which edge of the list's content stays in place when the content's height changes: 1 for the upper edge, 0
  // for the lower edge.
  void SetContentPivot(float y);
  float FindFixedEdge() const;

  engine::Ref<engine::LayoutElement> layoutElement;  // sets the height while the section moves or is folded
  engine::Ref<engine::CanvasGroup> canvasGroup;
  engine::Ref<engine::RectTransform> arrow;
  engine::Ref<ZORListViewElements> listView;
  bool _isTweenInProgress = false;
};

}  // namespace ZOR
