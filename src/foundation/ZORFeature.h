#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORIFeature : public virtual ZORSingletonManager {};

// A manager that needs no row in the app root's tables: an object in the scene is enough. The app root starts features
// after all other managers. So a feature that starts can already add its parts to the lists of other managers.
template <class T, class Base = engine::Component>
class ZORFeature : public ZORSingletonManagerBehaviour<T, Base>, public virtual ZORIFeature {};

}  // namespace ZOR
