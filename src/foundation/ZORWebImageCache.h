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

// Saves pictures from the web as files in a folder, so that each is downloaded only once. A file is named after the end
// of its address, so two addresses with the same end share a file.
//
//   cache->CacheImage(address, 30, {this, [this](const std::string& address, bool isThere) { … }});
class ZORWebImageCache final : public engine::Object, public virtual ZAVISaveable {
 public:
  // Receives the address, and whether its picture is in the cache.
  using OnImageCached = engine::Callback<const std::string&, bool>;

  // Creates the folder.
  explicit ZORWebImageCache(std::string argCacheDirectoryFilepath);

  // Returns the running download, so that its progress can be shown, or null when nothing is downloaded. With a
  // time-out of 0 the download may take as long as it needs.
  std::shared_ptr<const engine::HttpTransfer> CacheImage(const std::string& argUrl, int32_t argTimeoutSeconds,
                                                         OnImageCached argOnCompleted = nullptr);
  // Asks the server for the size first, and downloads only a picture of at most argMaxBytes.
  void CacheImageWithSizeLimit(const std::string& argUrl, int64_t argMaxBytes, int32_t argTimeoutSeconds,
                               OnImageCached argOnCompleted = nullptr);
  bool IsImageCached(const std::string& argUrl) const;
  // Empty when the address doesn't end in a file name.
  std::string GetFilepathForUrl(const std::string& argUrl) const;
  // Calls back at once when nothing is being downloaded.
  void WaitForAllDownloadsToComplete(engine::Callback<> argOnCompleted);

  // Deletes all pictures that weren't requested since the game was started.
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
  std::set<std::string, std::less<>> completedDownloads;  // file names
  std::set<std::string, std::less<>> imagesCachedThisSession;
  // The keys are addresses. All other lists here have file names instead.
  std::map<std::string, std::vector<SizeWaiter>, std::less<>> imagesSizeChecking;
  std::map<std::string, Download, std::less<>> imagesDownloading;
  engine::CallbackList<> onAllDownloadsCompleted;
};

}  // namespace ZOR
