#pragma once

#include "events/travel/ZORTravelEventDefinition.h"

namespace ZOR {

// The map of a journey with souvenirs. Each level that brings a souvenir is a shop until the souvenir is won.
class ZORTravelSouvenirEventsSagaMapConfigData final : public ZORJourneyMapConfigData {
 public:
  using ZORJourneyMapConfigData::ZORJourneyMapConfigData;

  // Whether the new souvenir is in the scrapbook. Until then its shop stays on the map.
  bool isSouvenirTaken = false;

  void UpdateSpecialNodeLocations() override;
  ZORSagaMapNodeType GetNodeType(int32_t level) const override;
  void PlayMarkerMoveSound(int32_t level) const override;
  void PlayMarkerLandsSound(int32_t level) const override;
};

}  // namespace ZOR
