#pragma once

#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "events/royalgarden/ZORRoyalGardenMiniGameData.h"

namespace engine {
class AnimationClip;
class ClipPlayer;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace ZOR {

class ZORTweenerBase;

// What lies on a cell of the garden. The board makes one, says where it is, and plays the tweens that it gives out.
class ZORRoyalGardenCellViewBase : public engine::Component {
 public:
  using Garden = ZORRoyalGardenMiniGameData;
  using Tween = std::shared_ptr<ZORTweenerBase>;

  ZORRoyalGardenCell gridPos;

  // As it looks at rest.
  virtual void ResetVisualState(const Garden& garden) = 0;
  // The garden is finished.
  virtual Tween GetBoardCompletedTween(float argDelay) = 0;

 protected:
  static Tween Play(const engine::Ref<engine::ClipPlayer>& player, const engine::Ref<engine::AnimationClip>& clip,
                    float delay, const engine::Callback<>& show = nullptr, const engine::Callback<>& onEnded = nullptr);
  static void Pose(engine::ClipPlayer& player, const engine::Ref<engine::AnimationClip>& clip, float share);
};

// The weeds that cover a cell, and the lawn that grows when all is done.
class ZORRoyalGardenDirtCellView final : public ZORRoyalGardenCellViewBase {
 public:
  bool isUnderPath = false;  // no lawn grows there

  void ResetVisualState(const Garden& garden) override;
  Tween GetBoardCompletedTween(float argDelay) override;
  Tween GetClearWeedsTween(float argDelay);
  Tween GetInvalidTapTween();
  Tween GetHintTween();
  void SetRaised(bool isRaised);  // above what darkens the screen

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  engine::Ref<engine::ClipPlayer> weedsLayer;
  engine::Ref<engine::ClipPlayer> grassLayer;
  engine::Ref<engine::SpriteRenderer> weeds;
  std::vector<std::shared_ptr<engine::Sprite>> weedsLooks;
  engine::Ref<engine::AnimationClip> clearWeedsAnimClip;
  engine::Ref<engine::AnimationClip> invalidTapAnimClip;
  engine::Ref<engine::AnimationClip> hintAnimClip;
  engine::Ref<engine::AnimationClip> boardCompletedGrassAnimClip;
};

// A cell of a flower: hidden, found, and in full bloom when the whole piece is.
class ZORRoyalGardenFlowerCellView final : public ZORRoyalGardenCellViewBase {
 public:
  void SetBlossom(std::shared_ptr<engine::Sprite> sprite);

  void ResetVisualState(const Garden& garden) override;
  Tween GetBoardCompletedTween(float argDelay) override;
  std::vector<Tween> GetRevealTweens(float argDelay);
  std::vector<Tween> GetPieceCompletedTweens(float argDelay);
  // Plays that tween on its own, so the board's animations can't end it.
  void PerformBoardCompletedTween(float argDelay);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  // No two of them grow alike.
  std::vector<engine::Ref<engine::Transform>> smallFlowerContainers;
  glm::vec2 flowerRandomScaleRange{0.9f, 1.2f};
  glm::vec2 flowerRandomRotationRange{-15.0f, 15.0f};  // degrees
  engine::Ref<engine::ClipPlayer> flowerLayer;
  engine::Ref<engine::ClipPlayer> grassLayer;  // the leaves of a small flower
  engine::Ref<engine::SpriteRenderer> blossom;
  engine::Ref<engine::AnimationClip> revealFlowerAnimClip;
  engine::Ref<engine::AnimationClip> pieceCompletedFlowerAnimClip;
  engine::Ref<engine::AnimationClip> boardCompletedFlowerAnimClip;
  engine::Ref<engine::AnimationClip> revealGrassAnimClip;
  engine::Ref<engine::AnimationClip> pieceCompletedGrassAnimClip;
};

// What stands in a finished garden. It is lit from the left, so it is never mirrored.
class ZORRoyalGardenDecorationCellView final : public ZORRoyalGardenCellViewBase {
 public:
  void ResetVisualState(const Garden& garden) override;
  Tween GetBoardCompletedTween(float argDelay) override;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::ClipPlayer> decorationLayer;
  engine::Ref<engine::AnimationClip> revealDecorationAnimClip;
};

}  // namespace ZOR
