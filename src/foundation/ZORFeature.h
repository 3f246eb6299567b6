#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORIFeature : public virtual ZORSingletonManager {};

// A manager that joins the game by standing in its scene. The app root starts and updates features after all other
// managers, so a feature can add its parts to the lists of the others when it starts.
template <class T, class Base = engine::Component>
class ZORFeature : public ZORSingletonManagerBehaviour<T, Base>, public virtual ZORIFeature {};

}  // namespace ZOR
