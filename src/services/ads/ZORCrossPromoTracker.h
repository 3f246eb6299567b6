#pragma once

#include <string>

namespace ZOR {

// Tells the maker's server that players have seen or tapped something. Nobody waits for its answer.
void SendCrossPromoTracker(const std::string& url);

}  // namespace ZOR
