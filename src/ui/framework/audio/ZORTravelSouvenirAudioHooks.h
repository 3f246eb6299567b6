#pragma once

#include <vector>

#include "engine/scene/Fields.h"
#include "ui/framework/audio/ZORAudioHook.h"

namespace ZOR {

// Cues of the deals on a journey to souvenirs: tokens that hide under cards, and the header that says what a deal asks
// for.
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
