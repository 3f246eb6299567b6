#pragma once

#include <string>

namespace engine {

// A random identifier of this installation. Each name has its own identifier, which is made at the first call and kept.
std::string InstallId(const std::string& name);

}  // namespace engine
