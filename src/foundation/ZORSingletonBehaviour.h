#pragma once

#include "engine/core/PerGame.h"
#include "engine/core/Ref.h"
#include "engine/scene/Component.h"

namespace ZOR {

void LogSecondSingleton();

// A component of which one copy lives in the scene and which all others find through instance(). T is the class itself.
// What a plain base of it does goes below: class ZAVUIManager : public ZORSingletonBehaviour<ZAVUIManager, ItsBase>.
template <class T, class Base = engine::Component>
class ZORSingletonBehaviour : public Base {
 public:
  // The copy that woke first. Missing before that and once it is destroyed; its use then throws MissingReference. Code
  // that may run without it tests it first.
  static engine::Ref<T> instance() { return *_instance; }

 protected:
  // A class with wake work of its own runs this one first.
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
