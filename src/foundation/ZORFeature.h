#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORIFeature : public virtual ZORSingletonManager {};

// A manager that joins the game by standing in its scene: the app root drives it after all those whose place among each
// other matters, and nobody has to name it. When it starts, the others have, so it adds what it has to their lists.
template <class T, class Base = engine::Component>
class ZORFeature : public ZORSingletonManagerBehaviour<T, Base>, public virtual ZORIFeature {};

}  // namespace ZOR
