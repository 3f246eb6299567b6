#pragma once

#include <glm/vec2.hpp>
#include <optional>

namespace engine {
class RectTransform;
class ScrollView;
}  // namespace engine

// Jumps of scroll views, and the way to an item in them. They animate nothing.
namespace ZOR::ScrollRectExtensions {

void ResetToTop(engine::ScrollView& argScrollRect);
void ResetToBottom(engine::ScrollView& argScrollRect);
void ResetToLeft(engine::ScrollView& argScrollRect);
void ResetToRight(engine::ScrollView& argScrollRect);
void ResetToBeginning(engine::ScrollView& argScrollRect);  // the upper left
void ResetToEnd(engine::ScrollView& argScrollRect);

// What comes to the middle of the view: the item itself, or the place that shows it in the middle of the viewport.
enum class Aim { Item, Center };

// Where the content has to be for an item to be in view.
glm::vec2 GetAnchoredPositionToScrollToItem(const engine::ScrollView& argScrollRect,
                                            const engine::RectTransform& targetItem, glm::vec2 offset = glm::vec2(0.0f),
                                            Aim aim = Aim::Item);

struct AutoPosition {
  glm::vec2 offset{0.0f};
  Aim aim = Aim::Item;
  // Goes only lerpFactor of the way from here. Without a start it goes the whole way.
  std::optional<glm::vec2> startingPosition;
  float lerpFactor = 1.0f;
};
// Puts the content there, though never past its ends, and answers where it is.
glm::vec2 AutoPositionToItem(engine::ScrollView& argScrollRect, const engine::RectTransform& targetItem,
                             const AutoPosition& options = {});

// Whether its rectangle and that of the scroll view overlap; touching is not enough.
bool isItemVisible(const engine::ScrollView& argScrollRect, const engine::RectTransform& targetItem);
// Whether its upper or lower left corner is in the scroll view's rectangle.
bool IsItemVisibleAtVerticalCorners(const engine::ScrollView& argScrollRect, const engine::RectTransform& targetItem,
                                    bool atTopCorner);

}  // namespace ZOR::ScrollRectExtensions
