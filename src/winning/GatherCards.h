#pragma once

#include <memory>
#include <vector>

#include "engine/core/Geometry.h"

namespace ZOR {

class ZORTweenerBase;

// The cards make room for words: they move into the middle of a part of the table, smaller if need be. For who plays
// these movements.
std::vector<std::shared_ptr<ZORTweenerBase>> GatherCards(const engine::Rect& room);

}  // namespace ZOR
