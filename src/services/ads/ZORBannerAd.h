#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// The strip that keeps room for the banner on a screen.
class ZORBannerAd : public engine::Component {};

}  // namespace ZOR
