#pragma once

#include <string>
#include <string_view>

namespace ZOR {

// Customer support gives things back to players by links. Such a link carries a code and its digest, which is made with
// a salt that only support knows. Each feature has a salt of its own, cut from the digest of its name and of the key
// QUARROW_RESTORE_KEY (CMakeLists.txt). A game that was built without the key takes no such link.
struct ZORRestoreSalt {
  std::string_view feature;
  size_t length;

  bool IsHashRight(std::string_view argCode, std::string_view argHash) const;
  // The same, and logs why a link did nothing. "{0}" in that text is the code.
  bool Accepts(std::string_view argCode, std::string_view argHash, std::string_view argRefusal) const;
  std::string CalcHash(std::string_view argCode) const;  // as support does
};

}  // namespace ZOR
