#include "events/core/ZOREventsPlayfieldButtonController.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventIconWidget.h"
#include "events/core/ZOREventInstance.h"
#include "events/core/ZOREventsHubManager.h"

namespace ZOR {

using Controller = ZOREventsPlayfieldButtonController;
using Elements = ZOREventsPlayfieldButtonElements;

ENGINE_COMPONENT(ZOREventsPlayfieldButtonController)
ENGINE_COMPONENT(ZOREventsPlayfieldButtonElements)

void Elements::Fields(engine::FieldVisitor& fields) {
  ZORPlayfieldButtonElements::Fields(fields);
  fields.Needs("iconWidget", iconWidget);
  fields.Needs("badge", badge);
  fields.Needs("badgeText", badgeText);
}

void Controller::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORPlayfieldButtonController::Init(currentLayout, supportedLayouts);
  ForEachLayout([](Elements& layout) { layout.iconWidget->SetYearTextVisible(false); });
}

void Controller::SetEvent(const Event& event) {
  eventToShow = event;
  timeLeft = TimeLeft(TimeLeft::Style::ForButton);
  UpdateTimerText();
  SetButtonVisible(true);
}

bool Controller::IsButtonVisibleForCurrentLayout() const {
  return isVisible && currentlyDisplayedElement()->buttonRoot->object()->isActiveInTree();
}

void Controller::DoUpdate(ZORTimeVals argTimeVals) {
  ZORPlayfieldButtonController::DoUpdate(argTimeVals);
  if (isVisible) UpdateTimerText();
}

void Controller::UpdateTimerText() {
  if (eventToShow && timeLeft.Update(*eventToShow)) StateChanged();
}

void Controller::ShowState(Elements& layout) {
  ZORPlayfieldButtonController::ShowState(layout);
  if (!eventToShow || !isVisible) return;  // its picture takes a while
  layout.iconWidget->SetIcon(eventToShow->GetPlayfieldButtonIcon());
  layout.iconWidget->SetTimerText(timeLeft.text());
  layout.iconWidget->SetTimerTextVisible(!eventToShow->IsEventExpired());
  const int32_t number = eventToShow->GetPlayfieldButtonBadgeNumber();
  layout.badge->SetActive(number > 0);
  layout.badgeText->text(std::to_string(number));
}

}  // namespace ZOR
