#pragma once

#include <string>
#include <string_view>

namespace ZOR {

class ZORNetworkingUtil {
 public:
  // The address with this query parameter, in the place of an earlier one of its name or else at the end. Only what an
  // address can't hold as it is stays encoded.
  static std::string SetQueryParameter(std::string_view urlString, std::string_view parameterName,
                                       std::string_view value);
};

}  // namespace ZOR
