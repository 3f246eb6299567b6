#include "events/minigames/ZORMiniGameMemoryUIController.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "foundation/RectTransformExtensions.h"
#include "ui/framework/widgets/ZORLongPressButton.h"

namespace ZOR {
ENGINE_COMPONENT(ZORMiniGameMemoryUIElements)
ENGINE_COMPONENT(ZORMiniGameMemoryUIController)

void ZORMiniGameMemoryUIElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("closeButton", closeButton);
  fields.Needs("bodyContainerTransform", bodyContainerTransform);
  fields.Needs("pointsCell", pointsCell);
  fields.Needs("pointsContent", pointsContent);
  fields.Needs("memoryPointBrainImage", memoryPointBrainImage);
  fields.Needs("memoryPointBrainText", memoryPointBrainText);
}

void ZORMiniGameMemoryUIController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORMiniGameMemoryUIElements::closeButton, {this, &ZORMiniGameMemoryUIController::Leave});
  ForEachLayout([this](ZORMiniGameMemoryUIElements& layout) {
    if (auto* button = dynamic_cast<ZORLongPressButton*>(layout.closeButton.get()))
      button->onLongPress += {this, [this] { onCloseButtonLongPress(); }};
  });
}

void ZORMiniGameMemoryUIController::ShowState(ZORMiniGameMemoryUIElements& layout) {
  layout.memoryPointBrainImage->sprite(pointSprite);
  layout.memoryPointBrainImage->enabled(pointSprite != nullptr);
  layout.memoryPointBrainText->text(pendingPoints > 0 ? engine::Format("+{0}", pendingPoints) : "");
}

// --- Places on the screen ---

void ZORMiniGameMemoryUIController::SettleLayout() {
  const auto layout = currentlyDisplayedElement();
  engine::Layout::ForceRebuild(layout->object()->rectTransform());
  restingPlace = layout->GetPresentationTarget()->position();
  lastOffset = glm::vec2(0.0f);
  onMoved();
}

engine::Rect ZORMiniGameMemoryUIController::GetBodyRect() const {
  return RectTransformExtensions::GetWorldSpaceRect(*currentlyDisplayedElement()->bodyContainerTransform);
}

glm::vec2 ZORMiniGameMemoryUIController::GetOffset() const {
  return glm::vec2(currentlyDisplayedElement()->GetPresentationTarget()->position()) - restingPlace;
}

void ZORMiniGameMemoryUIController::SetPointsCellSize(glm::vec2 size) {
  const auto layout = currentlyDisplayedElement();
  const engine::Rect drawn = layout->pointsContent->rect();
  const glm::vec2 scale(layout->transform()->lossyScale());
  layout->pointsCell->sizeDelta(size / scale);
  const glm::vec2 fit = size / scale / drawn.size();
  layout->pointsContent->localScale(glm::vec3(glm::vec2(std::min(fit.x, fit.y)), 1.0f));
}

engine::Ref<engine::Image> ZORMiniGameMemoryUIController::GetMemoryPointBrainImage() const {
  return pointSprite ? currentlyDisplayedElement()->memoryPointBrainImage : nullptr;
}

// --- Opening and closing ---

void ZORMiniGameMemoryUIController::ViewWillBeShown() {
  SettleLayout();
}

void ZORMiniGameMemoryUIController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  SettleLayout();
}

void ZORMiniGameMemoryUIController::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMultiLayoutScreen::DoUpdate(argTimeVals);
  const glm::vec2 offset = GetOffset();
  if (std::exchange(lastOffset, offset) != offset) onMoved();
}

void ZORMiniGameMemoryUIController::ViewWasDismissed() {
  std::exchange(onDismissed, nullptr)();
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
