#pragma once

#include <string>
#include <string_view>

namespace engine {

// For texts in saved games that nobody else may read, such as sign-in tokens: whoever copies the save, even to another
// device, can't. The key is made at the first use, in a file that only its owner can open.
class Secrets {
 public:
  // Empty stays empty. Throws std::system_error when there can't be a key.
  static std::string Seal(std::string_view plain);
  // Empty for what another device sealed, and for what was changed since.
  static std::string Open(std::string_view sealed);
};

}  // namespace engine
