#include "events/royalgarden/ZORRoyalGardenResultsScreenElement.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

// Opens the garden from the results screen, or the list of all events if the garden event is over.
void LeaveForGarden() {
  const auto ui = ZAVUIManager::instance();
  ui->DismissResultsUI();
  ui->SetUIForAfterGame();
  const auto garden = Available<ZORRoyalGardenEventsManager>();
  if (garden && garden->HasActiveEvent()) return garden->ShowRoyalGardenScreen("ResultsScreen");
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsHub();
}

}  // namespace

ENGINE_COMPONENT(ZORRoyalGardenResultsScreenElement)

void ZORRoyalGardenResultsScreenElement::Init(ZORResultsController& results) {
  const auto event = ZORRoyalGardenEventsManager::instance()->activeEvent();
  const auto hub = Available<ZOREventsHubManager>();
  if (!event || !hub) return;
  wateringCanCounterLabel->text(std::to_string(event->unusedWateringCans()));
  eventTimeRemainingLabel->text(hub->GetTimeLeftString(*event, ZOREventsHubManager::TimeLeft::ForResults));
  buttonCtaLabel->text(ZORLocalization::Get(LocKey::ZOR::ROYAL_GARDEN_EVENT_WATER_THE_GARDEN));
  royalGardenButton->onClick += results.WrapButtonCallbackWithUnlockDrain(engine::Callback<>(LeaveForGarden));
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
