#pragma once

#include "events/sagamap/ZORSagaMapEventManagerBase.h"

namespace ZOR {

// Both journeys: what their deals ask for lies in a file, and their maps lead through the land of a place.
class ZORJourneyManagerBase : public ZORSagaMapEventManagerBase {
 public:
  ZORTypedEventParameters GetTravelEventsRVTreasureData() const { return GetRVTreasureData(); }
  bool ShouldAutoCompleteForCurrDealObjective() const override { return true; }  // a journey's deal must be won, too
  // After the first level the player knows where the objective stands.
  bool ShouldPrepareForObjectiveIntroAnimation() const override { return highestUnlockedLevel() < 2; }
  bool ShouldPlayObjectiveIntroAnimation() const override { return highestUnlockedLevel() < 2; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  int32_t GetMaxBadges() const override { return 3; }
  // The words of both journeys. They differ only in what analytics and support see.
  static Words JourneyWords(Words own);
  MapConfig CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const override;
  std::shared_ptr<engine::AudioClip> GetMapMusic() const override;
};

}  // namespace ZOR
