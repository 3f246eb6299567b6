#pragma once

#include <string>

namespace ZOR {

// Requests an address of the maker's server, which counts what players have seen or tapped. The answer is ignored.
void SendCrossPromoTracker(const std::string& url);

}  // namespace ZOR
