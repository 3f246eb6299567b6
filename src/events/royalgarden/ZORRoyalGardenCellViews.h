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

// Draws what lies on one cell of the garden. The tweens that a view returns are played by the board.
class ZORRoyalGardenCellViewBase : public engine::Component {
 public:
  using Garden = ZORRoyalGardenMiniGameData;
  using Tween = std::shared_ptr<ZORTweenerBase>;

  ZORRoyalGardenCell gridPos;

  // Shows the cell without any animation.
  virtual void ResetVisualState(const Garden& garden) = 0;
  // Played when the whole garden is finished.
  virtual Tween GetBoardCompletedTween(float argDelay) = 0;

 protected:
  static Tween Play(const engine::Ref<engine::ClipPlayer>& player, const engine::Ref<engine::AnimationClip>& clip,
                    float delay, const engine::Callback<>& show = nullptr, const engine::Callback<>& onEnded = nullptr);
  static void Pose(engine::ClipPlayer& player, const engine::Ref<engine::AnimationClip>& clip, float share);
};

// The weeds that cover a cell, and the lawn that grows there in a finished garden.
class ZORRoyalGardenDirtCellView final : public ZORRoyalGardenCellViewBase {
 public:
  bool isUnderPath = false;  // no lawn grows under a path

  void ResetVisualState(const Garden& garden) override;
  Tween GetBoardCompletedTween(float argDelay) override;
  Tween GetClearWeedsTween(float argDelay);
  Tween GetInvalidTapTween();
  Tween GetHintTween();
  void SetRaised(bool isRaised);  // draws the weeds above the dark layer that covers the other cells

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

// One cell of a flower. The blossom is hidden at first, shows once the cell is watered, and opens when all cells of the
// flower are watered.
class ZORRoyalGardenFlowerCellView final : public ZORRoyalGardenCellViewBase {
 public:
  void SetBlossom(std::shared_ptr<engine::Sprite> sprite);

  void ResetVisualState(const Garden& garden) override;
  Tween GetBoardCompletedTween(float argDelay) override;
  std::vector<Tween> GetRevealTweens(float argDelay);
  std::vector<Tween> GetPieceCompletedTweens(float argDelay);
  // Starts the tween of GetBoardCompletedTween. The tween goes on even if the board's animations are stopped.
  void PerformBoardCompletedTween(float argDelay);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  // Each small flower gets its own random size and angle.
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

// A decoration in a finished garden. Its light comes from the left, so the picture is never mirrored.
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
