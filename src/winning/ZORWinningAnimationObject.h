#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"
#include "foundation/ZORStringBackedAsset.h"
#include "foundation/ZORWeightedList.h"
#include "winning/ZORWinningAnimationBase.h"
#include "winning/kinds/ZORWinningAnimationRigged3DModel.h"

namespace engine {
class AnimationClip;
class Shader;
class Texture;
}  // namespace engine

namespace ZOR {

struct ZORWinningAnimationStage;

enum class ZORWinningAnimationObjectAnimType : int32_t {
  HARD_CODED = 0,
  PATH_SHAPE = 1,
  SVG_LEGACY = 2,
  MODEL_3D = 3,
  SVG_PATH = 4,
  PARTICLES = 5,
  RIGGED_3D_MODEL = 6,
  MULTIPLE_RIGGED_3D_MODELS = 7,
  SVG = 8,
};
constexpr auto NamesOf(ZORWinningAnimationObjectAnimType) {
  using enum ZORWinningAnimationObjectAnimType;
  return engine::Names<ZORWinningAnimationObjectAnimType>({{"HARD_CODED", HARD_CODED},
                                                           {"PATH_SHAPE", PATH_SHAPE},
                                                           {"SVG_LEGACY", SVG_LEGACY},
                                                           {"MODEL_3D", MODEL_3D},
                                                           {"SVG_PATH", SVG_PATH},
                                                           {"PARTICLES", PARTICLES},
                                                           {"RIGGED_3D_MODEL", RIGGED_3D_MODEL},
                                                           {"MULTIPLE_RIGGED_3D_MODELS", MULTIPLE_RIGGED_3D_MODELS},
                                                           {"SVG", SVG}});
}

enum class ZORWinningAnimationObjectHardCodedAnimType : int32_t {
  PATH_Z = 0,
  PATH_EIGHT = 1,
  PATH_SQUARE = 2,
  OUTSIDE_CYLINDER = 3,
  INSIDE_CYLINDER = 4,
  BOUNCE_TRAILS_SEPARATE = 5,
  BOUNCE_TRAILS = 6,
  FLAG = 7,
  BOUNCING_BALLS = 8,
  GEARS = 9,
  NESTED_CIRCLES = 10,
  HOUSE_OF_CARDS = 11,
  FALL_DOWN = 12,
  FALL_ZIGZAG = 13,
  FANS = 14,
  SQUARE_ZOOM_IN = 15,
  BOUNCE = 16,
  RANDOM_POINTS = 17,
  RANDOM_ZOOM_OUT = 18,
  SPIDER = 19,
  SIMPLE_CASTLE = 20,
  CASTLE_COLLAPSE = 21,
  SPACE_INVADERS = 22,
  PACMAN = 23,
  BREAKOUT = 24,
  SATURN = 25,
  SIMPLE_PARTICLE_EXPLOSION = 26,
};
constexpr auto NamesOf(ZORWinningAnimationObjectHardCodedAnimType) {
  using enum ZORWinningAnimationObjectHardCodedAnimType;
  return engine::Names<ZORWinningAnimationObjectHardCodedAnimType>(
      {{"PATH_Z", PATH_Z},
       {"PATH_EIGHT", PATH_EIGHT},
       {"PATH_SQUARE", PATH_SQUARE},
       {"OUTSIDE_CYLINDER", OUTSIDE_CYLINDER},
       {"INSIDE_CYLINDER", INSIDE_CYLINDER},
       {"BOUNCE_TRAILS_SEPARATE", BOUNCE_TRAILS_SEPARATE},
       {"BOUNCE_TRAILS", BOUNCE_TRAILS},
       {"FLAG", FLAG},
       {"BOUNCING_BALLS", BOUNCING_BALLS},
       {"GEARS", GEARS},
       {"NESTED_CIRCLES", NESTED_CIRCLES},
       {"HOUSE_OF_CARDS", HOUSE_OF_CARDS},
       {"FALL_DOWN", FALL_DOWN},
       {"FALL_ZIGZAG", FALL_ZIGZAG},
       {"FANS", FANS},
       {"SQUARE_ZOOM_IN", SQUARE_ZOOM_IN},
       {"BOUNCE", BOUNCE},
       {"RANDOM_POINTS", RANDOM_POINTS},
       {"RANDOM_ZOOM_OUT", RANDOM_ZOOM_OUT},
       {"SPIDER", SPIDER},
       {"SIMPLE_CASTLE", SIMPLE_CASTLE},
       {"CASTLE_COLLAPSE", CASTLE_COLLAPSE},
       {"SPACE_INVADERS", SPACE_INVADERS},
       {"PACMAN", PACMAN},
       {"BREAKOUT", BREAKOUT},
       {"SATURN", SATURN},
       {"SIMPLE_PARTICLE_EXPLOSION", SIMPLE_PARTICLE_EXPLOSION}});
}

// A winning animation as a designer defines it in a file: the type, and the values that this type needs. A new type
// also needs a line in GetWinningAnimation.
//
//   <ZORWinningAnimationObject animType="PATH_SHAPE" sideCount="5" skipCount="2"/>
class ZORWinningAnimationObject final : public engine::Definition, public virtual ZAVIWeightedItem {
 public:
  using AnimType = ZORWinningAnimationObjectAnimType;
  using HardCodedAnimType = ZORWinningAnimationObjectHardCodedAnimType;
  using Foundations = ZORWinningAnimationBase::Foundations;
  using Rects = ZORWinningAnimationRects;

