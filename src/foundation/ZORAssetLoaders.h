#pragma once

#include <string>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/render/Texture.h"
#include "foundation/ZORAsset.h"

namespace ZOR {

// Three places from which pictures, sounds and the like are loaded when they are needed. All of them answer at once,
// with an empty handle when there is nothing.

// Bundles: folders of assets that belong together. Names may carry an extension.
class ZORAssetBundleAssetLoader {
 public:
  template <class T>
  static ZORAsset<T> LoadAsset(const std::string& argAssetBundlePath, const std::string& argAssetPath) {
    if (!CheckBundle(argAssetBundlePath)) return {};
    return ZORAsset<T>(engine::Assets::Load<T>(PathOf(argAssetBundlePath, argAssetPath)));
  }
  // In the order of their names.
  template <class T>
  static std::vector<ZORAsset<T>> LoadAllAssetsFromBundle(const std::string& argAssetBundlePath) {
    std::vector<ZORAsset<T>> assets;
    if (!CheckBundle(argAssetBundlePath)) return assets;
    for (auto& asset : engine::Assets::LoadAll<T>(GetAssetBundlePathForCurrentPlatform(argAssetBundlePath))) {
      assets.emplace_back(std::move(asset));
    }
    return assets;
  }
  // The bundle's folder, below the asset folders.
  static std::string GetAssetBundlePathForCurrentPlatform(const std::string& argAssetBundlePath);

 private:
  static bool CheckBundle(const std::string& bundle);
  static std::string PathOf(const std::string& bundle, const std::string& asset);
};

// What lies among the packaged assets: the same paths as everywhere.
class ZORResourcesAssetLoader {
 public:
  template <class T>
  static ZORAsset<T> LoadAsset(const std::string& argAssetPath) {
    const std::string path = GetResourcesPath(argAssetPath);
    if (path.empty()) return {};
    ZORAsset<T> asset(engine::Assets::Load<T>(path));
    if (!asset) LogMissing(path);
    return asset;
  }
  // Without what leads to the folder "Resources/", and without the extension.
  static std::string GetResourcesPath(const std::string& argFullPath);

 private:
  static void LogMissing(const std::string& path);
};

// Pictures anywhere on the device, such as downloaded ones. A file that was written anew is another picture; those who
// hold the old one keep it.
class ZORFileAssetLoader {
 public:
  static ZORAsset<engine::Texture> LoadTexture(const std::string& argFilePath,
                                               const engine::TextureOptions& argOptions);
};

}  // namespace ZOR
