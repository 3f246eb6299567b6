#pragma once

#include <cstdint>

#include "ui/framework/localisation/LocKey.h"

namespace ZOR {

// Whose account the player signs in with.
enum class ZORAuthenticationProvider : int32_t { Google = 0, Apple = 1 };

struct ZORAuthenticationProviderRow {
  const char* type;        // for servers and analytics
  const char* signInName;  // of its button, for analytics
  LocKey::ZOR name;
  LocKey::ZOR signOut;
};

const ZORAuthenticationProviderRow& RowOf(ZORAuthenticationProvider provider);

}  // namespace ZOR
