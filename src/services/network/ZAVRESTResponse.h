#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "services/network/ZAVRESTParameter.h"
#include "services/network/ZORHttpStatusCode.h"

namespace engine {
struct HttpAnswer;
}

namespace ZOR {

enum class ZORResponseStatus : int32_t { None, Completed, Error, TimedOut, Aborted };

constexpr auto NamesOf(ZORResponseStatus) {
  using E = ZORResponseStatus;
  return engine::Names<E>({{"None", E::None},
                           {"Completed", E::Completed},
                           {"Error", E::Error},
                           {"TimedOut", E::TimedOut},
                           {"Aborted", E::Aborted}});
}

// The result of a request. Test responseStatus first, since an answer that was cut off can also have the status code
// OK.
class ZAVRESTResponse {
 public:
  ZAVRESTResponse(const engine::HttpAnswer& argAnswer, std::string argTargetUrl);
  // For a request that couldn't be sent.
  explicit ZAVRESTResponse(std::string argErrorMessage);

  std::string content;  // also set when the server reports an error
  std::string errorMessage;
  ZORResponseStatus responseStatus = ZORResponseStatus::Error;
  ZORHttpStatusCode statusCode = ZORHttpStatusCode::Unauthorized;
  std::string targetUrl;
  // The parameters of the request, so that one handler can serve several requests.
  std::vector<ZAVRESTParameter> requestedParameters;

  bool isOk() const { return responseStatus == ZORResponseStatus::Completed && statusCode == ZORHttpStatusCode::OK; }
  // The whole answer except requestedParameters. Don't log it when the address or content contains a secret.
  std::string ToString() const;
};

}  // namespace ZOR
