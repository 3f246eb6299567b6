#include "foundation/ScrollRectExtensions.h"

#include <algorithm>
#include <glm/common.hpp>
#include <limits>

#include "engine/core/Bounds.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "foundation/RectTransformExtensions.h"

namespace ZOR::ScrollRectExtensions {

using engine::RectTransform;
using engine::ScrollView;

namespace {

constexpr glm::vec2 kTopLeft{0.0f, 1.0f};
constexpr glm::vec2 kBottomRight{1.0f, 0.0f};

void MoveTo(ScrollView& view, glm::vec2 position) {
  if (view.normalizedPosition() != position) view.normalizedPosition(position);
}

enum class Place { Inside, Itself, Elsewhere };
Place PlaceOf(const ScrollView& view, const RectTransform& item) {
  if (&*view.transform() == &item) return Place::Itself;
  return item.IsChildOf(view.transform()) ? Place::Inside : Place::Elsewhere;
}

// Returns whether the item is inside the scroll view. If not, logs the mistake and sets `answer`, which the caller must
// then return.
bool CanBeSeen(const ScrollView& view, const RectTransform& item, bool& answer) {
  const Place place = PlaceOf(view, item);
  if (place == Place::Itself) {
    engine::LogWarning(engine::Format("Scroll rect checking visibility of itself!\nScroll Rect: {0}\nTarget Item:D {1}",
                                      view.name(), item.name()));
  } else if (place == Place::Elsewhere) {
    engine::LogError(engine::Format(
        "You can not check for visibility of an item ({0}) that is not a child of the scroll rect ({1}).", item.name(),
        view.name()));
  }
  answer = place == Place::Itself;
  return place == Place::Inside;
}

}  // namespace

void ResetToTop(ScrollView& argScrollRect) {
  if (argScrollRect.verticalNormalizedPosition() < 1.0f) argScrollRect.verticalNormalizedPosition(1.0f);
}

void ResetToBottom(ScrollView& argScrollRect) {
  if (argScrollRect.verticalNormalizedPosition() != 0.0f) argScrollRect.verticalNormalizedPosition(0.0f);
}

void ResetToLeft(ScrollView& argScrollRect) {
  if (argScrollRect.horizontalNormalizedPosition() != 0.0f) argScrollRect.horizontalNormalizedPosition(0.0f);
}

void ResetToRight(ScrollView& argScrollRect) {
  if (argScrollRect.horizontalNormalizedPosition() < 1.0f) argScrollRect.horizontalNormalizedPosition(1.0f);
}

void ResetToBeginning(ScrollView& argScrollRect) {
  MoveTo(argScrollRect, kTopLeft);
}

void ResetToEnd(ScrollView& argScrollRect) {
  MoveTo(argScrollRect, kBottomRight);
}

glm::vec2 GetAnchoredPositionToScrollToItem(const ScrollView& argScrollRect, const RectTransform& targetItem,
                                            glm::vec2 offset, Aim aim) {
  const Place place = PlaceOf(argScrollRect, targetItem);
  if (place == Place::Itself) {
    engine::LogError(
        engine::Format("You can not auto position the scroll rect to itself!\nScroll Rect: {0}\nTarget Item:D {1}",
                       argScrollRect.name(), targetItem.name()));
    return glm::vec2(0.0f);
  }
  if (place == Place::Elsewhere) {
    engine::LogError(engine::Format(
        "You can not auto position the scroll rect ({0}) to an item ({1}) that is not a child of the scroll rect.",
        argScrollRect.name(), targetItem.name()));
  }
  const engine::Ref<engine::Transform> view = argScrollRect.transform();
  const glm::vec2 content = view->InverseTransformPoint(argScrollRect.content()->position());
  const glm::vec2 target = view->InverseTransformPoint(targetItem.position() + glm::vec3(offset, 0.0f));
  const glm::vec2 size = aim == Aim::Center ? argScrollRect.viewport()->size() : targetItem.size();
  const glm::vec2 position = content - target - size * 0.5f;
  if (argScrollRect.horizontal() == argScrollRect.vertical()) return position;
  return argScrollRect.horizontal() ? glm::vec2(position.x, 0.0f) : glm::vec2(0.0f, position.y);
}

glm::vec2 AutoPositionToItem(ScrollView& argScrollRect, const RectTransform& targetItem, const AutoPosition& options) {
  const glm::vec2 position = GetAnchoredPositionToScrollToItem(argScrollRect, targetItem, options.offset, options.aim);
  const engine::Ref<RectTransform> content = argScrollRect.content();
  const glm::vec2 start = options.startingPosition.value_or(position);
  content->anchoredPosition(glm::mix(start, position, std::clamp(options.lerpFactor, 0.0f, 1.0f)));
  if (argScrollRect.movementType() != engine::MovementType::Unrestricted) {
    argScrollRect.normalizedPosition(glm::clamp(argScrollRect.normalizedPosition(), 0.0f, 1.0f));
  }
  engine::Canvas::ForceUpdateCanvases();
  return content->anchoredPosition();
}

bool isItemVisible(const ScrollView& argScrollRect, const RectTransform& targetItem) {
  bool answer = false;
  if (!CanBeSeen(argScrollRect, targetItem, answer)) return answer;
  return RectTransformExtensions::GetWorldSpaceRect(*argScrollRect.rectTransform())
      .Overlaps(RectTransformExtensions::GetWorldSpaceRect(targetItem));
}

bool IsItemVisibleAtVerticalCorners(const ScrollView& argScrollRect, const RectTransform& targetItem,
                                    bool atTopCorner) {
  bool answer = false;
  if (!CanBeSeen(argScrollRect, targetItem, answer)) return answer;
  const std::array<glm::vec3, 4> corners = argScrollRect.rectTransform()->GetWorldCorners();
  engine::Bounds view{corners[0], glm::vec3(0.0f)};
  for (const glm::vec3& corner : corners) view.Encapsulate(corner);
  return view.Contains(targetItem.GetWorldCorners()[atTopCorner ? 1 : 0]);
}

}  // namespace ZOR::ScrollRectExtensions
