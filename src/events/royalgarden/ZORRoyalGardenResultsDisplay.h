#pragma once

#include "engine/scene/Component.h"
#include "ui/game/results/ZAVIResultsEventDisplay.h"

namespace ZOR {

// The garden on the results screen.
class ZORRoyalGardenResultsDisplay : public engine::Component, public virtual ZAVIResultsEventDisplay {};

}  // namespace ZOR
