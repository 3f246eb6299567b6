#pragma once

#include <cstdint>

#include "quarrow/QuarrowBoard.h"

namespace ZOR {

// Whether the Aces start where the shuffle put them, or each at the start of a row.
enum class QuarrowAces : uint8_t { InFirstColumn, AtRandom };

// The deal of a seed: the same on every device.
QuarrowBoard GetShuffledDeal(int32_t seed, QuarrowAces aces);

// Changes the places of Aces elsewhere with what lies first in the rows without one.
void MoveAllAcesFirst(QuarrowBoard& deal);

}  // namespace ZOR
