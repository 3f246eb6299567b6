#pragma once

#include <string>
#include <string_view>

namespace engine {

// Enciphers texts in saved games that nobody else may read, such as sign-in tokens. The key stays in a file of this
// device that only its owner can open, so a copied saved game doesn't reveal the texts.
class Secrets {
 public:
  // Enciphers a text; an empty text stays empty. Throws std::system_error when no key can be made.
  static std::string Seal(std::string_view plain);
  // Deciphers a text. Empty when the text was sealed on another device or changed since.
  static std::string Open(std::string_view sealed);
};

}  // namespace engine
