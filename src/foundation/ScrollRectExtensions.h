#pragma once

#include <glm/vec2.hpp>
#include <optional>

namespace engine {
class RectTransform;
class ScrollView;
}  // namespace engine

// Moves the content of scroll views at once, without an animation.
namespace ZOR::ScrollRectExtensions {

void ResetToTop(engine::ScrollView& argScrollRect);
void ResetToBottom(engine::ScrollView& argScrollRect);
void ResetToLeft(engine::ScrollView& argScrollRect);
void ResetToRight(engine::ScrollView& argScrollRect);
void ResetToBeginning(engine::ScrollView& argScrollRect);  // the upper left
void ResetToEnd(engine::ScrollView& argScrollRect);

// Center shows the item in the middle of the viewport.
enum class Aim { Item, Center };

// The position of the content that brings an item into view.
glm::vec2 GetAnchoredPositionToScrollToItem(const engine::ScrollView& argScrollRect,
                                            const engine::RectTransform& targetItem, glm::vec2 offset = glm::vec2(0.0f),
                                            Aim aim = Aim::Item);

struct AutoPosition {
  glm::vec2 offset{0.0f};
  Aim aim = Aim::Item;
  // If startingPosition is set, the content moves from there towards the item, by the fraction lerpFactor of the way.
  std::optional<glm::vec2> startingPosition;
  float lerpFactor = 1.0f;
};
// Moves the content so that an item is in view, though never past the content's ends. Returns the content's position.
glm::vec2 AutoPositionToItem(engine::ScrollView& argScrollRect, const engine::RectTransform& targetItem,
                             const AutoPosition& options = {});

// Whether the item overlaps the scroll view; touching is not enough.
bool isItemVisible(const engine::ScrollView& argScrollRect, const engine::RectTransform& targetItem);
// Whether the upper or lower left corner of the item is inside the scroll view.
bool IsItemVisibleAtVerticalCorners(const engine::ScrollView& argScrollRect, const engine::RectTransform& targetItem,
                                    bool atTopCorner);

}  // namespace ZOR::ScrollRectExtensions
