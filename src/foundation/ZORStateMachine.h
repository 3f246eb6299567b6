#pragma once

#include <memory>

#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

// A state of a ZORStateMachine. DoFirstUpdate runs each time the machine enters the state.
class ZORState : public virtual ZAVIUpdatable {
 public:
  virtual bool CanExit() { return true; }
  virtual void DoExit() {}
};

// Runs one state at a time. Its owner must call DoUpdate in each frame.
// This game doesn't use the class.
class ZORStateMachine : public virtual ZAVIUpdatable {
 public:
  void DoUpdate(ZORTimeVals argTimeVals) override;

  // Returns false and changes nothing when the current state can't be left. A null pointer leaves the machine without a
  // state.
  virtual bool SwitchToState(std::shared_ptr<ZORState> argState);
  virtual void ForceSwitchToState(std::shared_ptr<ZORState> argState);
  // Makes and enters a new state, even when the current one is of the same type.
  template <class State>
  bool SwitchToState() {
    return SwitchToState(std::make_shared<State>());
  }
  template <class State>
  void ForceSwitchToState() {
    ForceSwitchToState(std::make_shared<State>());
  }

  const std::shared_ptr<ZORState>& currentState() const { return _currentState; }

 private:
  std::shared_ptr<ZORState> _currentState;
};

}  // namespace ZOR
