#include "ui/framework/audio/ZORTravelSouvenirAudioHooks.h"

namespace ZOR {

void ZORTravelSouvenirAudioHooks::Fields(engine::FieldVisitor& fields) {
  fields("travelSouvenirTokenReveal", travelSouvenirTokenReveal);
  fields("travelSouvenirTokenPop", travelSouvenirTokenPop);
  fields("travelSouvenirTokenMove", travelSouvenirTokenMove);
  fields("travelSouvenirTokenLand", travelSouvenirTokenLand);
  fields("travelSouvenirTokenFlip", travelSouvenirTokenFlip);
  fields("travelSouvenirFinalTokenReveal", travelSouvenirFinalTokenReveal);
  fields("travelSouvenirFinalTokenPop", travelSouvenirFinalTokenPop);
  fields("travelSouvenirFinalTokenSparkle", travelSouvenirFinalTokenSparkle);
  fields("travelSouvenirFinalTokenMove", travelSouvenirFinalTokenMove);
  fields("travelSouvenirFinalTokenLand", travelSouvenirFinalTokenLand);
  fields("travelSouvenirEventObjectiveHeaderIntroIn", travelSouvenirEventObjectiveHeaderIntroIn);
  fields("travelSouvenirEventObjectiveHeaderIntroUp", travelSouvenirEventObjectiveHeaderIntroUp);
}

}  // namespace ZOR
