#include "events/weekly/ZOREventBadgeWidget.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "events/core/ZOREventInstance.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventBadgeWidget)

void ZOREventBadgeWidget::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("image", image);
  fields("backgroundImage", backgroundImage);
  fields("headerImage", headerImage);
  fields("footerImage", footerImage);
  fields("eventNameText", eventNameText);
}

void ZOREventBadgeWidget::SetEvent(std::shared_ptr<engine::Texture> texture) {
  image->texture(std::move(texture));
  const auto hub = Available<ZOREventsHubManager>();
  const auto event = hub ? hub->GetEventToShowOnPlayfieldButton() : nullptr;
  if (!event) return;
  const ZOREventHubWidgetThemeDefinition theme = event->eventDefinition()->GetEventHubTheme();
  if (backgroundImage) backgroundImage->color(theme.backgroundColor);
  if (headerImage) headerImage->color(theme.headerColor);
  if (footerImage) footerImage->color(theme.footerColor);
  eventName = event->eventDefinition()->GetEventName().Get();
  if (eventNameText) eventNameText->text(eventName);
}

float ZOREventBadgeWidget::GetImageWidth() const {
  return image->rectTransform()->size().x;
}

// The label with the name stands beside the widget, so the label must be shown and cleared together with the widget.
void ZOREventBadgeWidget::OnEnable() {
  engine::Component::OnEnable();
  if (eventNameText) eventNameText->text(eventName);
}

void ZOREventBadgeWidget::OnDisable() {
  engine::Component::OnDisable();
  if (eventNameText) eventNameText->text("");
}

}  // namespace ZOR
