#include "events/minigames/ZORMiniGameMemoryData.h"

#include "engine/assets/DefinitionType.h"
#include "events/minigames/ZORMiniGameMemoryReferences.h"
#include "events/minigames/ZORMiniGameMemoryUIController.h"

namespace ZOR {

void ZORMiniGameMemoryData::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields.Needs("screen", screen);
  fields.Needs("mainPrefab", mainPrefab);
  fields("incorrectMatchFlipOverDelay", incorrectMatchFlipOverDelay);
  fields("cardSoundDelay", cardSoundDelay);
  fields("dealMemoryCards", dealMemoryCards);
  fields("cardFlipUpSounds", cardFlipUpSounds);
  fields("cardFlipOverSounds", cardFlipOverSounds);
  fields("cardSoundsWithNoMatch", cardSoundsWithNoMatch);
  fields("cardSoundsWithMatch", cardSoundsWithMatch);
  fields("celebrationPoints", celebrationPoints);
  fields("endingCelebration", endingCelebration);
  fields("backButton", backButton);
}

ENGINE_DEFINITION(ZORMiniGameMemoryData)

}  // namespace ZOR
