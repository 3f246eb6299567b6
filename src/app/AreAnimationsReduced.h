#pragma once

namespace ZOR {

// The player wants less to move. Then only the outcome shows.
bool AreAnimationsReduced();

}  // namespace ZOR
