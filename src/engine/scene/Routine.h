#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace engine {

struct RoutineState;
struct Wait;

// A function that runs over several frames, started by StartRoutine of a component. Make it a member function that
// takes its arguments by value, never a lambda that captures:
//
//   Routine ZORLoadingScreen::FadeOut(float seconds) {
//     co_await Seconds(seconds);
//     co_await Until([this] { return isReady(); });
//     co_await OtherRoutine();
//   }
class [[nodiscard]] Routine {
 public:
  struct promise_type {
    RoutineState* state = nullptr;

    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();
    std::suspend_always await_transform(Wait wait);
    std::suspend_always await_transform(Routine inner);
  };

  explicit Routine(std::coroutine_handle<promise_type> frame) : _frame(frame) {}
  Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
  Routine& operator=(Routine&&) = delete;
  ~Routine();

 private:
  friend class Routines;
  std::coroutine_handle<promise_type> _frame;
};

// Points at a routine that was started. The routine runs on without its handle.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool isRunning() const;
  void Stop();

 private:
  friend class Routines;
  explicit RoutineHandle(Ref<Object> state) : _state(state) {}
  Ref<Object> _state;
};

// What a routine waits for. This is checked in each frame after the frame callbacks.
struct Wait {
  enum class Until : uint8_t { NextFrame, EndOfFrame, GameTime, Condition };
  Until until = Until::NextFrame;
  float seconds = 0.0f;
  std::function<bool()> condition;
};
inline Wait NextFrame() {
  return {};
}
inline Wait EndOfFrame() {
  return {Wait::Until::EndOfFrame};
}
inline Wait Seconds(float seconds) {
  return {Wait::Until::GameTime, seconds};
}
inline Wait Until(std::function<bool()> condition) {
  return {Wait::Until::Condition, 0.0f, std::move(condition)};
}

}  // namespace engine
