#include "quarrow/QuarrowAudioHooks.h"

#include "engine/assets/DefinitionType.h"

namespace ZOR {

ENGINE_DEFINITION(QuarrowAudioHooks)

void QuarrowAudioHooks::Fields(engine::FieldVisitor& fields) {
  ZORCoreAudioHooks::Fields(fields);
  fields("flingCardSounds", flingCardSounds);
  fields("dropCardSound", dropCardSound);
  fields("rowRevealSounds", rowRevealSounds);
  fields("rowCompleteSounds", rowCompleteSounds);
  fields("cardLockSounds", cardLockSounds);
  fields("perfectVictorySound", perfectVictorySound);
  fields("miniShuffleBoardClearSounds", miniShuffleBoardClearSounds);
  fields("longMiniShuffleCardDealSound", longMiniShuffleCardDealSound);
  fields("mediumMiniShuffleCardDealSound", mediumMiniShuffleCardDealSound);
  fields("shortMiniShuffleCardDealSound", shortMiniShuffleCardDealSound);
  fields("superShortMiniShuffleCardDealSound", superShortMiniShuffleCardDealSound);
}

}  // namespace ZOR
