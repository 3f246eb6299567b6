#pragma once

#include "engine/animation/Animator.h"
#include "engine/core/Callback.h"

namespace ZOR {

// Reports when an animator enters, updates and leaves a state. A state is reported only if its file contains this
// behaviour.
// This game doesn't use the class.
class ZORPuppetBehavior final : public engine::StateBehaviour {
 public:
  // Gets the hash of the state's name, and the progress of its clip.
  using SmartResponse = engine::CallbackList<int32_t, float>;
  SmartResponse stateEnter;
  SmartResponse stateUpdate;  // progress from 0 to 1, which starts again with each loop
  SmartResponse stateExit;

  void OnStateEnter(engine::Animator&, const engine::AnimatorStateInfo& state, int) override;
  void OnStateUpdate(engine::Animator&, const engine::AnimatorStateInfo& state, int) override;
  void OnStateExit(engine::Animator&, const engine::AnimatorStateInfo& state, int) override;
};

}  // namespace ZOR
