#pragma once

#include "engine/scene/Transform.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Squashes and stretches an object by a table of keys. Each key has a time from 0 to 1, in rising order, and a factor
// for the scale that the object had when the tween was made.
class ZORBounceTweener final : public ZORTweenerBase, public virtual ZAVITargetTweener<engine::Transform> {
 public:
  struct Key {
    float time;
    glm::vec3 scale;
  };
  static const std::vector<Key> DEFAULT_KEYS_AND_VALUES;

  ZORBounceTweener() = default;
  explicit ZORBounceTweener(engine::Ref<engine::Transform> argTarget, const ZORTweenTiming& timing = {})
      : ZORBounceTweener(DEFAULT_KEYS_AND_VALUES, argTarget, timing) {}
  ZORBounceTweener(std::vector<Key> argBounceValues, engine::Ref<engine::Transform> argTarget,
                   const ZORTweenTiming& timing = {}) {
    Init(std::move(argBounceValues), argTarget, timing);
  }
  void Init(std::vector<Key> argBounceValues, engine::Ref<engine::Transform> argTarget,
            const ZORTweenTiming& timing = {});
  static std::shared_ptr<ZORBounceTweener> GetPooledTween(std::vector<Key> argBounceValues,
                                                          engine::Ref<engine::Transform> argTarget,
                                                          const ZORTweenTiming& timing = {}) {
    return MakePooled<ZORBounceTweener>(std::move(argBounceValues), argTarget, timing);
  }

  engine::Ref<engine::Transform> target() const override { return _target; }
  void CleanupTweenForReuse() override;

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override;

 private:
  engine::Ref<engine::Transform> _target;
  glm::vec3 _startingScale{1.0f};
  std::vector<Key> _bounceValues;
};

}  // namespace ZOR
