#include "winning/ZORWinningAnimationObject.h"

#include "engine/animation/AnimationClip.h"
#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture.h"
#include "foundation/ZORLogger.h"
#include "winning/kinds/ZORWinningAnimationBounce.h"
#include "winning/kinds/ZORWinningAnimationBounceTrail.h"
#include "winning/kinds/ZORWinningAnimationBouncingBall.h"
#include "winning/kinds/ZORWinningAnimationBreakout.h"
#include "winning/kinds/ZORWinningAnimationCastleCollapse.h"
#include "winning/kinds/ZORWinningAnimationCylinder.h"
#include "winning/kinds/ZORWinningAnimationFans.h"
#include "winning/kinds/ZORWinningAnimationFlag.h"
#include "winning/kinds/ZORWinningAnimationGears.h"
#include "winning/kinds/ZORWinningAnimationHouseOfCards.h"
#include "winning/kinds/ZORWinningAnimationNestedCircles.h"
#include "winning/kinds/ZORWinningAnimationPacMan.h"
#include "winning/kinds/ZORWinningAnimationParticles.h"
#include "winning/kinds/ZORWinningAnimationPath.h"
#include "winning/kinds/ZORWinningAnimationPulseKinds.h"
#include "winning/kinds/ZORWinningAnimationRigged3DModel.h"
#include "winning/kinds/ZORWinningAnimationSVG.h"
#include "winning/kinds/ZORWinningAnimationSVGPath.h"
#include "winning/kinds/ZORWinningAnimationSaturn.h"
#include "winning/kinds/ZORWinningAnimationSimpleCastle.h"
#include "winning/kinds/ZORWinningAnimationSimpleParticles.h"
#include "winning/kinds/ZORWinningAnimationSpaceInvaders.h"
#include "winning/kinds/ZORWinningAnimationSpider.h"

