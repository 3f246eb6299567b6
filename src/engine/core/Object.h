#pragma once

#include <cstdint>
#include <memory>
#include <utility>

namespace engine {

// Where references look whether an object is still there. Slots are reused but never freed, so that a reference of any
// age may read its own.
struct LifeSlot {
  uint64_t inMemory = 0;  // id of the object whose memory is valid
  uint64_t living = 0;    // the same until it is destroyed or let go
};

// The base of all that others point at and that can go: scene objects, components, assets, and plain classes such as a
// tween or a timer. Made and let go on the main thread. A copy is a new object with an identity of its own.
class Object {
 public:
  Object();
  Object(const Object&) : Object() {}
  Object& operator=(const Object&) { return *this; }
  virtual ~Object();

  uint64_t instanceId() const { return _id; }
  // Not yet destroyed or let go. A reference asks this too; here it serves code of the object itself.
  bool isLiving() const { return _life->living == _id; }

 protected:
  // From here on references test as missing, while the memory stays. For what ends an object before its destructor.
  void MarkGone() { _life->living = 0; }

 private:
  template <class T>
  friend class Ref;
  friend class Leftovers;

  LifeSlot* _life;
  uint64_t _id;
};

// Keeps the memory of what is gone until the end of the frame, so that functions and step lists that are under way can
// still finish on it.
class Leftovers {
 public:
  // Takes over an object that nobody holds any more. May be called from any thread.
  static void Take(Object* object);
  // Frees all of them, and what they in turn let go. The frame calls this last.
  static void Free();
};

struct LetGo {
  void operator()(Object* object) const { Leftovers::Take(object); }
};

// Makes a plain object that several hold. When the last holder lets go, references to it test as missing at once.
template <class T, class... Args>
std::shared_ptr<T> Make(Args&&... args) {
  return std::shared_ptr<T>(new T(std::forward<Args>(args)...), LetGo{});
}

}  // namespace engine
