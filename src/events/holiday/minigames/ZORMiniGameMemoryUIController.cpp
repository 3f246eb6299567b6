#include "events/holiday/minigames/ZORMiniGameMemoryUIController.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "foundation/RectTransformExtensions.h"

namespace ZOR {
namespace {

using Controller = ZORMiniGameMemoryUIController;
using Elements = ZORMiniGameMemoryUIElements;

}  // namespace

ENGINE_COMPONENT(ZORMiniGameMemoryUIElements)
ENGINE_COMPONENT(ZORMiniGameMemoryUIController)

void Elements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("closeButton", closeButton);
  fields.Needs("bodyContainerTransform", bodyContainerTransform);
  fields.Needs("pointsCell", pointsCell);
  fields.Needs("pointsContent", pointsContent);
  fields.Needs("memoryPointBrainImage", memoryPointBrainImage);
  fields.Needs("memoryPointBrainText", memoryPointBrainText);
}

void Controller::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Elements::closeButton, {this, &Controller::Leave});
}

void Controller::ShowState(Elements& layout) {
  layout.memoryPointBrainImage->sprite(pointSprite);
  layout.memoryPointBrainImage->enabled(pointSprite != nullptr);
  layout.memoryPointBrainText->text(pendingPoints > 0 ? engine::Format("+{0}", pendingPoints) : "");
}

// --- Where it is ---

void Controller::SettleLayout() {
  const auto layout = currentlyDisplayedElement();
  engine::Layout::ForceRebuild(layout->object()->rectTransform());
  restingPlace = layout->GetPresentationTarget()->position();
  lastOffset = glm::vec2(0.0f);
  onMoved();
}

engine::Rect Controller::GetBodyRect() const {
  return RectTransformExtensions::GetWorldSpaceRect(*currentlyDisplayedElement()->bodyContainerTransform);
}

glm::vec2 Controller::GetOffset() const {
  return glm::vec2(currentlyDisplayedElement()->GetPresentationTarget()->position()) - restingPlace;
}

void Controller::SetPointsCellSize(glm::vec2 size) {
  const auto layout = currentlyDisplayedElement();
  const engine::Rect drawn = layout->pointsContent->rect();
  const glm::vec2 scale(layout->transform()->lossyScale());
  layout->pointsCell->sizeDelta(size / scale);
  const glm::vec2 fit = size / scale / drawn.size();
  layout->pointsContent->localScale(glm::vec3(glm::vec2(std::min(fit.x, fit.y)), 1.0f));
}

engine::Ref<engine::Image> Controller::GetMemoryPointBrainImage() const {
  return pointSprite ? currentlyDisplayedElement()->memoryPointBrainImage : nullptr;
}

// --- Its course ---

void Controller::ViewWillBeShown() {
  SettleLayout();
}

void Controller::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  SettleLayout();
}

void Controller::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMultiLayoutScreen::DoUpdate(argTimeVals);
  const glm::vec2 offset = GetOffset();
  if (std::exchange(lastOffset, offset) != offset) onMoved();
}

void Controller::ViewWasDismissed() {
  std::exchange(onDismissed, nullptr)();
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
