#pragma once

#include "events/travel/ZORTravelEventDefinition.h"

namespace ZOR {

// The map of a journey to souvenirs. A shop stands on each level that brings one, as long as there is something to buy.
class ZORTravelSouvenirEventsSagaMapConfigData final : public ZORJourneyMapConfigData {
 public:
  using ZORJourneyMapConfigData::ZORJourneyMapConfigData;

  // The player has just won a souvenir, and its shop stands until that is in the scrapbook.
  bool isSouvenirTaken = false;

  void UpdateSpecialNodeLocations() override;
  ZORSagaMapNodeType GetNodeType(int32_t level) const override;
  void PlayMarkerMoveSound(int32_t level) const override;
  void PlayMarkerLandsSound(int32_t level) const override;
};

}  // namespace ZOR
