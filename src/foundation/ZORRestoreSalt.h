#pragma once

#include <string>
#include <string_view>

namespace ZOR {

// Customer support can restore a player's progress with a link. The link carries a code and a digest of that code and a
// secret salt. Each feature has its own salt, which is computed from the feature's name and the key QUARROW_RESTORE_KEY
// (CMakeLists.txt). A game that was built without the key accepts no such links.
struct ZORRestoreSalt {
  std::string_view feature;
  size_t length;

  bool IsHashRight(std::string_view argCode, std::string_view argHash) const;
  // Like IsHashRight, but logs a refused link with the text argRefusal, in which "{0}" stands for the code.
  bool Accepts(std::string_view argCode, std::string_view argHash, std::string_view argRefusal) const;
  std::string CalcHash(std::string_view argCode) const;  // the digest that support puts into a link
};

}  // namespace ZOR
