#pragma once

#include <cstdint>

#include "ui/framework/localisation/LocKey.h"

namespace ZOR {

// The companies with whose accounts players can sign in.
enum class ZORAuthenticationProvider : int32_t { Google = 0, Apple = 1 };

struct ZORAuthenticationProviderRow {
  const char* type;        // name for servers and analytics
  const char* signInName;  // name of the sign-in button in analytics
  LocKey::ZOR name;
  LocKey::ZOR signOut;
};

const ZORAuthenticationProviderRow& RowOf(ZORAuthenticationProvider provider);

}  // namespace ZOR
