#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Callback.h"

namespace engine {

class Texture;
enum class Pixels : uint8_t;

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
  std::string url;
  std::string method = "GET";
  HttpHeaders headers;
  std::string body;
  float timeout = 0.0f;                       // seconds for the whole transfer; 0 waits as long as it takes
  std::string file;                           // receives the body, if a path is set; removed when the transfer fails
  bool allowFiles = false;                    // also accepts file:// addresses, for pictures that the player picked
  int64_t longestAnswer = int64_t{16} << 20;  // in bytes; the transfer of a longer answer fails

  // Adds a header, or replaces the one of the same name.
  void SetHeader(std::string_view name, std::string_view value);
};

enum class HttpResult : int32_t { Success, ErrorStatus, TimedOut, Failed };

struct HttpAnswer {
  HttpResult result = HttpResult::Failed;
  int32_t status = 0;  // 0 when no answer came
  HttpHeaders headers;
  std::string body;   // also set for an error status
  std::string error;  // what went wrong, in English; empty after a success
  std::string url;    // where the answer came from, after redirections

  bool succeeded() const { return result == HttpResult::Success; }
  // Finds a header by its name in any letter case. Empty when the answer has no such header.
  std::string_view Header(std::string_view name) const;
};

// A handle to a transfer under way. The transfer goes on when the handle is dropped.
class HttpTransfer : public Object {
 public:
  virtual bool isRunning() const = 0;
  virtual float uploadProgress() const = 0;  // 0 to 1
  virtual float downloadProgress() const = 0;
  virtual int64_t downloadedBytes() const = 0;
  // Ends the transfer. Its callback isn't called any more.
  virtual void Abort() = 0;
};

// Requests to servers. Each gets exactly one answer, on the main thread in a later frame, unless it is aborted.
// Certificates are checked. Redirections are followed, but a body, and headers that may carry credentials, only go to
// the host that the request named.
class Http {
 public:
  static std::shared_ptr<HttpTransfer> Send(HttpRequest request, Callback<const HttpAnswer&> done = {});
  // Loads a picture, also from a file:// address. If that fails, the callback gets a null texture and the reason.
  using TextureLoaded = Callback<const std::shared_ptr<Texture>&, const std::string&>;
  static std::shared_ptr<HttpTransfer> LoadTexture(const std::string& url, Pixels pixels, TextureLoaded done);

  // True if a request can be sent to this address.
  static bool IsValidAddress(std::string_view url);

  // Waits until all transfers have ended; their callbacks run in the next frame. False when that took too long.
  static bool Settle(double seconds = 10.0);
  // For tests: divides the time-outs of new requests by `factor`, so that nobody waits long for a silent server.
  static void Hurry(double factor);
};

}  // namespace engine
