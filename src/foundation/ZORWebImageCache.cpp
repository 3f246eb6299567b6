#include "foundation/ZORWebImageCache.h"

#include <algorithm>
#include <filesystem>
#include <system_error>
#include <utility>

#include "engine/core/Text.h"
#include "engine/net/Http.h"
#include "foundation/DelegateExtensions.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {

namespace {

namespace fs = std::filesystem;

constexpr const char* WEB_IMAGE_COMPLETED_DOWNLOADS = "WEB_IMAGE_COMPLETED_DOWNLOADS";
constexpr char SEPARATOR = '\x02';

// The file name at the end of an address. Empty when the name could lead out of the cache's folder, since a server
// chooses it.
std::string FileNameOf(std::string_view url) {
  const std::string_view name = url.substr(url.find_last_of('/') + 1);
  const bool isSafe = name != "." && name != ".." && std::none_of(name.begin(), name.end(), [](char c) {
                        return c == '\\' || static_cast<uint8_t>(c) < ' ';
                      });
  return isSafe ? std::string(name) : std::string();
}

void Delete(const fs::path& file) {
  std::error_code ignored;
  fs::remove(file, ignored);
}

std::vector<fs::path> FilesIn(const std::string& folder) {
  std::vector<fs::path> files;
  std::error_code error;
  for (fs::directory_iterator at(folder, error), end; !error && at != end; at.increment(error)) {
    if (at->is_regular_file(error)) files.push_back(at->path());
  }
  return files;
}

}  // namespace

ZORWebImageCache::ZORWebImageCache(std::string argCacheDirectoryFilepath)
    : cacheDirectoryFilepath(std::move(argCacheDirectoryFilepath)) {
  std::error_code ignored;  // without the folder, every download fails and reports that
  fs::create_directories(cacheDirectoryFilepath, ignored);
}

std::string ZORWebImageCache::GetFilepathForUrl(const std::string& argUrl) const {
  const std::string name = FileNameOf(argUrl);
  return name.empty() ? name : (fs::path(cacheDirectoryFilepath) / name).string();
}

bool ZORWebImageCache::IsImageCached(const std::string& argUrl) const {
  const std::string name = FileNameOf(argUrl);
  std::error_code ignored;
  return !imagesSizeChecking.contains(argUrl) && !imagesDownloading.contains(name) &&
         completedDownloads.contains(name) && fs::exists(GetFilepathForUrl(argUrl), ignored);
}

// --- Loading ---

std::shared_ptr<const engine::HttpTransfer> ZORWebImageCache::CacheImage(const std::string& argUrl,
                                                                         int32_t argTimeoutSeconds,
                                                                         OnImageCached argOnCompleted) {
  const std::string name = FileNameOf(argUrl);
  if (name.empty()) {
    DelegateExtensions::InvokeNullCheck(argOnCompleted, argUrl, false);
    return nullptr;
  }
  imagesCachedThisSession.insert(name);
  if (const auto running = imagesDownloading.find(name); running != imagesDownloading.end()) {
    running->second.waiters.push_back({argUrl, std::move(argOnCompleted)});
    return running->second.transfer;
  }
  const std::string path = GetFilepathForUrl(argUrl);
  std::error_code ignored;
  if (completedDownloads.contains(name) && fs::exists(path, ignored)) {
    DelegateExtensions::InvokeNullCheck(argOnCompleted, argUrl, true);
    return nullptr;
  }
  Delete(path);  // left by an interrupted download
  completedDownloads.erase(name);
  const auto transfer = ZORNetworkingManager::DownloadImageUrlToFile(
      argUrl, path, argTimeoutSeconds, {this, [this, name](bool success) { OnDownloaded(name, success); }});
  imagesDownloading[name] = {transfer, {{argUrl, std::move(argOnCompleted)}}};
  return transfer;
}

