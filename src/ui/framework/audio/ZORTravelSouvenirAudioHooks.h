#pragma once

#include <vector>

#include "engine/scene/Fields.h"
#include "ui/framework/audio/ZORAudioHook.h"

namespace ZOR {

// Cues of the weekly journey on which players collect souvenirs. Its deals hide tokens under cards, and a header shows
// the deal's objective.
struct ZORTravelSouvenirAudioHooks {
  ZORAudioHook travelSouvenirTokenReveal;
  ZORAudioHook travelSouvenirTokenPop;
  ZORAudioHook travelSouvenirTokenMove;
  std::vector<ZORAudioHook> travelSouvenirTokenLand;
  std::vector<ZORAudioHook> travelSouvenirTokenFlip;
  ZORAudioHook travelSouvenirFinalTokenReveal;
  ZORAudioHook travelSouvenirFinalTokenPop;
  ZORAudioHook travelSouvenirFinalTokenSparkle;
  ZORAudioHook travelSouvenirFinalTokenMove;
  ZORAudioHook travelSouvenirFinalTokenLand;
  ZORAudioHook travelSouvenirEventObjectiveHeaderIntroIn;
  ZORAudioHook travelSouvenirEventObjectiveHeaderIntroUp;

  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR
