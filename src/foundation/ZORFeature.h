#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORIFeature : public virtual ZORSingletonManager {};

// A manager that the app root finds in the scene and starts after all other managers. When a feature starts, it can
// already add its parts to the lists of the others.
template <class T, class Base = engine::Component>
class ZORFeature : public ZORSingletonManagerBehaviour<T, Base>, public virtual ZORIFeature {};

}  // namespace ZOR
