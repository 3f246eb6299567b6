#pragma once

#include <type_traits>
#include <utility>

namespace engine {

// The base of static values that start fresh with each game, since tests run many games in one process. Use a PerGame
// for every static field that a game changes.
class PerGameBase {
 public:
  // Puts every PerGame value back to its first value. Called when a game closes.
  static void ResetAll();

 protected:
  PerGameBase();
  virtual ~PerGameBase();
  virtual void Reset() = 0;

 private:
  PerGameBase* _next;
};

template <class T>
class PerGame final : public PerGameBase {
 public:
  PerGame() = default;
  explicit PerGame(T first) : _first(std::move(first)), _value(_first) {}

  T& operator*() { return _value; }
  T* operator->() { return &_value; }

 private:
  void Reset() override {
    if constexpr (std::is_copy_constructible_v<T>) {
      T fresh = _first;
      std::swap(fresh, _value);  // stored before the old value is destroyed, since its destructors may read this object
    } else if constexpr (std::is_move_constructible_v<T>) {
      T fresh{};
      std::swap(fresh, _value);
    } else {
      _value.Clear();
    }
  }

  T _first{};
  T _value{};
};

}  // namespace engine
