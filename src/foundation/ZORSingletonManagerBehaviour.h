#pragma once

#include "foundation/ZAVISaveable.h"
#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

// A singleton that the app root updates, saves and loads, in its own fixed order. The class, or its plain base, has
// DoFirstUpdate, DoUpdate, SaveMyData and LoadMyData; a plain base inherits the two interfaces itself.
template <class T, class Base = engine::Component>
class ZORSingletonManagerBehaviour : public ZORSingletonBehaviour<T, Base>,
                                     public virtual ZAVIUpdatable,
                                     public virtual ZAVISaveable {};

}  // namespace ZOR
