#pragma once

#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/travel/ZORTravelSouvenirScrapbookElements.h"

namespace ZOR {

// The bars over the map of a journey to souvenirs, and the scrapbook that slides over the map. While the scrapbook
// shows, the buttons close it or do nothing.
class ZORTravelSouvenirEventsHubSagaMapScreenController final : public ZOREventsHubSagaMapScreenController {
 public:
  bool IsScrapbookShowing() const { return scrapbook->isShowing(); }
  // The last souvenir of the list flies in from its shop on the map.
  void AnimateScrapbookSlideIn(const ZORTravelSouvenirScrapbookElements::Souvenirs& souvenirs, glm::vec3 shop,
                               bool isJourneyCompleted, const engine::Callback<>& onCompleted,
                               engine::Callback<> onDismissed);
  // Answers whether the scrapbook was showing.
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
