#pragma once

#include "engine/animation/ClipPlayer.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Plays a clip as a tween: instead of letting the player run, it poses the object at its eased factor, so that the clip
// has a delay, an easing, a play style and a completion like everything else. It takes the clip's length, or the
// duration that is given.
class ZOREngineAnimationTweener final : public ZORTweenerBase, public virtual ZAVITargetTweener<engine::ClipPlayer> {
 public:
  // Without a clip it plays the default one of the player.
  explicit ZOREngineAnimationTweener(engine::Ref<engine::ClipPlayer> argTarget,
                                     engine::Ref<engine::AnimationClip> argAnimationClip = nullptr,
                                     const ZORTweenTiming& timing = {});
  // Missing, and an error, when there is neither a clip nor a default one.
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