namespace ZOR {

ENGINE_DEFINITION(ZORWinningAnimationObject)

std::string ZORWinningAnimationObject::animationName() const {
  return name().substr(name().rfind('/') + 1);
}

std::shared_ptr<engine::Texture> ZORWinningAnimationObject::winningAnimationIcon() const {
  return winningAnimationIconPath.LoadFromResources<engine::Texture>();
}

std::string ZORWinningAnimationObject::ReadText() const {
  std::string text;
  if (!engine::Assets::ReadFile(textAsset.assetPath(), text)) {
    ZORLogger::LogErrorFormat("The winning animation {0} has no drawing.", name());
  }
  return text;
}

ZORWinningAnimationStage ZORWinningAnimationObject::stage() const {
  return {templateToInstantiate.LoadFromResources<engine::SceneObject>(), cardLayerName, cardShader};
}

ZORWinningAnimationRigged3DModel::Model ZORWinningAnimationObject::riggedModel() const {
  return {templateToInstantiate.LoadFromResources<engine::SceneObject>(), animationToPlay, loopAnimationForTime,
          modelYRotation};
}

std::shared_ptr<ZORWinningAnimationBase> ZORWinningAnimationObject::GetWinningAnimation(const Foundations&,
                                                                                        engine::Ref<ZORDeck> deck,
                                                                                        const Rects& rects) const {
  using enum ZORWinningAnimationSVGParser::Reading;
  switch (animType) {
    case AnimType::HARD_CODED:
      return GetHardCodedAnimation(deck, rects);
    case AnimType::PATH_SHAPE:
      return engine::Make<ZORWinningAnimationPathShape>(sideCount, skipCount, deck, rects);
    case AnimType::SVG:
      return engine::Make<ZORWinningAnimationSVG>(deck, rects, ReadText(), Current);
    case AnimType::SVG_LEGACY:
      return engine::Make<ZORWinningAnimationSVG>(deck, rects, ReadText(), Legacy);
    case AnimType::SVG_PATH:
      return engine::Make<ZORWinningAnimationSVGPath>(deck, rects, ReadText(), stepSpeedFactor, cardsAlignWithPath);
    case AnimType::MODEL_3D:
      return engine::Make<ZORWinningAnimationModel3D>(deck, rects, ReadText(), stage());
    case AnimType::PARTICLES: {
      const auto particles = templateToInstantiate.LoadFromResources<engine::SceneObject>();
      const ZORWinningAnimationParticles::Effect effect{particles, particleDuration, particleCancelDuration,
                                                        ignoreAnimationDelay};
      return engine::Make<ZORWinningAnimationParticles>(effect, deck, rects);
    }
    case AnimType::RIGGED_3D_MODEL:
      return engine::Make<ZORWinningAnimationRigged3DModel>(riggedModel(), deck, rects);
    case AnimType::MULTIPLE_RIGGED_3D_MODELS:
      if (!leftWinningAnimationObject || !rightWinningAnimationObject) break;
      return engine::Make<ZORWinningAnimationMultipleRigged3DModels>(leftWinningAnimationObject->riggedModel(),
                                                                     rightWinningAnimationObject->riggedModel(),
                                                                     cameraSensorSize, deck, rects);
  }
  ZORLogger::LogErrorFormat("Invalid AnimType ({0})", static_cast<int32_t>(animType));
  return engine::Make<ZORWinningAnimationPathZ>(deck, rects);
}

std::shared_ptr<ZORWinningAnimationBase> ZORWinningAnimationObject::GetHardCodedAnimation(engine::Ref<ZORDeck> deck,
                                                                                          const Rects& rects) const {
  const auto makeTrail = [&](ZORBounceTrailMode mode) {
    const auto camera = templateToInstantiate.LoadFromResources<engine::SceneObject>();
    return engine::Make<ZORWinningAnimationBounceTrail>(mode, camera, deck, rects);
  };
  switch (hardCodedAnimType) {
    using enum HardCodedAnimType;
    case PATH_Z:
      return engine::Make<ZORWinningAnimationPathZ>(deck, rects);
    case PATH_EIGHT:
      return engine::Make<ZORWinningAnimationPathEight>(deck, rects);
    case PATH_SQUARE:
      return engine::Make<ZORWinningAnimationPathSquare>(deck, rects);
    case OUTSIDE_CYLINDER:
      return engine::Make<ZORWinningAnimationOutsideCylinder>(deck, rects, stage());
    case INSIDE_CYLINDER:
      return engine::Make<ZORWinningAnimationInsideCylinder>(deck, rects, stage());
    case HOUSE_OF_CARDS:
      return engine::Make<ZORWinningAnimationHouseOfCards>(deck, rects, stage());
    case SATURN:
      return engine::Make<ZORWinningAnimationSaturn>(deck, rects, stage());
    case BOUNCE_TRAILS_SEPARATE:
      return makeTrail(ZORBounceTrailMode::SPLIT);
    case BOUNCE_TRAILS:
      return makeTrail(ZORBounceTrailMode::NORMAL);
    case BOUNCE:
      return engine::Make<ZORWinningAnimationBounce>(deck, rects);
    case BOUNCING_BALLS:
      return engine::Make<ZORWinningAnimationBouncingBall>(deck, rects);
    case FLAG:
      return engine::Make<ZORWinningAnimationFlag>(deck, rects);
    case GEARS:
      return engine::Make<ZORWinningAnimationGears>(deck, rects);
    case NESTED_CIRCLES:
      return engine::Make<ZORWinningAnimationNestedCircles>(deck, rects);
    case FANS:
      return engine::Make<ZORWinningAnimationFans>(deck, rects);
    case FALL_DOWN:
      return engine::Make<ZORWinningAnimationFallDown>(deck, rects);
    case FALL_ZIGZAG:
      return engine::Make<ZORWinningAnimationFallZigZag>(deck, rects);
    case SQUARE_ZOOM_IN:
      return engine::Make<ZORWinningAnimationSquareZoomIn>(deck, rects);
    case RANDOM_POINTS:
      return engine::Make<ZORWinningAnimationRandomPoints>(deck, rects, shrinkAtEnd);
    case RANDOM_ZOOM_OUT:
      return engine::Make<ZORWinningAnimationRandomZoomOut>(deck, rects);
    case SPIDER:
      return engine::Make<ZORWinningAnimationSpider>(deck, rects);
    case SIMPLE_CASTLE:
      return engine::Make<ZORWinningAnimationSimpleCastle>(deck, rects);
    case CASTLE_COLLAPSE:
      return engine::Make<ZORWinningAnimationCastleCollapse>(deck, rects);
    case SPACE_INVADERS:
      return engine::Make<ZORWinningAnimationSpaceInvaders>(deck, rects);
    case PACMAN:
      return engine::Make<ZORWinningAnimationPacMan>(deck, rects);
    case BREAKOUT:
      return engine::Make<ZORWinningAnimationBreakout>(deck, rects);
    case SIMPLE_PARTICLE_EXPLOSION:
      return engine::Make<ZORWinningAnimationSimpleParticles>(deck, rects);
  }
  ZORLogger::LogErrorFormat("Invalid HardCodedAnimType ({0})", static_cast<int32_t>(hardCodedAnimType));
  return engine::Make<ZORWinningAnimationPathZ>(deck, rects);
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
