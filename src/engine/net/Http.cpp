#include "engine/net/Http.h"

#include <curl/curl.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <mutex>
#include <thread>

#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/core/Text.h"
#include "engine/render/PictureDecoder.h"
#include "engine/render/Texture.h"
#include "engine/scene/Frame.h"

namespace engine {

namespace {

using Steady = std::chrono::steady_clock;

class Network;

PerGame<double> Haste(1.0);

struct FreeUrl {
  void operator()(CURLU* url) const { curl_url_cleanup(url); }
};

std::string UrlPart(const std::string& address, CURLUPart part, unsigned flags = 0) {
  const std::unique_ptr<CURLU, FreeUrl> url(curl_url());
  char* text = nullptr;
  if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), CURLU_URLENCODE) != CURLUE_OK ||
      curl_url_get(url.get(), part, &text, flags) != CURLUE_OK) {
    return {};
  }
  std::string result = text;
  curl_free(text);
  return result;
}

// Encodes blanks and the letters of other languages in an address, as browsers do. Empty when the address is invalid.
std::string EncodedAddress(std::string_view address) {
  return UrlPart(ReplaceAll(Trim(address), " ", "%20"), CURLUPART_URL);
}

// Scheme, host and port of an address. After a redirection, headers with credentials are only sent if these are still
// the same.
std::string Origin(const std::string& address) {
  return UrlPart(address, CURLUPART_SCHEME) + "://" + ToLower(UrlPart(address, CURLUPART_HOST)) + ":" +
         UrlPart(address, CURLUPART_PORT, CURLU_DEFAULT_PORT);
}

bool IsHarmless(std::string_view header) {
  static constexpr std::string_view kHarmless[] = {"user-agent", "accept", "accept-language", "content-type"};
  return std::any_of(std::begin(kHarmless), std::end(kHarmless),
                     [&](std::string_view name) { return EqualsIgnoringCase(header, name); });
}

// A request on its way, with its answer. The network's thread works on the transfer until it hands the transfer back;
// only then does the main thread read the answer.
class Transfer final : public HttpTransfer {
 public:
  Transfer(HttpRequest request, Callback<const HttpAnswer&> done, const std::shared_ptr<Network>& network)
      : _request(std::move(request)), _done(std::move(done)), _network(network) {
    _request.url = EncodedAddress(_request.url);
    if (_request.timeout > 0)
      _end = Steady::now() + std::chrono::milliseconds(static_cast<int64_t>(_request.timeout * 1000 / *Haste));
  }
  ~Transfer() override { Release(); }

  bool isRunning() const override { return _running; }
  float uploadProgress() const override { return _uploaded; }
  float downloadProgress() const override { return _downloaded; }
  int64_t downloadedBytes() const override { return _downloadedBytes; }
  void Abort() override;

  // The following functions are called on the network's thread.
  bool isAborted() const { return _aborted; }
  CURL* Start() {
    _answer.url = _request.url;
    return Open();
  }
  CURL* handle() const { return _handle; }
  // Ends the transfer, or follows a redirection. True when the transfer goes on at another address with a new handle.
  bool Finish(CURLcode code);
  void Cancel();

  // Called on the main thread.
  void Answer();

 private:
  static size_t OnHeader(char* data, size_t, size_t size, void* self);
  static size_t OnBody(char* data, size_t, size_t size, void* self);
  static int OnProgress(void* self, curl_off_t total, curl_off_t now, curl_off_t uploadTotal, curl_off_t uploaded);

  CURL* Open();
  void Release();
  bool OpenFile();
  bool CloseFile();
  void Follow(const std::string& target, long status);

  HttpRequest _request;
  Callback<const HttpAnswer&> _done;
  std::weak_ptr<Network> _network;
  std::optional<Steady::time_point> _end;
  HttpAnswer _answer;

  CURL* _handle = nullptr;
  curl_slist* _headers = nullptr;
  FILE* _file = nullptr;
  bool _madeFile = false;
  int _redirections = 0;
  bool _headersEnded = false;
  int64_t _received = 0;

  bool _running = true;
  std::atomic<bool> _aborted = false;
  std::atomic<float> _uploaded = 0.0f;
  std::atomic<float> _downloaded = 0.0f;
  std::atomic<int64_t> _downloadedBytes = 0;
};

