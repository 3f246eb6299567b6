#include "foundation/ZORAssetLoaders.h"

#include <filesystem>
#include <map>

#include "engine/core/Log.h"
#include "engine/core/PerGame.h"

namespace ZOR {

namespace {

namespace fs = std::filesystem;

constexpr std::string_view kResources = "Resources/";

// What follows a dot is an extension only when there is such a file. Else the dot belongs to the name.
std::string WithoutExtension(const std::string& path) {
  return engine::Assets::Exists(path) ? fs::path(path).replace_extension().string() : path;
}

}  // namespace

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

ZORAsset<engine::Texture> ZORFileAssetLoader::LoadTexture(const std::string& argFilePath,
                                                          const engine::TextureOptions& argOptions) {
  static engine::PerGame<std::map<std::pair<std::string, fs::file_time_type>, std::weak_ptr<engine::Texture>>> loaded;
  std::error_code error;
  const fs::file_time_type written = fs::last_write_time(argFilePath, error);
  if (error) return {};

  std::erase_if(*loaded, [](const auto& entry) { return entry.second.expired(); });
  std::weak_ptr<engine::Texture>& known = (*loaded)[{argFilePath, written}];
  std::shared_ptr<engine::Texture> texture = known.lock();
  if (!texture) {
    texture = engine::Texture::FromFile(argFilePath, argOptions);
    if (texture) texture->name(argFilePath);
    known = texture;
  }
  return ZORAsset<engine::Texture>(std::move(texture));
}

}  // namespace ZOR
