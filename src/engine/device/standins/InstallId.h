#pragma once

#include <string>

namespace engine {

// An identifier of this installation under a name, made at random when it is first asked for and kept from then on.
std::string InstallId(const std::string& name);

}  // namespace engine
