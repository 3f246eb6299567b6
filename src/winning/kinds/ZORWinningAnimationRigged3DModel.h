#pragma once

#include <array>
#include <memory>

#include "winning/ZORWinningAnimationBase.h"

namespace engine {
class AnimationClip;
class SceneObject;
}  // namespace engine

namespace ZOR {

class ZORWinningAnimationRigged3DModelController;

// Shows a moving model made of cards, such as a bird that beats its wings, instead of the cards on the table.
class ZORWinningAnimationRigged3DModel final : public ZORWinningAnimationBase {
 public:
  struct Model {
    engine::Ref<engine::SceneObject> modelTemplate;
    engine::Ref<engine::AnimationClip> animationToPlay;
    float loopAnimationForTime;  // 0 means the length of the clip
    float modelYRotation;
  };

  static constexpr float MAX_CLIP_DURATION = 9.0f;

  ZORWinningAnimationRigged3DModel(const Model& argModel, engine::Ref<ZORDeck> argDeck, const Rects& rects);

  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  float GetDuration() const override { return animationDuration; }

 protected:
  friend class ZORWinningAnimationMultipleRigged3DModels;

  void Cleanup(bool performCallback) override;
  float GetCancelDuration() const override;

 private:
  const Model model;
  float animationDuration;
  engine::Ref<engine::SceneObject> modelInstance;
  engine::Ref<ZORWinningAnimationRigged3DModelController> controller;
};

// Shows two moving models side by side.
class ZORWinningAnimationMultipleRigged3DModels final : public ZORWinningAnimationBase {
 public:
  using Single = ZORWinningAnimationRigged3DModel;

  // With a sensorSize of 2, the camera sees twice as much as it does for a single model.
  ZORWinningAnimationMultipleRigged3DModels(const Single::Model& left, const Single::Model& right, float sensorSize,
                                            engine::Ref<ZORDeck> argDeck, const Rects& rects);

  using ZORWinningAnimationBase::isDisplayingPreview;
  void isDisplayingPreview(bool isPreview) override;
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  float GetDuration() const override;

 protected:
  float GetCancelDuration() const override;

 private:
  void ShowThroughOneCamera();
  void OnModelCompleted();

  const std::array<std::shared_ptr<Single>, 2> winningAnimationRigged3DModels;  // from left to right
  const float cameraSensorSizeMultiplier;
  size_t animationsCompleted = 0;
  bool completesWithCallback = true;
};

}  // namespace ZOR
