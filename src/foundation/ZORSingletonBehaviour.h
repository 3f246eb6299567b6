#pragma once

#include "engine/core/PerGame.h"
#include "engine/core/Ref.h"
#include "engine/scene/Component.h"

namespace ZOR {

void LogSecondSingleton();

// A component that exists once in the scene and is found through instance(). T is the derived class itself. When T also
// needs a plain base class, pass that as Base: class ZAVUIManager : public ZORSingletonBehaviour<ZAVUIManager,
// ItsBase>.
template <class T, class Base = engine::Component>
class ZORSingletonBehaviour : public Base {
 public:
  // Missing until the component wakes and after it is destroyed. Using a missing instance throws MissingReference, so
  // test it first where it may be missing.
  static engine::Ref<T> instance() { return *_instance; }

 protected:
  // A derived class that overrides OnWake must call this one first.
  void OnWake() override {
    if (*_instance) {
      LogSecondSingleton();
    } else {
      *_instance = static_cast<T*>(this);
    }
    Base::OnWake();
  }

 private:
  inline static engine::PerGame<engine::Ref<T>> _instance;
};

}  // namespace ZOR
