#pragma once

#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/travel/ZORTravelSouvenirScrapbookElements.h"

namespace ZOR {

// The screen over the map of a journey with souvenirs. A scrapbook can slide over the map. While the scrapbook is open,
// the buttons close it or do nothing.
class ZORTravelSouvenirEventsHubSagaMapScreenController final : public ZOREventsHubSagaMapScreenController {
 public:
  bool IsScrapbookShowing() const { return scrapbook->isShowing(); }
  // Opens the scrapbook. The last souvenir in the list flies into the scrapbook from its shop on the map.
  void AnimateScrapbookSlideIn(const ZORTravelSouvenirScrapbookElements::Souvenirs& souvenirs, glm::vec3 shop,
                               bool isJourneyCompleted, const engine::Callback<>& onCompleted,
                               engine::Callback<> onDismissed);
  // Closes the scrapbook. Returns false when the scrapbook wasn't open.
  bool DismissScrapbook();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ShowSettings() override;
  void ShowRewardsScreen() override;
  void ShowGoals() override;
  void FinishCelebration() override { scrapbook->CancelAnimations(); }
  void ShowState(ZOREventsHubSagaMapScreenElements& layout) override;

 private:
  engine::Ref<ZORTravelSouvenirScrapbookElements> scrapbook;
  engine::Callback<> onScrapbookDismissed;
};

}  // namespace ZOR
