#include "events/core/ZOREventHubBadgeWidget.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "events/core/ZOREventDefinition.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventHubBadgeWidget)

void ZOREventHubBadgeWidget::Fields(engine::FieldVisitor& fields) {
  ZOREventIconWidget::Fields(fields);
  fields("badgeBorderImage", badgeBorderImage);
  fields("edge", edge);
  fields.Needs("badgeCanvasGroup", badgeCanvasGroup);
  fields.Needs("newlyEarnedIndicator", newlyEarnedIndicator);
  fields("gleamEffect", gleamEffect);
}

void ZOREventHubBadgeWidget::SetEvent(const ZOREventBadgeLook& look) {
  SetIcon(look.badge);
  icon()->color(look.badgeColor);
  icon()->transform()->localScale(glm::vec3(look.badgeScale));
  SetYearTextVisible(!look.year.empty());
  SetYearText(look.year);
  for (const auto& outline : {edge, gleamEffect}) {
    if (outline) outline->sprite(look.border ? look.border : look.badge);
  }
  if (!badgeBorderImage) return;
  badgeBorderImage->enabled(look.border != nullptr);
  badgeBorderImage->sprite(look.border);
  badgeBorderImage->color(look.borderColor);
  badgeBorderImage->transform()->localScale(glm::vec3(look.borderScale));
}

void ZOREventHubBadgeWidget::SetAlpha(float alpha) {
  badgeCanvasGroup->alpha(alpha);
}

void ZOREventHubBadgeWidget::ToggleGleamEffect(bool show) {
  if (gleamEffect) gleamEffect->object()->SetActive(show);
}

void ZOREventHubBadgeWidget::SetNewlyEarned(bool isNew) {
  newlyEarnedIndicator->SetActive(isNew);
}

}  // namespace ZOR
