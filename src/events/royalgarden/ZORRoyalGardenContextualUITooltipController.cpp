#include "events/royalgarden/ZORRoyalGardenContextualUITooltipController.h"

#include <cmath>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Label.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

using Direction = ZORTooltipDirection;

constexpr float UPPER_LINE = 0.66f;   // as a share of the canvas's height, from below
constexpr float MIDDLE_RANGE = 0.1f;  // as a share of the canvas's width, to either side of the middle
constexpr float TAIL_INSET = 0.12f;   // how far the tail is from the bubble's edge, as a share of the bubble's width

}  // namespace

ENGINE_COMPONENT(ZORRoyalGardenContextualUITooltipElements)
ENGINE_COMPONENT(ZORRoyalGardenContextualUITooltipController)

void ZORRoyalGardenContextualUITooltipElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("tipRectTransform", tipRectTransform);
  fields.Needs("tail", tail);
  fields.Needs("bubble", bubble);
  fields.Needs("text", text);
}

Direction ZORRoyalGardenContextualUITooltipController::ChooseDirection(glm::vec2 place, glm::vec2 canvas) {
  using enum ZORTooltipDirection;
  const bool isDown = place.y > (UPPER_LINE - 0.5f) * canvas.y;
  if (std::abs(place.x) <= MIDDLE_RANGE * canvas.x) return isDown ? DownMiddle : UpMiddle;
  if (place.x > 0.0f) return isDown ? DownAndLeft : UpAndLeft;
  return isDown ? DownAndRight : UpAndRight;
}

void ZORRoyalGardenContextualUITooltipController::SetPosition(glm::vec2 argPlace, glm::vec2 argCanvas,
                                                              Direction argDirection) {
  direction = argDirection == Direction::Dynamic ? ChooseDirection(argPlace, argCanvas) : argDirection;
  Set(place, argPlace);
}

void ZORRoyalGardenContextualUITooltipController::ShowState(ZORRoyalGardenContextualUITooltipElements& layout) {
  using enum ZORTooltipDirection;
  const bool isDown = direction == DownAndLeft || direction == DownAndRight || direction == DownMiddle;
  const bool isLeft = direction == DownAndLeft || direction == UpAndLeft;
  const bool isRight = direction == DownAndRight || direction == UpAndRight;
  layout.text->text(text);
  layout.tipRectTransform->anchoredPosition(place);
  layout.tail->localScale({1.0f, isDown ? 1.0f : -1.0f, 1.0f});
  layout.bubble->pivot({isLeft ? 1.0f - TAIL_INSET : isRight ? TAIL_INSET : 0.5f, isDown ? 1.0f : 0.0f});
  const float height = layout.tail->size().y;
  layout.bubble->anchoredPosition({0.0f, isDown ? -height : height});
}

bool ZORRoyalGardenContextualUITooltipController::IsOver(glm::vec2 screenPoint) const {
  const auto layout = currentlyDisplayedElement();
  return layout && ZAVUIManagerBase::instance()->IsPointInRectTransform(screenPoint, layout->bubble);
}

// Closes the bubble without an animation, since the garden gets no touches while a view slides out.
void ZORRoyalGardenContextualUITooltipController::Leave() {
  ZAVUIManagerBase::instance()->DismissViewImmediately(this);
}

// Closes the bubble, since the thing at which it points has moved.
void ZORRoyalGardenContextualUITooltipController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  Leave();
}

}  // namespace ZOR
