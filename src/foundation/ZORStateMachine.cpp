#include "foundation/ZORStateMachine.h"

#include <utility>

namespace ZOR {

void ZORStateMachine::DoUpdate(ZORTimeVals argTimeVals) {
  // A copy of the pointer keeps the state alive when its update switches to another state.
  if (const std::shared_ptr<ZORState> state = _currentState) state->DoUpdate(argTimeVals);
}

bool ZORStateMachine::SwitchToState(std::shared_ptr<ZORState> argState) {
  if (_currentState && !_currentState->CanExit()) return false;
  ForceSwitchToState(std::move(argState));
  return true;
}

void ZORStateMachine::ForceSwitchToState(std::shared_ptr<ZORState> argState) {
  if (argState == _currentState) return;
  if (_currentState) _currentState->DoExit();
  _currentState = argState;
  if (argState) argState->DoFirstUpdate();
}

}  // namespace ZOR
