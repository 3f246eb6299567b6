#pragma once

#include <compare>
#include <concepts>
#include <cstddef>
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>

#include "engine/core/Object.h"

namespace engine {

// Thrown by the use of a reference whose object is gone or was never there.
class MissingReference : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

[[noreturn]] void ThrowMissingReference(const std::type_info& type);

inline constinit LifeSlot NoLife{};

// Points at an object, or at one of its interfaces, without owning the object. The reference tests as missing as soon
// as the object is destroyed or released. Until the end of that frame it can still be used, so that running functions
// can finish; later use throws MissingReference. Two references are equal when they were made for the same object.
template <class T>
class Ref {
 public:
  constexpr Ref() = default;
  constexpr Ref(std::nullptr_t) {}

  template <class U>
  requires std::convertible_to<U*, T*> Ref(U* object) {
    if (!object) return;
    const Object* identity;
    if constexpr (std::derived_from<U, Object>) {
      identity = object;
    } else {
      identity = dynamic_cast<const Object*>(object);
    }
    if (!identity) return;
    _object = object;
    _life = identity->_life;
    _id = identity->_id;
  }

  template <class U>
  requires std::convertible_to<U*, T*> Ref(const std::shared_ptr<U>& object) : Ref(object.get()) {}

  // Converting to an interface reads the object itself, so this happens only while the object's memory is valid.
  template <class U>
  requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Ref(const Ref<U>& other)
      : _life(other._life), _id(other._id) {
    if (_life->inMemory == _id) _object = other._object;
  }

  explicit operator bool() const { return _life->living == _id; }
  T& operator*() const {
    if (_life->inMemory != _id) [[unlikely]]
      ThrowMissingReference(typeid(T));
    return *_object;
  }
  T* operator->() const { return &**this; }
  // The object, or null when it is missing.
  T* get() const { return *this ? _object : nullptr; }

  // Casts to another class or interface of the object. The result is missing when the object has no such class.
  template <class U>
  Ref<U> As() const {
    return Ref<U>(dynamic_cast<U*>(get()));
  }

  // A number that belongs to this object alone, even after the object is destroyed. 0 for a reference to nothing.
  uint64_t id() const { return _id == kNobody ? 0 : _id; }

  template <class U>
  bool operator==(const Ref<U>& other) const {
    return _id == other._id;
  }
  bool operator==(std::nullptr_t) const { return !*this; }
  template <class U>
  requires std::convertible_to<U*, const Object*> || std::convertible_to<U*, T*>
  bool operator==(U* object) const { return _id == Ref<U>(object)._id; }
  std::strong_ordering operator<=>(const Ref& other) const { return _id <=> other._id; }

 private:
  template <class U>
  friend class Ref;
  static constexpr uint64_t kNobody = ~uint64_t{0};

  T* _object = nullptr;
  LifeSlot* _life = &NoLife;
  uint64_t _id = kNobody;
};

template <class T>
Ref(T*) -> Ref<T>;

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
  size_t operator()(const engine::Ref<T>& ref) const { return std::hash<uint64_t>{}(ref.id()); }
};
