#pragma once

#include "events/sagamap/ZORSagaMapEventManagerBase.h"

namespace ZOR {

// The base of the managers of journeys, which are weekly events on a map. Some journeys award badges, others souvenirs.
class ZORJourneyManagerBase : public ZORSagaMapEventManagerBase {
 public:
  ZORTypedEventParameters GetTravelEventsRVTreasureData() const { return GetRVTreasureData(); }
  // The game finishes a deal by itself even if the objective is out of reach.
  bool ShouldAutoCompleteForCurrDealObjective() const override { return true; }
  // Only the first level shows its goal in the middle of the screen, before the goal moves to the top.
  bool ShouldPrepareForObjectiveIntroAnimation() const override { return highestUnlockedLevel() < 2; }
  bool ShouldPlayObjectiveIntroAnimation() const override { return highestUnlockedLevel() < 2; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  int32_t GetMaxBadges() const override { return 3; }
  // Adds the names and texts that journeys with badges and journeys with souvenirs have in common.
  static Words JourneyWords(Words own);
  MapConfig CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const override;
  std::shared_ptr<engine::AudioClip> GetMapMusic() const override;
};

}  // namespace ZOR
