#pragma once

#include <string>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/render/Texture.h"
#include "foundation/ZORAsset.h"

namespace ZOR {

// Three loaders for pictures, sounds and other assets: from bundles, from the packaged assets, and from any file on the
// device. All of them answer at once, with an empty handle when there is no such asset.

// Loads from bundles: folders of assets that belong together. Names may have an extension.
class ZORAssetBundleAssetLoader {
 public:
  template <class T>
  static ZORAsset<T> LoadAsset(const std::string& argAssetBundlePath, const std::string& argAssetPath) {
    if (!CheckBundle(argAssetBundlePath)) return {};
    auto asset = engine::Assets::Load<T>(PathOf(argAssetBundlePath, argAssetPath));
    Note(argAssetBundlePath, argAssetPath, asset);
    return ZORAsset<T>(std::move(asset));
  }
  // Sorted by name.
  template <class T>
  static std::vector<ZORAsset<T>> LoadAllAssetsFromBundle(const std::string& argAssetBundlePath) {
    std::vector<ZORAsset<T>> assets;
    if (!CheckBundle(argAssetBundlePath)) return assets;
    for (auto& asset : engine::Assets::LoadAll<T>(GetAssetBundlePathForCurrentPlatform(argAssetBundlePath))) {
      Note(argAssetBundlePath, asset->name(), asset);
      assets.emplace_back(std::move(asset));
    }
    return assets;
  }
  // Returns the path of the bundle's folder within the asset folders.
  static std::string GetAssetBundlePathForCurrentPlatform(const std::string& argAssetBundlePath);
  // Logs all loaded assets and how many handles each of them has.
  static void DebugOutputLoadedAssets();

 private:
  static void Note(const std::string& bundle, const std::string& path, const std::shared_ptr<engine::Asset>& asset);
  static bool CheckBundle(const std::string& bundle);
  static std::string PathOf(const std::string& bundle, const std::string& asset);
};

// Loads packaged assets by their path.
class ZORResourcesAssetLoader {
 public:
  template <class T>
  static ZORAsset<T> LoadAsset(const std::string& argAssetPath) {
    const std::string path = GetResourcesPath(argAssetPath);
    if (path.empty()) return {};
    auto asset = engine::Assets::Load<T>(path);
    if (!asset) LogMissing(path);
    Note(path, asset);
    return ZORAsset<T>(std::move(asset));
  }
  // The path without the part up to "Resources/" and without the extension.
  static std::string GetResourcesPath(const std::string& argFullPath);
  static void DebugOutputLoadedAssets();

 private:
  static void Note(const std::string& path, const std::shared_ptr<engine::Asset>& asset);
  static void LogMissing(const std::string& path);
};

// Loads pictures from any file on the device, such as downloaded ones. When a file has been written again, its new
// picture is loaded; handles that already exist keep the old picture.
class ZORFileAssetLoader {
 public:
  static ZORAsset<engine::Texture> LoadTexture(const std::string& argFilePath,
                                               const engine::TextureOptions& argOptions);
  static void DebugOutputLoadedAssets();
};

}  // namespace ZOR
