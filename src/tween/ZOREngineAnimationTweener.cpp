#include "tween/ZOREngineAnimationTweener.h"

#include "foundation/ZORLogger.h"

namespace ZOR {

ZOREngineAnimationTweener::ZOREngineAnimationTweener(engine::Ref<engine::ClipPlayer> argTarget,
                                                     engine::Ref<engine::AnimationClip> argAnimationClip,
                                                     const ZORTweenTiming& timing)
    : _animationClip(argAnimationClip), _target(argTarget) {
  argTarget->playsAutomatically(false);
  if (argAnimationClip) {
    argTarget->AddClip(argAnimationClip);
  } else if (argTarget->clip()) {
    _animationClip = argTarget->clip();
  } else {
    ZORLogger::LogError("ZOREngineAnimationTweener - The clip is missing!");
  }
  Init(timing);
  if (!timing.duration) duration(_animationClip ? _animationClip->length() : 0.0f);
}

std::shared_ptr<ZOREngineAnimationTweener> ZOREngineAnimationTweener::GetPooledTween(
    engine::Ref<engine::ClipPlayer> argTarget, engine::Ref<engine::AnimationClip> argAnimationClip,
    const ZORTweenTiming& timing) {
  if (!argAnimationClip && !argTarget->clip()) {
    ZORLogger::LogError("Failed to create animation tweener. No clip and no default clip on animation");
    return nullptr;
  }
  return MakePooled<ZOREngineAnimationTweener>(argTarget, argAnimationClip, timing);
}

void ZOREngineAnimationTweener::CleanupTweenForReuse() {
  ZORTweenerBase::CleanupTweenForReuse();
  _target = nullptr;
}

void ZOREngineAnimationTweener::PerformTween(float argTweenFactor, bool) {
  if (!_target || !_animationClip) return;
  if (_target->clip() != _animationClip) _target->clip(_animationClip);
  if (!_target->PoseNormalized(_animationClip->clipName(), argTweenFactor)) {
    ZORLogger::LogErrorFormat("Failed to get state for: {0}", _animationClip->clipName());
  }
}

}  // namespace ZOR
