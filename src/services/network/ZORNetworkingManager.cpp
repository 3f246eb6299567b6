#include "services/network/ZORNetworkingManager.h"

#include "app/ZORServerTimeManager.h"
#include "engine/core/Encoding.h"
#include "engine/core/Text.h"
#include "engine/net/Http.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

ENGINE_COMPONENT(ZORNetworkingManager)

namespace {

using Parameters = std::vector<ZAVRESTParameter>;

// The method's name in a request. An unsupported method is logged and gives an empty text.
std::string ConvertVerb(ZAVRESTMethod method) {
  if (method <= ZAVRESTMethod::HEAD) return std::string(engine::NameOf(method));
  ZORLogger::LogErrorFormat("ZORNetworkingManager - Unable to convert verb: {0}", method);
  return {};
}

// Joins both parts with exactly one slash.
std::string JoinAddress(std::string base, std::string_view request) {
  if (request.empty()) return base;
  if (base.ends_with('/') && request.starts_with('/')) {
    request.remove_prefix(1);
  } else if (!base.ends_with('/') && !request.starts_with('/')) {
    base += '/';
  }
  return base.append(request);
}

void AddParameters(const Parameters& parameters, engine::HttpRequest& request) {
  char separator = request.url.find('?') == std::string::npos ? '?' : '&';
  for (const ZAVRESTParameter& parameter : parameters) {
    switch (parameter.type) {
      case ZORParameterType::HttpHeader:
        request.SetHeader(parameter.name, parameter.value);
        break;
      case ZORParameterType::UploadData:
        if (request.method != "POST") break;
        request.SetHeader("Content-Type", parameter.name);
        request.body = parameter.value;
        break;
      case ZORParameterType::QueryString:
        request.url += std::exchange(separator, '&');
        request.url += engine::PercentEncode(parameter.name) + "=" + engine::PercentEncode(parameter.value);
        break;
    }
  }
}

void AnswerError(const ZORNetworkingManager::RESTResponseHandler& handler, std::string message, Parameters parameters) {
  ZAVRESTResponse response(std::move(message));
  response.requestedParameters = std::move(parameters);
  handler(response);
}

}  // namespace

std::shared_ptr<ZAVRESTRequest> ZORNetworkingManager::ExecuteAsyncRESTRequest(
    ZAVRESTMethod method, const std::string& baseURL, std::string_view request, RESTResponseHandler onResponse,
    Parameters parameters, int32_t timeOutSeconds) {
  engine::HttpRequest httpRequest{.url = JoinAddress(baseURL, request),
                                  .method = ConvertVerb(method),
                                  .timeout = static_cast<float>(timeOutSeconds)};
  if (const std::string userAgent = ZORUtil::GetUserAgentString(); !userAgent.empty()) {
    httpRequest.SetHeader("user-agent", userAgent);
  }
  AddParameters(parameters, httpRequest);

  if (httpRequest.method.empty() || !engine::Http::IsValidAddress(httpRequest.url)) {
    const std::string reason = "There was an exception requesting " + std::string(request);
    // The address isn't logged, since it may contain keys.
    ZORLogger::LogException("ExecuteRESTRequestFailed", reason, "No request can be made of this method and address");
    AnswerError(onResponse, reason, std::move(parameters));
    return nullptr;
  }

  const auto restRequest = engine::Make<ZAVRESTRequest>(std::move(onResponse));
  const auto onCompleted = [restRequest, url = httpRequest.url,
                            parameters = std::move(parameters)](const engine::HttpAnswer& answer) {
    ZAVRESTResponse response(answer, url);
    response.requestedParameters = parameters;
    restRequest->OnRequestComplete(response);
  };
  restRequest->restRequest =
      engine::Http::Send(std::move(httpRequest), engine::Callback<const engine::HttpAnswer&>(onCompleted));
  return restRequest;
}

Parameters ZORNetworkingManager::DictionaryToRestParameters(const Query& dictionary) {
  Parameters parameters;
  for (const auto& [name, value] : dictionary) parameters.push_back({name, value, ZORParameterType::QueryString});
  return parameters;
}

void ZORNetworkingManager::ExecuteAsyncKestrineRESTRequest(ZAVRESTMethod method, const std::string& baseURL,
                                                           std::string_view request, RESTResponseHandler onResponse,
                                                           Parameters parameters, int32_t timeOutSeconds,
                                                           Environment identityServiceEnvironment) {
  const auto manager = instance();
  if (!manager || !manager->kestrineNetworkAppToken.identityIDs) {
    AnswerError(onResponse, "ZORNetworkingManager is not initialized", std::move(parameters));
    return;
  }
  const engine::DateTime now = ZORServerTimeManager::Now();
  const auto send = [method, baseURL, command = std::string(request), onResponse, parameters = std::move(parameters),
                     timeOutSeconds](const std::string& token) {
    if (token.empty()) {
      AnswerError(onResponse, "Kestrine AppToken is invalid and cannot be refreshed", parameters);
      return;
    }
    Parameters withToken = {{"ApplicationToken", token, ZORParameterType::HttpHeader}};
    withToken.insert(withToken.end(), parameters.begin(), parameters.end());
    ExecuteAsyncRESTRequest(method, baseURL, command, onResponse, std::move(withToken), timeOutSeconds);
  };
  manager->kestrineNetworkAppToken.GetTokenAsync(now, identityServiceEnvironment, AppTokenContext::TokenCallback(send));
}

bool ZORNetworkingManager::IsIdentityEnvironmentConfigured(Environment environment) {
  const auto manager = instance();
  return manager && manager->kestrineNetworkAppToken.IsIdentityEnvironmentConfigured(environment);
}

std::string ZORNetworkingManager::UrlEncode(std::string_view text) {
  return engine::PercentEncode(text);
}

std::shared_ptr<engine::HttpTransfer> ZORNetworkingManager::GetFileSize(const std::string& url, int32_t timeoutSecs,
                                                                        engine::Callback<bool, int64_t> callback) {
  const auto onCompleted = [callback](const engine::HttpAnswer& answer) {
    int64_t size = answer.succeeded() ? 0 : -1;
    if (answer.succeeded()) engine::ParseWhole(answer.Header("Content-Length"), size);
    callback(answer.succeeded(), size);
  };
  return engine::Http::Send({.url = url, .method = "HEAD", .timeout = static_cast<float>(timeoutSecs)},
                            engine::Callback<const engine::HttpAnswer&>(onCompleted));
}

std::shared_ptr<engine::HttpTransfer> ZORNetworkingManager::DownloadImageUrlToFile(const std::string& url,
                                                                                   const std::string& filepath,
                                                                                   int32_t timeoutSecs,
                                                                                   engine::Callback<bool> callback) {
  const auto onCompleted = [callback](const engine::HttpAnswer& answer) { callback(answer.succeeded()); };
  return engine::Http::Send({.url = url, .timeout = static_cast<float>(timeoutSecs), .file = filepath},
                            engine::Callback<const engine::HttpAnswer&>(onCompleted));
}

std::shared_ptr<engine::HttpTransfer> ZORNetworkingManager::DownloadImageUrlToTexture(
    const std::string& url, bool readWrite, engine::Callback<const std::shared_ptr<engine::Texture>&> callback) {
  return engine::Http::LoadTexture(url, readWrite ? engine::Pixels::Keep : engine::Pixels::Drop,
                                   engine::Http::TextureLoaded(std::move(callback)));
}

void ZORNetworkingManager::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("kestrineNetworkAppToken", kestrineNetworkAppToken);
}

}  // namespace ZOR
