#include "foundation/ZORAssetLoaders.h"

#include <filesystem>
#include <map>

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"

namespace ZOR {

namespace {

namespace fs = std::filesystem;

constexpr std::string_view kResources = "Resources/";

// Removes the extension when there is a file of that name. Otherwise the dot belongs to the asset's name.
std::string WithoutExtension(const std::string& path) {
  return engine::Assets::Exists(path) ? fs::path(path).replace_extension().string() : path;
}

// The assets that a loader has handed out, by bundle and path.
using Loaded = std::map<std::pair<std::string, std::string>, std::weak_ptr<engine::Asset>>;
engine::PerGame<Loaded> fromBundles, fromResources;
// The pictures that were loaded from files, by path and by the time at which the file was written.
engine::PerGame<std::map<std::pair<std::string, fs::file_time_type>, std::weak_ptr<engine::Texture>>> fromFiles;

// The engine itself always keeps one reference to each packaged asset. Reports leave out this reference.
constexpr long kHeldByStore = 1;

template <class Key, class T>
std::string ListOf(std::map<Key, std::weak_ptr<T>>& loaded, long othersThatHold) {
  std::erase_if(loaded, [othersThatHold](const auto& entry) { return entry.second.use_count() <= othersThatHold; });
  std::string text;
  for (const auto& [key, weak] : loaded) {
    const std::shared_ptr<T> asset = weak.lock();
    text += engine::Format("\nAsset: {0} Type: {1} RefCount: {2}", asset->name(), engine::TypeNameOf(typeid(*asset)),
                           asset.use_count() - 1 - othersThatHold);
  }
  return text;
}

}  // namespace

void ZORAssetBundleAssetLoader::Note(const std::string& bundle, const std::string& path,
                                     const std::shared_ptr<engine::Asset>& asset) {
  if (asset) (*fromBundles)[{bundle, path}] = asset;
}

void ZORAssetBundleAssetLoader::DebugOutputLoadedAssets() {
  const std::string assets = ListOf(*fromBundles, kHeldByStore);
  std::map<std::string, int32_t> bundles;
  for (const auto& [key, asset] : *fromBundles) ++bundles[key.first];
  std::string text = engine::Format(
      "ZORAssetBundleAssetLoader - OpenAssets: {0} OpenAssetBundles: {1}\nOpen Assets ({0}):{2}\nOpen AssetBundles "
      "({1}):",
      fromBundles->size(), bundles.size(), assets);
  for (const auto& [bundle, count] : bundles) {
    text += engine::Format("\nAssetBundle: {0} RefCount: {1}", bundle, count);
  }
  engine::LogInfo(text);
}

void ZORResourcesAssetLoader::Note(const std::string& path, const std::shared_ptr<engine::Asset>& asset) {
  if (asset) (*fromResources)[{"", path}] = asset;
}

void ZORResourcesAssetLoader::DebugOutputLoadedAssets() {
  const std::string assets = ListOf(*fromResources, kHeldByStore);
  engine::LogInfo(engine::Format("ZORResourcesAssetLoader - Assets: {0}{1}", fromResources->size(), assets));
}

std::string ZORAssetBundleAssetLoader::GetAssetBundlePathForCurrentPlatform(const std::string& argAssetBundlePath) {
  const std::string path = "AssetBundles/Android/" + argAssetBundlePath;
  return path.ends_with(".bundle") ? path : path + ".bundle";
}

bool ZORAssetBundleAssetLoader::CheckBundle(const std::string& bundle) {
  if (!bundle.empty() && engine::Assets::HasFolder(GetAssetBundlePathForCurrentPlatform(bundle))) return true;
  engine::LogError("AssetBundleLoader.Load() - Unable to load asset bundle from path: " + bundle);
  return false;
}

std::string ZORAssetBundleAssetLoader::PathOf(const std::string& bundle, const std::string& asset) {
  return WithoutExtension(GetAssetBundlePathForCurrentPlatform(bundle) + "/" + asset);
}

std::string ZORResourcesAssetLoader::GetResourcesPath(const std::string& argFullPath) {
  const size_t at = argFullPath.find(kResources);
  return WithoutExtension(at == std::string::npos ? argFullPath : argFullPath.substr(at + kResources.size()));
}

void ZORResourcesAssetLoader::LogMissing(const std::string& path) {
  engine::LogError("ZORResourcesAssetLoader - Unable to load asset from Resources path: " + path);
}

void ZORFileAssetLoader::DebugOutputLoadedAssets() {
  const std::string assets = ListOf(*fromFiles, 0);
  engine::LogInfo(engine::Format("ZORFileAssetLoader - Assets: {0}{1}", fromFiles->size(), assets));
}

ZORAsset<engine::Texture> ZORFileAssetLoader::LoadTexture(const std::string& argFilePath,
                                                          const engine::TextureOptions& argOptions) {
  std::error_code error;
  const fs::file_time_type written = fs::last_write_time(argFilePath, error);
  if (error) return {};

  std::erase_if(*fromFiles, [](const auto& entry) { return entry.second.expired(); });
  std::weak_ptr<engine::Texture>& known = (*fromFiles)[{argFilePath, written}];
  std::shared_ptr<engine::Texture> texture = known.lock();
  if (!texture) {
    texture = engine::Texture::FromFile(argFilePath, argOptions);
    if (texture) texture->name(argFilePath);
    known = texture;
  }
  return ZORAsset<engine::Texture>(std::move(texture));
}

}  // namespace ZOR
