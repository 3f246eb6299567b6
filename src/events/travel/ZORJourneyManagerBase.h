#pragma once

#include "events/sagamap/ZORSagaMapEventManagerBase.h"

namespace ZOR {

// Both journeys: what their deals ask for lies in a file, and their maps lead through the land of a place.
class ZORJourneyManagerBase : public ZORSagaMapEventManagerBase {
 public:
  ZORTypedEventParameters GetTravelEventsRVTreasureData() const { return GetRVTreasureData(); }
  bool ShouldAutoCompleteForCurrDealObjective() const override { return true; }  // a journey asks for the deal, too
  // Who has passed a level knows where to look.
  bool ShouldPrepareForObjectiveIntroAnimation() const override { return highestUnlockedLevel() < 2; }
  bool ShouldPlayObjectiveIntroAnimation() const override { return highestUnlockedLevel() < 2; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  int32_t GetMaxBadges() const override { return 3; }
  // Both say the same to players, and something else to analytics and support.
  static Words JourneyWords(Words own);
  MapConfig CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const override;
  std::shared_ptr<engine::AudioClip> GetMapMusic() const override;
};

}  // namespace ZOR
