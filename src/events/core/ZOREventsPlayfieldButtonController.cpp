#include "events/core/ZOREventsPlayfieldButtonController.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventIconWidget.h"
#include "events/core/ZOREventInstance.h"
#include "events/core/ZOREventsHubManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventsPlayfieldButtonController)
ENGINE_COMPONENT(ZOREventsPlayfieldButtonElements)

void ZOREventsPlayfieldButtonElements::Fields(engine::FieldVisitor& fields) {
  ZORPlayfieldButtonElements::Fields(fields);
  fields.Needs("iconWidget", iconWidget);
  fields.Needs("badge", badge);
  fields.Needs("badgeText", badgeText);
}

// Keeps the layouts of both phones and tablets, since a phone that unfolds becomes a tablet while the button exists.
void ZOREventsPlayfieldButtonController::Init(const ZORLayout& currentLayout, const ZORLayout&) {
  ZORPlayfieldButtonController::Init(currentLayout, ZORLayout());
  ForEachLayout([](ZOREventsPlayfieldButtonElements& layout) { layout.iconWidget->SetYearTextVisible(false); });
}

void ZOREventsPlayfieldButtonController::SetEvent(const Event& event) {
  eventToShow = event;
  timeLeft = TimeLeft(TimeLeft::Style::ForButton);
  UpdateTimerText();
  SetButtonVisible(true);
}

bool ZOREventsPlayfieldButtonController::IsButtonVisibleForCurrentLayout() const {
  return isVisible && currentlyDisplayedElement()->buttonRoot->object()->isActiveInTree();
}

void ZOREventsPlayfieldButtonController::DoUpdate(ZORTimeVals argTimeVals) {
  ZORPlayfieldButtonController::DoUpdate(argTimeVals);
  if (isVisible) UpdateTimerText();
}

void ZOREventsPlayfieldButtonController::UpdateTimerText() {
  if (eventToShow && timeLeft.Update(*eventToShow)) StateChanged();
}

void ZOREventsPlayfieldButtonController::ShowState(ZOREventsPlayfieldButtonElements& layout) {
  ZORPlayfieldButtonController::ShowState(layout);
  if (!eventToShow || !isVisible) return;  // a hidden button loads no picture
  layout.iconWidget->SetIcon(eventToShow->GetPlayfieldButtonIcon());
  layout.iconWidget->SetTimerText(timeLeft.text());
  layout.iconWidget->SetTimerTextVisible(!eventToShow->IsEventExpired());
  const int32_t number = eventToShow->GetPlayfieldButtonBadgeNumber();
  layout.badge->SetActive(number > 0);
  layout.badgeText->text(std::to_string(number));
}

}  // namespace ZOR
