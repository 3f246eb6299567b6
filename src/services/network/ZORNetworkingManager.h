#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Dictionary.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/ZAVRESTRequest.h"
#include "services/network/ZAVRESTResponse.h"
#include "services/network/ZORNetworkAppToken.h"

namespace engine {
class Texture;
}

namespace ZOR {

// OPTIONS, PATCH and MERGE aren't supported.
enum class ZAVRESTMethod : int32_t { GET, POST, PUT, DELETE, HEAD, OPTIONS, PATCH, MERGE };

constexpr auto NamesOf(ZAVRESTMethod) {
  using E = ZAVRESTMethod;
  return engine::Names<E>({{"GET", E::GET},
                           {"POST", E::POST},
                           {"PUT", E::PUT},
                           {"DELETE", E::DELETE},
                           {"HEAD", E::HEAD},
                           {"OPTIONS", E::OPTIONS},
                           {"PATCH", E::PATCH},
                           {"MERGE", E::MERGE}});
}

// Sends requests to the maker's servers. Each handler is called once on the main thread, with an answer or an error,
// unless the request is cancelled. Failed requests aren't repeated.
//
//   const ZORNetworkingManager::Query query = {{"v", "1"}};
//   ZORNetworkingManager::ExecuteAsyncRESTRequest(ZAVRESTMethod::GET, baseURL->platformValue(), "deals/new",
//                                                 {this, &Deals::OnAnswer}, query);
class ZORNetworkingManager : public ZORSingletonManagerBehaviour<ZORNetworkingManager> {
 public:
  static constexpr int32_t DEFAULT_TIME_OUT_SECONDS = 60;
  static constexpr int32_t INIFINITE_TIME_OUT = -1;

  using RESTResponseHandler = engine::Callback<const ZAVRESTResponse&>;
  using Query = engine::Dictionary<std::string, std::string>;
  using Environment = ZORIdentityServiceEnvironment;

  // `request` is the part of the address after baseURL and can be empty. Upload data is only sent with POST. When the
  // address or method is invalid, the handler is called at once and the result is null.
  static std::shared_ptr<ZAVRESTRequest> ExecuteAsyncRESTRequest(ZAVRESTMethod method, const std::string& baseURL,
                                                                 std::string_view request,
                                                                 RESTResponseHandler onResponse = nullptr,
                                                                 std::vector<ZAVRESTParameter> parameters = {},
                                                                 int32_t timeOutSeconds = DEFAULT_TIME_OUT_SECONDS);
  // Takes the query parameters as a dictionary. This is a template so that a call with {} isn't ambiguous.
  template <std::same_as<Query> Parameters>
  static std::shared_ptr<ZAVRESTRequest> ExecuteAsyncRESTRequest(ZAVRESTMethod method, const std::string& baseURL,
                                                                 std::string_view request,
                                                                 RESTResponseHandler onResponse,
                                                                 const Parameters& parameters,
                                                                 int32_t timeOutSeconds = DEFAULT_TIME_OUT_SECONDS) {
    return ExecuteAsyncRESTRequest(method, baseURL, request, std::move(onResponse),
                                   DictionaryToRestParameters(parameters), timeOutSeconds);
  }
  static std::vector<ZAVRESTParameter> DictionaryToRestParameters(const Query& dictionary);

  // Sends a request with the application token, which the maker's own services demand. The token is requested first if
  // necessary. These requests need the manager in the scene.
  static void ExecuteAsyncKestrineRESTRequest(
      ZAVRESTMethod method, const std::string& baseURL, std::string_view request,
      RESTResponseHandler onResponse = nullptr, std::vector<ZAVRESTParameter> parameters = {},
      int32_t timeOutSeconds = DEFAULT_TIME_OUT_SECONDS,
      Environment identityServiceEnvironment = Environment::DefaultForBuildEnvironment);
  static bool IsIdentityEnvironmentConfigured(Environment environment);

  // Replaces all characters except letters, digits and "-._~" by the codes of their UTF-8 bytes, such as "%20".
  static std::string UrlEncode(std::string_view text);

  // The callback gets whether the server has answered, and the size in bytes. The size is 0 if the server doesn't know
  // it, and -1 after a failure.
  static std::shared_ptr<engine::HttpTransfer> GetFileSize(const std::string& url, int32_t timeoutSecs,
                                                           engine::Callback<bool, int64_t> callback);
  // The callback gets whether the file was downloaded. After a failure there is no file.
  static std::shared_ptr<engine::HttpTransfer> DownloadImageUrlToFile(const std::string& url,
                                                                      const std::string& filepath, int32_t timeoutSecs,
                                                                      engine::Callback<bool> callback);
  // The callback gets null after a failure. readWrite keeps the pixels in memory, so that code can read them.
  static std::shared_ptr<engine::HttpTransfer> DownloadImageUrlToTexture(
      const std::string& url, bool readWrite, engine::Callback<const std::shared_ptr<engine::Texture>&> callback);

  ZORNetworkAppToken kestrineNetworkAppToken;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
