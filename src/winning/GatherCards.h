#pragma once

#include <memory>
#include <vector>

#include "engine/core/Geometry.h"

namespace ZOR {

class ZORTweenerBase;

// Moves the visible cards into a part of the table, smaller if need be, so that the words of a win have room. Answers
// the movements; the caller plays them.
std::vector<std::shared_ptr<ZORTweenerBase>> GatherCards(const engine::Rect& room);

}  // namespace ZOR
