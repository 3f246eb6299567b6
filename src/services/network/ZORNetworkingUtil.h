#pragma once

#include <string>
#include <string_view>

namespace ZOR {

class ZORNetworkingUtil {
 public:
  // Sets a query parameter of an address. A parameter that already has this name is replaced; otherwise the new one is
  // added at the end.
  static std::string SetQueryParameter(std::string_view urlString, std::string_view parameterName,
                                       std::string_view value);
};

}  // namespace ZOR
