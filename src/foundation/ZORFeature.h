#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORIFeature : public virtual ZORSingletonManager {};

// A manager that the app root finds in the scene. Features start after all other managers, so a feature can use those
// managers when it starts.
template <class T, class Base = engine::Component>
class ZORFeature : public ZORSingletonManagerBehaviour<T, Base>, public virtual ZORIFeature {};

}  // namespace ZOR
