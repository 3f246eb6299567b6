#include "events/royalgarden/ZORRoyalGardenResultsScreenElement.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

ENGINE_COMPONENT(ZORRoyalGardenResultsScreenElement)

void ZORRoyalGardenResultsScreenElement::LeaveForGarden(const std::string& entryPoint) {
  ZORGameLogic::instance()->OnEndGameFlowFinished();
  const auto garden = Available<ZORRoyalGardenEventsManager>();
  if (garden && garden->HasActiveEvent()) return garden->ShowRoyalGardenScreen(entryPoint);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsHub();
}

void ZORRoyalGardenResultsScreenElement::Init(ZORResultsController& results) {
  const auto event = ZORRoyalGardenEventsManager::instance()->activeEvent();
  const auto hub = Available<ZOREventsHubManager>();
  if (!event || !hub) return;
  wateringCanCounterLabel->text(std::to_string(event->unusedWateringCans()));
  eventTimeRemainingLabel->text(hub->GetTimeLeftString(*event, ZOREventsHubManager::TimeLeft::ForResults));
  buttonCtaLabel->text(ZORLocalization::Get(LocKey::ZOR::ROYAL_GARDEN_EVENT_WATER_THE_GARDEN));
  royalGardenButton->onClick +=
      results.WrapButtonCallbackWithUnlockDrain(engine::Callback<>([] { LeaveForGarden("ResultsScreen"); }));
  hub->RefreshPlayfieldButtonBadge();
}

void ZORRoyalGardenResultsScreenElement::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("wateringCanCounterLabel", wateringCanCounterLabel);
  fields.Needs("eventTimeRemainingLabel", eventTimeRemainingLabel);
  fields.Needs("buttonCtaLabel", buttonCtaLabel);
  fields.Needs("royalGardenButton", royalGardenButton);
}

}  // namespace ZOR