// The thread on which all transfers of a game run side by side. It ends with the game.
class Network {
 public:
  static std::shared_ptr<Network>& Shared() {
    static PerGame<std::shared_ptr<Network>> shared;
    return *shared;
  }

  Network() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    _multi = curl_multi_init();
    _thread = std::thread([this] { Run(); });
  }
  ~Network() {
    _ending = true;
    Wake();
    _thread.join();
    curl_multi_cleanup(_multi);
  }

  void Add(std::shared_ptr<Transfer> transfer) {
    {
      const std::lock_guard guard(_lock);
      _added.push_back(std::move(transfer));
      ++_underWay;
    }
    Wake();
  }
  bool Settle(double seconds) {
    std::unique_lock guard(_lock);
    return _handedBack.wait_for(guard, std::chrono::duration<double>(seconds), [this] { return _underWay == 0; });
  }
  // Makes the thread look for new work at once.
  void Wake() { curl_multi_wakeup(_multi); }

 private:
  void Run() {
    while (!_ending) {
      StartAdded();
      DropAborted();
      int running = 0;
      curl_multi_perform(_multi, &running);
      HandBackFinished();
      constexpr int kLongestWait = 1000;  // milliseconds; Wake ends the waiting early
      curl_multi_poll(_multi, nullptr, 0, kLongestWait, nullptr);
    }
    for (const auto& transfer : _running) {
      curl_multi_remove_handle(_multi, transfer->handle());
      transfer->Cancel();
    }
    _running.clear();
  }

  void StartAdded() {
    std::vector<std::shared_ptr<Transfer>> added;
    {
      const std::lock_guard guard(_lock);
      added.swap(_added);
    }
    for (auto& transfer : added) {
      curl_multi_add_handle(_multi, transfer->Start());
      _running.push_back(std::move(transfer));
    }
  }

  void DropAborted() {
    for (size_t i = _running.size(); i-- > 0;) {
      if (!_running[i]->isAborted()) continue;
      curl_multi_remove_handle(_multi, _running[i]->handle());
      _running[i]->Cancel();
      HandBack(i);
    }
  }

  void HandBackFinished() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      const CURLcode code = message->data.result;
      CURL* handle = message->easy_handle;
      const auto found = std::find_if(_running.begin(), _running.end(),
                                      [handle](const auto& transfer) { return transfer->handle() == handle; });
      curl_multi_remove_handle(_multi, handle);
      if (found == _running.end()) continue;
      if ((*found)->Finish(code)) {
        curl_multi_add_handle(_multi, (*found)->handle());
      } else {
        HandBack(static_cast<size_t>(found - _running.begin()));
      }
    }
  }

  // Gives a finished transfer back to the main thread, which reports the answer and destroys the transfer.
  void HandBack(size_t index) {
    Frame::OnMainThread(Callback<>([transfer = std::move(_running[index])] { transfer->Answer(); }));
    _running.erase(_running.begin() + static_cast<std::ptrdiff_t>(index));
    const std::lock_guard guard(_lock);
    --_underWay;
    _handedBack.notify_all();
  }

  CURLM* _multi;
  std::thread _thread;
  std::atomic<bool> _ending = false;
  std::mutex _lock;
  std::condition_variable _handedBack;
  int _underWay = 0;
  std::vector<std::shared_ptr<Transfer>> _added;
  std::vector<std::shared_ptr<Transfer>> _running;  // used by the network's thread only
};

void Transfer::Abort() {
  if (!_running) return;
  _running = false;
  _done = nullptr;
  _aborted = true;
  if (const auto network = _network.lock()) network->Wake();
}

void Transfer::Answer() {
  if (!_running || _network.expired()) return;
  _running = false;
  const Callback<const HttpAnswer&> done = std::exchange(_done, nullptr);
  done(_answer);
}

size_t Transfer::OnHeader(char* data, size_t, size_t size, void* self) {
  auto& transfer = *static_cast<Transfer*>(self);
  const std::string_view line = Trim({data, size});
  if (line.starts_with("HTTP/")) {
    transfer._answer.headers.clear();  // drops the headers of an interim answer
    transfer._headersEnded = false;
  } else if (line.empty()) {
    transfer._headersEnded = true;
  } else if (const size_t colon = line.find(':'); colon != std::string_view::npos) {
    transfer._answer.headers.emplace_back(line.substr(0, colon), Trim(line.substr(colon + 1)));
  }
  return size;
}

