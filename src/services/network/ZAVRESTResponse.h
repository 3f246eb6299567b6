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

// How a request ended. Only a Completed one is a whole answer: one that broke off may have the status code OK, too.
class ZAVRESTResponse {
 public:
  ZAVRESTResponse(const engine::HttpAnswer& argAnswer, std::string argTargetUrl);
  // Of a request that never went out.
  explicit ZAVRESTResponse(std::string argErrorMessage);

  std::string content;  // also that of an error status
  std::string errorMessage;
  ZORResponseStatus responseStatus = ZORResponseStatus::Error;
  ZORHttpStatusCode statusCode = ZORHttpStatusCode::Unauthorized;
  std::string targetUrl;
  // As they were given, so that a handler of several requests can tell them apart.
  std::vector<ZAVRESTParameter> requestedParameters;

  bool isOk() const { return responseStatus == ZORResponseStatus::Completed && statusCode == ZORHttpStatusCode::OK; }
  // All but the parameters. Not for the log where address or content hold a secret.
  std::string ToString() const;
};

}  // namespace ZOR
