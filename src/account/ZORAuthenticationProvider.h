#pragma once

#include <cstddef>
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

inline const ZORAuthenticationProviderRow& RowOf(ZORAuthenticationProvider provider) {
  static constexpr ZORAuthenticationProviderRow ROWS[] = {
      {"GOOGLE", "SignInwithGoogle", LocKey::ZOR::GOOGLE, LocKey::ZOR::CLOUD_SAVE_SIGN_OUT_GOOGLE},
      {"APPLE", "SignInwithApple", LocKey::ZOR::APPLE, LocKey::ZOR::CLOUD_SAVE_SIGN_OUT_APPLE}};
  return ROWS[static_cast<size_t>(provider)];
}

}  // namespace ZOR