size_t Transfer::OnBody(char* data, size_t, size_t size, void* self) {
  auto& transfer = *static_cast<Transfer*>(self);
  transfer._received += static_cast<int64_t>(size);
  if (transfer._received > transfer._request.longestAnswer) return 0;  // any other number than `size` ends the transfer
  long status = 0;
  curl_easy_getinfo(transfer._handle, CURLINFO_RESPONSE_CODE, &status);
  // Only a successful answer goes into the file, not the text of an error or a redirection.
  if (transfer._request.file.empty() || status >= 300) {
    transfer._answer.body.append(data, size);
    return size;
  }
  return transfer.OpenFile() ? std::fwrite(data, 1, size, transfer._file) : 0;
}

int Transfer::OnProgress(void* self, curl_off_t total, curl_off_t now, curl_off_t uploadTotal, curl_off_t uploaded) {
  auto& transfer = *static_cast<Transfer*>(self);
  transfer._downloadedBytes = now;
  if (total > 0) transfer._downloaded = static_cast<float>(now) / static_cast<float>(total);
  if (uploadTotal > 0) transfer._uploaded = static_cast<float>(uploaded) / static_cast<float>(uploadTotal);
  return 0;
}

CURL* Transfer::Open() {
  _handle = curl_easy_init();
  const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(_handle, option, value); };
  set(CURLOPT_URL, _answer.url.c_str());
  set(CURLOPT_PROTOCOLS_STR, _request.allowFiles && _redirections == 0 ? "http,https,file" : "http,https");
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_QUICK_EXIT, 1L);  // aborting, or closing the game, doesn't wait for a silent name server
  set(CURLOPT_HEADERFUNCTION, OnHeader);
  set(CURLOPT_HEADERDATA, this);
  set(CURLOPT_WRITEFUNCTION, OnBody);
  set(CURLOPT_WRITEDATA, this);
  set(CURLOPT_NOPROGRESS, 0L);
  set(CURLOPT_XFERINFOFUNCTION, OnProgress);
  set(CURLOPT_XFERINFODATA, this);
  if (_end) {
    const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(*_end - Steady::now()).count();
    set(CURLOPT_TIMEOUT_MS, static_cast<long>(std::max<int64_t>(left, 1)));
  }

  const std::string& method = _request.method;
  if (method == "HEAD") {
    set(CURLOPT_NOBODY, 1L);
  } else if (method == "POST" || method == "PUT" || !_request.body.empty()) {
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_request.body.size()));
    set(CURLOPT_POSTFIELDS, _request.body.c_str());
    set(CURLOPT_CUSTOMREQUEST, method.c_str());
  } else if (method != "GET") {
    set(CURLOPT_CUSTOMREQUEST, method.c_str());
  }

  const bool sameHost = _redirections == 0 || Origin(_answer.url) == Origin(_request.url);
  _headers = curl_slist_append(nullptr, "Expect:");
  for (const auto& [name, value] : _request.headers) {
    // A header without a value is written with a semicolon, by the library's rules.
    std::string line = value.empty() ? name + ";" : name + ": " + value;
    line.resize(std::min(line.size(), line.find_first_of("\r\n")));  // a line break would begin another header
    if (sameHost || IsHarmless(name)) _headers = curl_slist_append(_headers, line.c_str());
  }
  set(CURLOPT_HTTPHEADER, _headers);
  return _handle;
}

void Transfer::Release() {
  if (_handle) curl_easy_cleanup(std::exchange(_handle, nullptr));
  if (_headers) curl_slist_free_all(std::exchange(_headers, nullptr));
}

bool Transfer::OpenFile() {
  if (!_madeFile) _file = std::fopen(_request.file.c_str(), "wbe");
  _madeFile = _file != nullptr;
  return _madeFile;
}

bool Transfer::CloseFile() {
  return !_file || std::fclose(std::exchange(_file, nullptr)) == 0;
}

void Transfer::Cancel() {
  Release();
  CloseFile();
  if (_madeFile) std::remove(_request.file.c_str());
}

