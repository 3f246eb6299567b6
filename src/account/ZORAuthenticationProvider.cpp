#include "account/ZORAuthenticationProvider.h"

#include <cstddef>

#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR {

const ZORAuthenticationProviderRow& RowOf(ZORAuthenticationProvider provider) {
  static constexpr ZORAuthenticationProviderRow ROWS[] = {
      {"GOOGLE", "SignInwithGoogle", LocKey::ZOR::GOOGLE, LocKey::ZOR::CLOUD_SAVE_SIGN_OUT_GOOGLE},
      {"APPLE", "SignInwithApple", LocKey::ZOR::APPLE, LocKey::ZOR::CLOUD_SAVE_SIGN_OUT_APPLE}};
  return ROWS[static_cast<size_t>(provider)];
}

}  // namespace ZOR
