#include "events/travel/ZORTravelSouvenirEventsSagaMapConfigData.h"

#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

using Hooks = ZORCoreAudioHooks;

void ZORTravelSouvenirEventsSagaMapConfigData::UpdateSpecialNodeLocations() {
  specialNodeLocations.Clear();
  for (const int32_t level : badgeLevels) specialNodeLocations.Add(level, ZORSagaMapNodeType::TravelSouvenirBadge);
}

ZORSagaMapNodeType ZORTravelSouvenirEventsSagaMapConfigData::GetNodeType(int32_t level) const {
  const ZORSagaMapNodeType type = ZORJourneyMapConfigData::GetNodeType(level);
  const int32_t passed = sagaMapController->currentDisplayedLevel() - 1;
  const bool isPaying =
      level == passed && !isSouvenirTaken && sagaMapController->isUnlockNextLevelTransitionInProgress();
  return level > passed || isPaying ? type : ZORSagaMapNodeType::Normal;
}

void ZORTravelSouvenirEventsSagaMapConfigData::PlayMarkerMoveSound(int32_t) const {
  Hooks::Play(&Hooks::travelSouvenirSagamapMarkerMove);
}

void ZORTravelSouvenirEventsSagaMapConfigData::PlayMarkerLandsSound(int32_t level) const {
  const bool isShop = GetNodeType(level) == ZORSagaMapNodeType::TravelSouvenirBadge;
  Hooks::Play(isShop ? &Hooks::travelSouvenirSagamapMarkerLandsShop : &Hooks::travelSouvenirSagamapMarkerLandsRegular);
}

}  // namespace ZOR
