#include "events/jigsaw/ZORJigsawAnimationParameters.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

void ZORJigsawAnimationParameters::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("transitionViewScaleUp", transitionViewScaleUp);
  fields("transitionPuzzleScaleUp", transitionPuzzleScaleUp);
  fields("playfieldButtonScaleUpScale", playfieldButtonScaleUpScale);
  fields("playfieldButtonPulse", playfieldButtonPulse);
  fields("collectPuzzlePosition", collectPuzzlePosition);
  fields("collectPuzzleScale", collectPuzzleScale);
  fields("collectPuzzleFadeOut", collectPuzzleFadeOut);
  fields("puzzleCollectModifier", puzzleCollectModifier);
  fields("collect2XTextYPosition", collect2XTextYPosition);
  fields("showCollect2XText", showCollect2XText);
  fields("toggleAnimationDelay", toggleAnimationDelay);
  fields("toggleSlideLeft", toggleSlideLeft);
  fields("newToggleScaleUp", newToggleScaleUp);
  fields("nextPuzzleUpdateDelay", nextPuzzleUpdateDelay);
}

ENGINE_DEFINITION(ZORJigsawAnimationParameters)

}  // namespace ZOR