  AnimType animType = AnimType::HARD_CODED;
  HardCodedAnimType hardCodedAnimType = HardCodedAnimType::PATH_Z;
  bool requiresFoundationStack = false;  // only for tables that have foundations
  ZORStringBackedTextureAsset winningAnimationIconPath;

  // For PATH_SHAPE: a polygon, or a star when points are skipped.
  int32_t sideCount = 0;
  int32_t skipCount = 1;
  // For figures that are drawn in a file. The last two values say how cards run along a drawn path.
  ZORStringBackedAsset textAsset;
  float stepSpeedFactor = 0.0f;
  bool cardsAlignWithPath = false;
  // The first two values are for animations in three dimensions. The template contains the camera, the particles or the
  // model that an animation needs.
  std::shared_ptr<engine::Shader> cardShader;
  std::string cardLayerName;
  ZORStringBackedGameObjectAsset templateToInstantiate;
  // For PARTICLES, in seconds.
  float particleDuration = 0.0f;
  float particleCancelDuration = 0.0f;
  bool ignoreAnimationDelay = false;
  // For RANDOM_POINTS.
  bool shrinkAtEnd = false;
  // For one model that moves, or for a pair of models.
  engine::Ref<engine::AnimationClip> animationToPlay;
  float loopAnimationForTime = 0.0f;
  float modelYRotation = 0.0f;
  engine::Ref<ZORWinningAnimationObject> leftWinningAnimationObject;
  engine::Ref<ZORWinningAnimationObject> rightWinningAnimationObject;
  float cameraSensorSize = 1.8f;

  // The name of the animation's file, without its folders. The list of animations that the player has collected is
  // saved with these names.
  std::string animationName() const;
  // An animation with twice the weight is chosen twice as often.
  int32_t weight() const override { return _weight; }
  void weight(int32_t weight) { _weight = weight; }
  std::shared_ptr<engine::Texture> winningAnimationIcon() const;

  // Makes a new animation, which serves for one win. For an unknown type, logs an error and makes the animation
  // PATH_Z.
  std::shared_ptr<ZORWinningAnimationBase> GetWinningAnimation(const Foundations& foundations,
                                                               engine::Ref<ZORDeck> deck, const Rects& rects) const;
  std::shared_ptr<ZORWinningAnimationBase> GetWinningAnimation(engine::Ref<ZORDeck> deck, const Rects& rects) const {
    return GetWinningAnimation({}, deck, rects);
  }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::string ReadText() const;
  ZORWinningAnimationStage stage() const;
  ZORWinningAnimationRigged3DModel::Model riggedModel() const;
  std::shared_ptr<ZORWinningAnimationBase> GetHardCodedAnimation(engine::Ref<ZORDeck> deck, const Rects& rects) const;

  int32_t _weight = 10;
};

}  // namespace ZOR
