#pragma once

#include <cstdint>
#include <memory>
#include <utility>

namespace engine {

// Tells references whether their object still exists. A slot is reused for later objects but never freed, so that old
// references can still read it.
struct LifeSlot {
  uint64_t inMemory = 0;  // id of the object whose memory is valid
  uint64_t living = 0;    // the same id, or 0 once the object is destroyed or released
};

// The base of everything that references point at and that can be destroyed meanwhile: scene objects, components,
// assets, and plain classes such as a tween or a timer. Create and destroy such objects on the main thread. A copy is a
// new object with an identity of its own.
class Object {
 public:
  Object();
  Object(const Object&) : Object() {}
  Object& operator=(const Object&) { return *this; }
  virtual ~Object();

  uint64_t instanceId() const { return _id; }
  // False once the object is destroyed or released. This is for the object's own code; others test their reference.
  bool isLiving() const { return _life->living == _id; }

 protected:
  // Makes all references to this object test as missing while its memory stays valid. For objects that end before their
  // destructor runs.
  void MarkGone() { _life->living = 0; }

 private:
  template <class T>
  friend class Ref;
  friend class Leftovers;

  LifeSlot* _life;
  uint64_t _id;
};

// Keeps the memory of destroyed objects until the end of the frame, so that functions that still run on them can
// finish.
class Leftovers {
 public:
  // Takes over an object that nobody holds any more. May be called from any thread.
  static void Take(Object* object);
  // Frees all kept objects, and then the objects that only these had kept alive. Called at the end of each frame.
  static void Free();
};

struct LetGo {
  void operator()(Object* object) const { Leftovers::Take(object); }
};

// Makes a plain object that several owners share. Once the last owner releases the object, references to it test as
// missing.
template <class T, class... Args>
std::shared_ptr<T> Make(Args&&... args) {
  return std::shared_ptr<T>(new T(std::forward<Args>(args)...), LetGo{});
}

}  // namespace engine
