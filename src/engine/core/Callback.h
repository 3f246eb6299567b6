#pragma once

#include <functional>
#include <memory>
#include <tuple>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

template <class Work, class Given, size_t... I>
constexpr bool Takes(std::index_sequence<I...>) {
  return std::is_invocable_v<Work, std::tuple_element_t<I, Given>...>;
}

// Finds how many of the given arguments `Work` takes, since the last ones may be left out. -1 if `Work` can't be called
// with any number of them.
template <class Work, class Given, int kCount = std::tuple_size_v<Given>>
constexpr int LeadingArguments() {
  if constexpr (Takes<Work, Given>(std::make_index_sequence<kCount>())) {
    return kCount;
  } else if constexpr (kCount > 0) {
    return LeadingArguments<Work, Given, kCount - 1>();
  } else {
    return -1;
  }
}

template <class Signature>
class Function;

// The type for everything that is called later. It holds a target object, and a method or lambda to call.
//
//   Callback<int>(this, &Menu::OnChosen)
//   Callback<>(this, [this, row] { Show(row); })
//
// A callback does nothing once its target is destroyed, so choose the object that the call needs. Callbacks to the same
// method of the same target are equal; a callback with a lambda equals only its own copies. The method or lambda may
// take fewer arguments than the callback passes.
template <class... Args>
using Callback = Function<void(Args...)>;

// A callback that returns a value. It returns a default value once its target is destroyed.
template <class R, class... Args>
class Function<R(Args...)> {
 public:
  Function() = default;
  Function(std::nullptr_t) {}

  // Binds a method or a lambda to a target, which is a pointer, Ref or shared_ptr.
  template <class Target, class Work>
  Function(const Target& target, Work work) {
    if constexpr (std::is_member_function_pointer_v<Work>) {
      _call = std::make_shared<Method<Work>>(target, work);
    } else {
      _call = std::make_shared<Closure<Work, true>>(Ref<const Object>(ObjectOf(target)), std::move(work));
    }
  }

  // Takes a plain function, or a lambda that needs no target.
  template <class Work>
  requires(!std::is_same_v<std::remove_cvref_t<Work>, Function> &&
           LeadingArguments<Work&, std::tuple<Args...>>() >= 0) explicit Function(Work work) {
    if constexpr (std::is_pointer_v<Work>) {
      if (!work) return;
    }
    _call = std::make_shared<Closure<Work, false>>(Ref<const Object>(), std::move(work));
  }

  // Copies `_call` first, since the called code may replace or destroy this callback.
  R operator()(Args... args) const {
    const std::shared_ptr<const Call> call = _call;
    if (!call || !call->CanRun()) return R();
    return call->Run(std::forward<Args>(args)...);
  }

  // True if something was set, even when the target is destroyed.
  explicit operator bool() const { return _call != nullptr; }
  // True if something was set and its target, if it has one, still exists.
  bool CanRun() const { return _call && _call->CanRun(); }
  // True if the callback was bound to a target, even when the target is destroyed.
  bool hasTarget() const { return _call && _call->HasTarget(); }

  bool operator==(const Function& other) const {
    return _call == other._call || (_call && other._call && _call->Equals(*other._call));
  }
  bool operator==(std::nullptr_t) const { return !_call; }

 private:
  struct Call {
    virtual ~Call() = default;
    virtual R Run(Args... args) const = 0;
    virtual bool CanRun() const = 0;
    virtual bool HasTarget() const = 0;
    virtual bool Equals(const Call&) const { return false; }
  };

  template <size_t... I, class... Called>
  static R Invoke(std::index_sequence<I...>, [[maybe_unused]] std::tuple<Args&&...> args, Called&... called) {
    return static_cast<R>(std::invoke(called..., std::get<I>(std::move(args))...));
  }

