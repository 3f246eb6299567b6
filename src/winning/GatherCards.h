#pragma once

#include <memory>
#include <vector>

#include "engine/core/Geometry.h"

namespace ZOR {

class ZORTweenerBase;

// Makes room for the words after a win: moves all visible cards into this part of the table, and shrinks them if
// necessary. Returns the tweens, which the caller must start.
std::vector<std::shared_ptr<ZORTweenerBase>> GatherCards(const engine::Rect& room);

}  // namespace ZOR