void ZORWebImageCache::OnDownloaded(const std::string& fileName, bool success) {
  const auto download = imagesDownloading.extract(fileName);
  const fs::path file = fs::path(cacheDirectoryFilepath) / fileName;
  std::error_code ignored;
  const bool isThere = success && fs::exists(file, ignored);  // DeleteAll may have run meanwhile
  if (isThere) {
    completedDownloads.insert(fileName);
  } else {
    Delete(file);
  }
  TriggerAllDownloadsCompletedIfNeeded();
  for (const Waiter& waiter : download.mapped().waiters) {
    DelegateExtensions::InvokeNullCheck(waiter.onCompleted, waiter.url, isThere);
  }
}

void ZORWebImageCache::CacheImageWithSizeLimit(const std::string& argUrl, int64_t argMaxBytes,
                                               int32_t argTimeoutSeconds, OnImageCached argOnCompleted) {
  const std::string name = FileNameOf(argUrl);
  if (!name.empty()) imagesCachedThisSession.insert(name);
  if (name.empty() || IsImageCached(argUrl)) {
    return DelegateExtensions::InvokeNullCheck(argOnCompleted, argUrl, !name.empty());
  }
  std::vector<SizeWaiter>& waiters = imagesSizeChecking[argUrl];
  waiters.push_back({argMaxBytes, argTimeoutSeconds, std::move(argOnCompleted)});
  if (waiters.size() > 1) return;
  ZORNetworkingManager::GetFileSize(argUrl, argTimeoutSeconds, {this, [this, argUrl](bool success, int64_t size) {
                                                                  OnSizeKnown(argUrl, success, size);
                                                                }});
}

void ZORWebImageCache::OnSizeKnown(const std::string& url, bool success, int64_t size) {
  const auto check = imagesSizeChecking.extract(url);
  for (const SizeWaiter& waiter : check.mapped()) {
    if (success && size > 0 && size <= waiter.maxBytes) {
      CacheImage(url, waiter.timeoutSeconds, waiter.onCompleted);
    } else {
      DelegateExtensions::InvokeNullCheck(waiter.onCompleted, url, false);
    }
  }
  TriggerAllDownloadsCompletedIfNeeded();
}

void ZORWebImageCache::TriggerAllDownloadsCompletedIfNeeded() {
  if (!isLoading()) DelegateExtensions::InvokeAndClear(onAllDownloadsCompleted);
}

void ZORWebImageCache::WaitForAllDownloadsToComplete(engine::Callback<> argOnCompleted) {
  if (isLoading()) {
    onAllDownloadsCompleted += std::move(argOnCompleted);
  } else {
    DelegateExtensions::InvokeNullCheck(argOnCompleted);
  }
}

// --- Cleaning up ---

void ZORWebImageCache::DeleteUnusedImages() {
  for (const fs::path& file : FilesIn(cacheDirectoryFilepath)) {
    const std::string name = file.filename().string();
    if (imagesCachedThisSession.contains(name)) continue;
    Delete(file);
    completedDownloads.erase(name);
  }
}

void ZORWebImageCache::DeleteAll() {
  for (const fs::path& file : FilesIn(cacheDirectoryFilepath)) Delete(file);
  completedDownloads.clear();
}

// --- Saving ---

void ZORWebImageCache::SaveMyData(ZAVIStorageWriter& argWriter) {
  std::string names;
  for (const std::string& name : completedDownloads) (names += name) += SEPARATOR;
  argWriter.SetString(WEB_IMAGE_COMPLETED_DOWNLOADS, names);
}

void ZORWebImageCache::LoadMyData(ZAVIStorageReader& argReader) {
  const std::vector<std::string> names =
      engine::Split(argReader.GetString(WEB_IMAGE_COMPLETED_DOWNLOADS, ""), {&SEPARATOR, 1}, engine::EmptyParts::Drop);
  completedDownloads = {names.begin(), names.end()};
}

}  // namespace ZOR