void Transfer::Follow(const std::string& target, long status) {
  ++_redirections;
  _answer = {.url = target};
  _received = 0;
  // As in browsers, 307 and 308 repeat the whole request, while other redirections turn a POST into a GET without a
  // body.
  if (status == 303 ? _request.method != "HEAD" : status < 303 && _request.method == "POST") {
    _request.method = "GET";
    _request.body.clear();
  }
  // Another server doesn't get the body, which may hold secrets.
  if (Origin(target) != Origin(_request.url)) _request.body.clear();
  Release();
  Open();
}

bool Transfer::Finish(CURLcode code) {
  long status = 0;
  const char* target = nullptr;
  curl_easy_getinfo(_handle, CURLINFO_RESPONSE_CODE, &status);
  curl_easy_getinfo(_handle, CURLINFO_REDIRECT_URL, &target);
  if (code == CURLE_OK && target) {
    constexpr int kMostRedirections = 20;
    if (_redirections < kMostRedirections) {
      Follow(target, status);
      return true;
    }
    code = CURLE_TOO_MANY_REDIRECTS;
  }

  _answer.status = static_cast<int32_t>(status);
  if (code == CURLE_OPERATION_TIMEDOUT) {
    _answer.result = HttpResult::TimedOut;
    _answer.error = "The time for the request ran out";
  } else if (_received > _request.longestAnswer) {
    _answer.error = "The answer is too long";
  } else if (code != CURLE_OK) {
    _answer.error = curl_easy_strerror(code);
  } else if (status > 0 && !_headersEnded) {  // cut off within the headers, which curl doesn't report as an error
    _answer.error = "The answer broke off";
  } else if (status >= 400) {
    _answer.result = HttpResult::ErrorStatus;
    _answer.error = "The server answered with status " + std::to_string(status);
  } else if (!_request.file.empty() && !(OpenFile() && CloseFile())) {
    _answer.error = "The file can't be written";
  } else {
    _answer.result = HttpResult::Success;
    _uploaded = _downloaded = 1.0f;
  }
  if (_answer.succeeded()) {
    Release();
  } else {
    Cancel();
  }
  return false;
}

}  // namespace

void HttpRequest::SetHeader(std::string_view name, std::string_view value) {
  for (auto& [ownName, ownValue] : headers) {
    if (!EqualsIgnoringCase(ownName, name)) continue;
    ownValue = value;
    return;
  }
  headers.emplace_back(name, value);
}

std::string_view HttpAnswer::Header(std::string_view name) const {
  for (const auto& [ownName, value] : headers) {
    if (EqualsIgnoringCase(ownName, name)) return value;
  }
  return {};
}

std::shared_ptr<HttpTransfer> Http::Send(HttpRequest request, Callback<const HttpAnswer&> done) {
  std::shared_ptr<Network>& network = Network::Shared();
  if (!network) network = std::make_shared<Network>();
  const auto transfer = Make<Transfer>(std::move(request), std::move(done), network);
  network->Add(transfer);
  return transfer;
}

std::shared_ptr<HttpTransfer> Http::LoadTexture(const std::string& url, Pixels pixels, TextureLoaded done) {
  const auto decode = [pixels, done](const HttpAnswer& answer) {
    std::shared_ptr<Texture> texture;
    if (answer.succeeded()) texture = Texture::FromImage(answer.body, {}, pixels);
    done(texture, answer.succeeded() && !texture ? "This is no picture" : answer.error);
  };
  HttpRequest request{.url = url, .allowFiles = true};
  if (url.starts_with("file:")) {
    request.longestAnswer = kLargestPictureFile;
    // A "file:" address contains a plain path, in which these signs aren't encoded yet.
    for (const auto& [sign, code] : {std::pair("%", "%25"), {"#", "%23"}, {"?", "%3F"}}) {
      request.url = ReplaceAll(request.url, sign, code);
    }
  }
  return Send(std::move(request), Callback<const HttpAnswer&>(decode));
}

bool Http::IsValidAddress(std::string_view url) {
  const std::string scheme = UrlPart(EncodedAddress(url), CURLUPART_SCHEME);
  return scheme == "http" || scheme == "https" || scheme == "file";
}

bool Http::Settle(double seconds) {
  const std::shared_ptr<Network>& network = Network::Shared();
  return !network || network->Settle(seconds);
}

void Http::Hurry(double factor) {
  *Haste = factor;
}

}  // namespace engine
