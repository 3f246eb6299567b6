#include "tween/ZORBounceTweener.h"

#include <algorithm>

namespace ZOR {

const std::vector<ZORBounceTweener::Key> ZORBounceTweener::DEFAULT_KEYS_AND_VALUES = {
    {0.0f, {1.2f, 0.9f, 1.0f}},   {0.35f, {0.9f, 1.2f, 1.0f}}, {0.7f, {1.1f, 0.933f, 1.0f}},
    {0.9f, {0.933f, 1.1f, 1.0f}}, {1.0f, {1.0f, 1.0f, 1.0f}},
};

void ZORBounceTweener::Init(std::vector<Key> argBounceValues, engine::Ref<engine::Transform> argTarget,
                            const ZORTweenTiming& timing) {
  ZORTweenerBase::Init(timing);
  _bounceValues = std::move(argBounceValues);
  _target = argTarget;
  _startingScale = argTarget->localScale();
}

void ZORBounceTweener::CleanupTweenForReuse() {
  ZORTweenerBase::CleanupTweenForReuse();
  _bounceValues.clear();
  _target = nullptr;
  _startingScale = glm::vec3(1.0f);
}

void ZORBounceTweener::PerformTween(float argTweenFactor, bool) {
  if (!_target || _bounceValues.empty()) return;
  // Before the first key and behind the last one, the scale doesn't change.
  const auto next = std::find_if(_bounceValues.begin(), _bounceValues.end(),
                                 [&](const Key& key) { return key.time >= argTweenFactor; });
  glm::vec3 scale;
  if (next == _bounceValues.begin()) {
    scale = _bounceValues.front().scale;
  } else if (next == _bounceValues.end()) {
    scale = _bounceValues.back().scale;
  } else {
    const Key& last = next[-1];
    const float eased = SineInOut((argTweenFactor - last.time) / (next->time - last.time));
    scale = last.scale + (next->scale - last.scale) * eased;
  }
  _target->localScale(scale * _startingScale);
}

}  // namespace ZOR
