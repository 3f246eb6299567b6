#include "services/network/ZAVRESTResponse.h"

#include "engine/core/Format.h"
#include "engine/net/Http.h"

namespace ZOR {

namespace {

constexpr std::string_view RESPONSE_STRING_FORMAT = "[Response]:{0}\n[Status]:{1}\n[URL]:{2}\n[Content]:{3}";
constexpr std::string_view RESPONSE_STRING_ERROR_FORMAT =
    "[Response]:{0}\n[Status]:{1}\n[URL]:{2}\n[Error]:{3}\n[Content]:{4}";

ZORResponseStatus StatusOf(engine::HttpResult result) {
  if (result == engine::HttpResult::Success) return ZORResponseStatus::Completed;
  return result == engine::HttpResult::TimedOut ? ZORResponseStatus::TimedOut : ZORResponseStatus::Error;
}

}  // namespace

ZAVRESTResponse::ZAVRESTResponse(const engine::HttpAnswer& argAnswer, std::string argTargetUrl)
    : content(argAnswer.body),
      errorMessage(argAnswer.error),
      responseStatus(StatusOf(argAnswer.result)),
      statusCode(static_cast<ZORHttpStatusCode>(argAnswer.status)),
      targetUrl(std::move(argTargetUrl)) {}

ZAVRESTResponse::ZAVRESTResponse(std::string argErrorMessage) : errorMessage(std::move(argErrorMessage)) {}

std::string ZAVRESTResponse::ToString() const {
  if (errorMessage.empty()) {
    return engine::Format(RESPONSE_STRING_FORMAT, responseStatus, statusCode, targetUrl, content);
  }
  return engine::Format(RESPONSE_STRING_ERROR_FORMAT, responseStatus, statusCode, targetUrl, errorMessage, content);
}

}  // namespace ZOR
