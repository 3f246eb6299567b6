#pragma once

namespace ZOR {

// Whether the player wants fewer animations. If so, show only the outcome.
bool AreAnimationsReduced();

}  // namespace ZOR
