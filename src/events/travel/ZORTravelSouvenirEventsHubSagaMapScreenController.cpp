#include "events/travel/ZORTravelSouvenirEventsHubSagaMapScreenController.h"

#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

using Base = ZOREventsHubSagaMapScreenController;

ENGINE_COMPONENT(ZORTravelSouvenirEventsHubSagaMapScreenController)

void ZORTravelSouvenirEventsHubSagaMapScreenController::AnimateScrapbookSlideIn(
    const ZORTravelSouvenirScrapbookElements::Souvenirs& souvenirs, glm::vec3 shop, bool isJourneyCompleted,
    const engine::Callback<>& onCompleted, engine::Callback<> onDismissed) {
  onScrapbookDismissed = std::move(onDismissed);
  const glm::vec2 view(sagaMapWorldSpaceController()->sagaMapCamera()->WorldToViewportPoint(shop));
  const auto canvas = ZAVUIManagerBase::instance()->uiRoot;
  const glm::vec3 place = canvas->TransformPoint(glm::vec3((view - 0.5f) * ZAVUIManagerBase::GetCanvasSize(), 0.0f));
  scrapbook->AnimateScrapbookIn(souvenirs, place, isJourneyCompleted, onCompleted);
}

bool ZORTravelSouvenirEventsHubSagaMapScreenController::DismissScrapbook() {
  if (!IsScrapbookShowing()) return false;
  ZAVUIManagerBase::instance()->DisableInput();
  SetPlayButtonEnabled(false, false, false);
  scrapbook->AnimateScrapbookToBadgeButton(currentlyDisplayedElement()->rewardsButton->rectTransform(),
                                           onScrapbookDismissed);
  return true;
}

void ZORTravelSouvenirEventsHubSagaMapScreenController::ShowState(ZOREventsHubSagaMapScreenElements& layout) {
  Base::ShowState(layout);
  scrapbook->SetRoom(layout.GetFooterHeight(), layout.GetHeaderHeight());
}

void ZORTravelSouvenirEventsHubSagaMapScreenController::ShowSettings() {
  if (!IsScrapbookShowing()) Base::ShowSettings();
}

void ZORTravelSouvenirEventsHubSagaMapScreenController::ShowRewardsScreen() {
  if (!DismissScrapbook()) Base::ShowRewardsScreen();
}

void ZORTravelSouvenirEventsHubSagaMapScreenController::ShowGoals() {
  if (!IsScrapbookShowing()) Base::ShowGoals();
}

void ZORTravelSouvenirEventsHubSagaMapScreenController::Fields(engine::FieldVisitor& fields) {
  Base::Fields(fields);
  fields.Needs("scrapbook", scrapbook);
}

}  // namespace ZOR
