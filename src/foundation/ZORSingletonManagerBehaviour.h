#pragma once

#include <typeinfo>

#include "foundation/ZAVISaveable.h"
#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

class ZORSingletonManager : public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  // The manager's own class, for example to name the manager in an error.
  virtual const std::type_info& singletonType() const = 0;
};

// A singleton that the app root updates, saves and loads, in a fixed order. Override DoFirstUpdate, DoUpdate,
// SaveMyData and LoadMyData as needed. A plain base class (Base) that overrides these functions must inherit
// ZAVIUpdatable and ZAVISaveable itself.
template <class T, class Base = engine::Component>
class ZORSingletonManagerBehaviour : public ZORSingletonBehaviour<T, Base>, public virtual ZORSingletonManager {
 public:
  const std::type_info& singletonType() const override { return typeid(T); }
};

}  // namespace ZOR
