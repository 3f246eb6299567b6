#pragma once

#include <typeinfo>

#include "foundation/ZAVISaveable.h"
#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

// What all managers have in common.
class ZORSingletonManager : public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  // The class under which the others know it, and its rows stand in the app root's orders.
  virtual const std::type_info& singletonType() const = 0;
};

// A singleton that the app root updates, saves and loads, in its own fixed order. The class, or its plain base, has
// DoFirstUpdate, DoUpdate, SaveMyData and LoadMyData; a plain base inherits the two interfaces itself.
template <class T, class Base = engine::Component>
class ZORSingletonManagerBehaviour : public ZORSingletonBehaviour<T, Base>, public virtual ZORSingletonManager {
 public:
  const std::type_info& singletonType() const override { return typeid(T); }
};

}  // namespace ZOR
