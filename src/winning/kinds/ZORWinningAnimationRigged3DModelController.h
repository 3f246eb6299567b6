#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <utility>
#include <vector>

#include "cards/ZORCardValues.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class AnimationClip;
class Camera;
class ClipPlayer;
class Mesh;
class SkinnedMeshRenderer;
}  // namespace engine

namespace ZOR {

class ZORPositionTweener;

// Gives a moving model the player's own cards, and brings the model in and out.
//
// In the model's mesh, the texture coordinates of a vertex say which corner of which card it is. In steps of a 20th, u
// + 20 v is 4 times the number of the card, plus the corner. Card 0 is a back, 1 to 4 are customCards, and 10 to 61 are
// a whole deck.
class ZORWinningAnimationRigged3DModelController final : public engine::Component {
 public:
  engine::Ref<engine::Camera> animationCamera;

  void InitializeCardModel();
  void RotateAroundY(float argYRotation);
  void MoveModel(glm::vec3 offset);
  // Moves the model into the middle of the playfield, and makes it smaller when the playfield is only a part of the
  // screen.
  void PositionAndScaleToFitRects(const engine::Rect& argScreenRect, const engine::Rect& argPlayfieldRect);
  // Plays the clip. The model has left the screen after argAnimationDuration.
  void PlayAnimation(engine::Ref<engine::AnimationClip> argAnimationClip, float argAnimationDuration,
                     engine::Callback<> argOutroFinishedCallback);
  // Lets the model leave after a delay. The last call counts, unless the model is leaving already.
  void PlayOutro(float argOutroDelay, engine::Callback<> argOutroFinishedCallback);
  float GetOutroTime() const { return outroTime; }
  // Lets the model move further when it leaves, for a camera that sees more.
  void SlideFurther(float factor);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnDestroyed() override;

 private:
  struct CustomCard {
    ZORCardSuit suit = ZORCardSuit::None;  // None means any suit
    ZORCardRank rank = ZORCardRank::None;
    void Fields(engine::FieldVisitor& fields);
  };
  struct Corner {
    glm::vec2 place;
    size_t face;
  };

  void ChooseCards(size_t numFaces);
  void ApplyAtlasToMesh();

  engine::Ref<engine::Transform> parentTransform;
  engine::Ref<engine::Transform> rigged3DModelTransform;
  engine::Ref<engine::SkinnedMeshRenderer> meshRenderer;
  engine::Ref<engine::ClipPlayer> animationComponent;
  float outroSlideDistance = 8.0f;
  float introTime = 0.5f;
  float outroTime = 0.5f;
  bool randomizeNormalCards = true;
  std::vector<CustomCard> customCards;

  std::shared_ptr<engine::Mesh> modifiedMesh;
  std::vector<Corner> processedUVInfo;  // one for each vertex
  std::vector<std::pair<ZORCardSuit, ZORCardRank>> cardFaceArray;
  std::shared_ptr<ZORPositionTweener> outroMoveTweener;
  bool outroBegan = false;
  float originalFocalLength = 0.0f;
};

}  // namespace ZOR
