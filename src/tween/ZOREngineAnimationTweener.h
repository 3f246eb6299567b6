#pragma once

#include "engine/animation/ClipPlayer.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Plays a clip as a tween, so that the clip can have a delay, an easing, a play style and a completion. Without a given
// duration, the tween takes as long as the clip.
class ZOREngineAnimationTweener final : public ZORTweenerBase, public virtual ZAVITargetTweener<engine::ClipPlayer> {
 public:
  // Without a clip, this plays the default clip of the player.
  explicit ZOREngineAnimationTweener(engine::Ref<engine::ClipPlayer> argTarget,
                                     engine::Ref<engine::AnimationClip> argAnimationClip = nullptr,
                                     const ZORTweenTiming& timing = {});
  // Null, with a logged error, when there is neither a clip nor a default clip.
  static std::shared_ptr<ZOREngineAnimationTweener> GetPooledTween(engine::Ref<engine::ClipPlayer> argTarget,
                                                                   engine::Ref<engine::AnimationClip> argAnimationClip,
                                                                   const ZORTweenTiming& timing = {});

  engine::Ref<engine::ClipPlayer> target() const override { return _target; }
  void CleanupTweenForReuse() override;

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override;

 private:
  engine::Ref<engine::AnimationClip> _animationClip;
  engine::Ref<engine::ClipPlayer> _target;
};

}  // namespace ZOR