  template <class Work, bool kHasTarget>
  struct Closure final : Call {
    Closure(Ref<const Object> t, Work w) : target(t), work(std::move(w)) {}
    R Run(Args... args) const override {
      constexpr int kTaken = LeadingArguments<Work&, std::tuple<Args...>>();
      static_assert(kTaken >= 0, "this takes other arguments than it will be given");
      return Invoke(std::make_index_sequence<kTaken>(), {std::forward<Args>(args)...}, work);
    }
    bool CanRun() const override { return !kHasTarget || target; }
    bool HasTarget() const override { return kHasTarget; }
    Ref<const Object> target;
    mutable Work work;
  };

  template <class Work>
  struct MethodOwner;
  template <class Result, class Owner, class... Arguments>
  struct MethodOwner<Result (Owner::*)(Arguments...)> {
    using Type = Owner;
    using Taken = std::index_sequence_for<Arguments...>;
  };
  template <class Result, class Owner, class... Arguments>
  struct MethodOwner<Result (Owner::*)(Arguments...) const> {
    using Type = const Owner;
    using Taken = std::index_sequence_for<Arguments...>;
  };

  template <class Work>
  struct Method final : Call {
    using Owner = typename MethodOwner<Work>::Type;
    template <class Target>
    Method(const Target& t, Work m) : target(t), method(m) {}
    R Run(Args... args) const override {
      return Invoke(typename MethodOwner<Work>::Taken(), {std::forward<Args>(args)...}, method, *target);
    }
    bool CanRun() const override { return static_cast<bool>(target); }
    bool HasTarget() const override { return true; }
    bool Equals(const Call& other) const override {
      const auto* same = dynamic_cast<const Method*>(&other);
      return same && same->target == target && same->method == method;
    }
    Ref<Owner> target;
    Work method;
  };

  template <class T>
  static Ref<T> ObjectOf(T* target) {
    return target;
  }
  template <class T>
  static Ref<T> ObjectOf(const Ref<T>& target) {
    return target;
  }
  template <class T>
  static Ref<T> ObjectOf(const std::shared_ptr<T>& target) {
    return target;
  }

  std::shared_ptr<const Call> _call;
};

// A list of callbacks, which may contain the same callback twice. Trigger calls those that are in the list at that
// moment, in the order in which they were added. An exception from a callback reaches the caller of Trigger.
template <class... Args>
class CallbackList {
 public:
  using Listener = Callback<Args...>;

  void Subscribe(Listener listener) {
    if (listener) Change().push_back(std::move(listener));
  }
  // Removes the callback that equals `listener`, or the last of them if there are several.
  void Unsubscribe(const Listener& listener) {
    if (!_listeners) return;
    for (size_t i = _listeners->size(); i-- > 0;) {
      if ((*_listeners)[i] != listener) continue;
      std::vector<Listener>& list = Change();
      list.erase(list.begin() + static_cast<std::ptrdiff_t>(i));
      return;
    }
  }
  CallbackList& operator+=(Listener listener) {
    Subscribe(std::move(listener));
    return *this;
  }
  CallbackList& operator-=(const Listener& listener) {
    Unsubscribe(listener);
    return *this;
  }

  void Trigger(Args... args) const {
    const std::shared_ptr<const std::vector<Listener>> snapshot = _listeners;
    if (!snapshot) return;
    for (const Listener& listener : *snapshot) listener(args...);
  }

  void Clear() { _listeners = nullptr; }
  std::vector<Listener> listeners() const { return _listeners ? *_listeners : std::vector<Listener>(); }
  bool empty() const { return !_listeners || _listeners->empty(); }
  size_t size() const { return _listeners ? _listeners->size() : 0; }

 private:
  // Returns the list so that a caller can change it. While Trigger goes through the list, the caller gets a copy, which
  // takes the place of the old list.
  std::vector<Listener>& Change() {
    if (!_listeners) {
      _listeners = std::make_shared<std::vector<Listener>>();
    } else if (_listeners.use_count() > 1) {
      _listeners = std::make_shared<std::vector<Listener>>(*_listeners);
    }
    return *_listeners;
  }

  std::shared_ptr<std::vector<Listener>> _listeners;
};

}  // namespace engine
