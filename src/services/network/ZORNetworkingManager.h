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

// The last three aren't supported.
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

// The way to the maker's servers. Requests need no manager in the scene, except for those with the application token.
// Every handler is called once, on the main thread, with the answer or an error, unless its request is cancelled.
// Nothing is tried again.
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

  // Asks for the request below the base address; it may be empty. Upload data only goes out with POST. When no request
  // can be made of this, the handler hears so at once and the answer is null.
  static std::shared_ptr<ZAVRESTRequest> ExecuteAsyncRESTRequest(ZAVRESTMethod method, const std::string& baseURL,
                                                                 std::string_view request,
                                                                 RESTResponseHandler onResponse = nullptr,
                                                                 std::vector<ZAVRESTParameter> parameters = {},
                                                                 int32_t timeOutSeconds = DEFAULT_TIME_OUT_SECONDS);
  // With a dictionary of query parameters. A template, so that {} clearly means no parameters.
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

  // The same with the application token, which proves to the maker's services that this game asks. It is fetched first
  // when there is none.
  static void ExecuteAsyncKestrineRESTRequest(
      ZAVRESTMethod method, const std::string& baseURL, std::string_view request,
      RESTResponseHandler onResponse = nullptr, std::vector<ZAVRESTParameter> parameters = {},
      int32_t timeOutSeconds = DEFAULT_TIME_OUT_SECONDS,
      Environment identityServiceEnvironment = Environment::DefaultForBuildEnvironment);
  static bool IsIdentityEnvironmentConfigured(Environment environment);

  // Everything but letters, digits and "-._~" becomes "%XX" of its UTF-8 bytes.
  static std::string UrlEncode(std::string_view text);

  // Whether it could be asked, and the size in bytes: 0 when the server doesn't say, -1 after a failure.
  static std::shared_ptr<engine::HttpTransfer> GetFileSize(const std::string& url, int32_t timeoutSecs,
                                                           engine::Callback<bool, int64_t> callback);
  // Whether the file is there. A failure leaves none.
  static std::shared_ptr<engine::HttpTransfer> DownloadImageUrlToFile(const std::string& url,
                                                                      const std::string& filepath, int32_t timeoutSecs,
                                                                      engine::Callback<bool> callback);
  // Null after a failure. Code can read the pixels of a readable texture.
  static std::shared_ptr<engine::HttpTransfer> DownloadImageUrlToTexture(
      const std::string& url, bool readWrite, engine::Callback<const std::shared_ptr<engine::Texture>&> callback);

  ZORNetworkAppToken kestrineNetworkAppToken;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
