#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace engine {
class HttpTransfer;
}

namespace ZOR {

// Pictures from the web, kept as files in a folder of their own: each is loaded once, and what an interrupted download
// has left is never taken for a picture. A file has the name with which its address ends, so two addresses that end
// alike share one.
//
//   cache->CacheImage(address, 30, {this, [this](const std::string& address, bool isThere) { … }});
class ZORWebImageCache final : public engine::Object, public virtual ZAVISaveable {
 public:
  // The address, and whether its file is there.
  using OnImageCached = engine::Callback<const std::string&, bool>;

  // Makes the folder.
  explicit ZORWebImageCache(std::string argCacheDirectoryFilepath);

  // The download, to watch its progress; none when there is nothing to load. A time-out of 0 waits as long as it takes.
  std::shared_ptr<const engine::HttpTransfer> CacheImage(const std::string& argUrl, int32_t argTimeoutSeconds,
                                                         OnImageCached argOnCompleted = nullptr);
  // Loads only what the server says is no larger.
  void CacheImageWithSizeLimit(const std::string& argUrl, int64_t argMaxBytes, int32_t argTimeoutSeconds,
                               OnImageCached argOnCompleted = nullptr);
  bool IsImageCached(const std::string& argUrl) const;
  // Empty for an address that ends in no file name.
  std::string GetFilepathForUrl(const std::string& argUrl) const;
  // At once when nothing is being loaded.
  void WaitForAllDownloadsToComplete(engine::Callback<> argOnCompleted);

  // Those that nobody has asked for since the game was started.
  void DeleteUnusedImages();
  void DeleteAll();

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  struct Waiter {
    std::string url;
    OnImageCached onCompleted;
  };
  struct Download {
    std::shared_ptr<const engine::HttpTransfer> transfer;
    std::vector<Waiter> waiters;
  };
  struct SizeWaiter {
    int64_t maxBytes;
    int32_t timeoutSeconds;
    OnImageCached onCompleted;
  };

  void OnDownloaded(const std::string& fileName, bool success);
  void OnSizeKnown(const std::string& url, bool success, int64_t size);
  void TriggerAllDownloadsCompletedIfNeeded();
  bool isLoading() const { return !imagesDownloading.empty() || !imagesSizeChecking.empty(); }

  const std::string cacheDirectoryFilepath;
  std::set<std::string, std::less<>> completedDownloads;  // by file name, as all but one of these
  std::set<std::string, std::less<>> imagesCachedThisSession;
  std::map<std::string, std::vector<SizeWaiter>, std::less<>> imagesSizeChecking;  // by address
  std::map<std::string, Download, std::less<>> imagesDownloading;
  engine::CallbackList<> onAllDownloadsCompleted;
};

}  // namespace ZOR
