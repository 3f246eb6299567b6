#pragma once

#include "engine/animation/Animator.h"
#include "engine/core/Callback.h"

namespace ZOR {

// Reports when an animator is in the states that carry it. States without one are never heard of.
class ZORPuppetBehavior final : public engine::StateBehaviour {
 public:
  // The state's hash, and how far it is.
  using SmartResponse = engine::CallbackList<int32_t, float>;
  SmartResponse stateEnter;
  SmartResponse stateUpdate;  // from 0 to 1, again and again when it loops
  SmartResponse stateExit;

  void OnStateEnter(engine::Animator&, const engine::AnimatorStateInfo& state, int) override;
  void OnStateUpdate(engine::Animator&, const engine::AnimatorStateInfo& state, int) override;
  void OnStateExit(engine::Animator&, const engine::AnimatorStateInfo& state, int) override;
};

}  // namespace ZOR
