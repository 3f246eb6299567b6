#include "events/core/ZOREventIconWidget.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventIconWidget)

void ZOREventIconWidget::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("icon", _icon);
  fields("yearLabel", yearLabel);
  fields("timerLabel", timerLabel);
  fields("timerContainer", timerContainer);
}

void ZOREventIconWidget::SetIcon(std::shared_ptr<engine::Sprite> sprite) {
  _icon->enabled(sprite != nullptr);  // an image without a sprite shows as a white square
  _icon->sprite(std::move(sprite));
}

void ZOREventIconWidget::SetYearText(const std::string& text) {
  if (yearLabel) yearLabel->text(text);
}

void ZOREventIconWidget::SetYearTextVisible(bool isVisible) {
  if (yearLabel) yearLabel->object()->SetActive(isVisible);
}

void ZOREventIconWidget::SetTimerText(const std::string& text) {
  if (timerLabel) timerLabel->text(text);
}

void ZOREventIconWidget::SetTimerTextVisible(bool isVisible) {
  if (timerContainer) timerContainer->SetActive(isVisible);
}

}  // namespace ZOR
