#pragma once

#include <memory>

#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

// One of the modes of a state machine. DoFirstUpdate runs each time that it is entered.
class ZORState : public virtual ZAVIUpdatable {
 public:
  virtual bool CanExit() { return true; }
  virtual void DoExit() {}
};

// Runs one state at a time for an owner that updates it.
class ZORStateMachine : public virtual ZAVIUpdatable {
 public:
  void DoUpdate(ZORTimeVals argTimeVals) override;

  // False, and no change, when the current state can't be left. None leaves the machine without a state.
  virtual bool SwitchToState(std::shared_ptr<ZORState> argState);
  virtual void ForceSwitchToState(std::shared_ptr<ZORState> argState);
  // These make a new state each time, also when the current one is of the same type.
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
