#include "winning/ZORWinningAnimationObject.h"

#include "engine/animation/AnimationClip.h"
#include "engine/assets/DefinitionType.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture.h"
#include "foundation/ZORLogger.h"
#include "winning/kinds/ZORWinningAnimationPath.h"

namespace ZOR {

ENGINE_DEFINITION(ZORWinningAnimationObject)

std::string ZORWinningAnimationObject::animationName() const {
  return name().substr(name().rfind('/') + 1);
}

std::shared_ptr<engine::Texture> ZORWinningAnimationObject::winningAnimationIcon() const {
  return winningAnimationIconPath.LoadFromResources<engine::Texture>();
}

std::shared_ptr<ZORWinningAnimationBase> ZORWinningAnimationObject::GetWinningAnimation(const Foundations&,
                                                                                        engine::Ref<ZORDeck> deck,
                                                                                        const Rects& rects) const {
  switch (animType) {
    case AnimType::HARD_CODED:
      return GetHardCodedAnimation(deck, rects);
    case AnimType::PATH_SHAPE:
      return engine::Make<ZORWinningAnimationPathShape>(sideCount, skipCount, deck, rects);
    default:
      ZORLogger::LogErrorFormat("Invalid AnimType ({0})", static_cast<int32_t>(animType));
      return engine::Make<ZORWinningAnimationPathZ>(deck, rects);
  }
}

std::shared_ptr<ZORWinningAnimationBase> ZORWinningAnimationObject::GetHardCodedAnimation(engine::Ref<ZORDeck> deck,
                                                                                          const Rects& rects) const {
  switch (hardCodedAnimType) {
    case HardCodedAnimType::PATH_Z:
      return engine::Make<ZORWinningAnimationPathZ>(deck, rects);
    case HardCodedAnimType::PATH_EIGHT:
      return engine::Make<ZORWinningAnimationPathEight>(deck, rects);
    case HardCodedAnimType::PATH_SQUARE:
      return engine::Make<ZORWinningAnimationPathSquare>(deck, rects);
    default:
      ZORLogger::LogErrorFormat("Invalid HardCodedAnimType ({0})", static_cast<int32_t>(hardCodedAnimType));
      return engine::Make<ZORWinningAnimationPathZ>(deck, rects);
  }
}

void ZORWinningAnimationObject::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("animType", animType);
  fields("hardCodedAnimType", hardCodedAnimType);
  fields("weight", _weight);
  fields("requiresFoundationStack", requiresFoundationStack);
  fields("sideCount", sideCount);
  fields("skipCount", skipCount);
  fields("winningAnimationIconPath", winningAnimationIconPath);
  fields("textAsset", textAsset);
  fields("stepSpeedFactor", stepSpeedFactor);
  fields("cardsAlignWithPath", cardsAlignWithPath);
  fields("cardShader", cardShader);
  fields("templateToInstantiate", templateToInstantiate);
  fields("cardLayerName", cardLayerName);
  fields("particleDuration", particleDuration);
  fields("particleCancelDuration", particleCancelDuration);
  fields("ignoreAnimationDelay", ignoreAnimationDelay);
  fields("shrinkAtEnd", shrinkAtEnd);
  fields("animationToPlay", animationToPlay);
  fields("loopAnimationForTime", loopAnimationForTime);
  fields("modelYRotation", modelYRotation);
  fields("leftWinningAnimationObject", leftWinningAnimationObject);
  fields("rightWinningAnimationObject", rightWinningAnimationObject);
  fields("cameraSensorSize", cameraSensorSize);
}

}  // namespace ZOR
