#include "tween/ZORPuppetBehavior.h"

#include <cmath>

namespace ZOR {

void ZORPuppetBehavior::OnStateEnter(engine::Animator&, const engine::AnimatorStateInfo& state, int) {
  stateEnter.Trigger(state.nameHash, 0.0f);
}

void ZORPuppetBehavior::OnStateUpdate(engine::Animator&, const engine::AnimatorStateInfo& state, int) {
  if (!state.loops && state.normalizedTime > 1.0f) return;
  stateUpdate.Trigger(state.nameHash, std::fmod(state.normalizedTime, 1.0f));
}

void ZORPuppetBehavior::OnStateExit(engine::Animator&, const engine::AnimatorStateInfo& state, int) {
  stateExit.Trigger(state.nameHash, 1.0f);
}

ENGINE_STATE_BEHAVIOUR(ZORPuppetBehavior)

}  // namespace ZOR
