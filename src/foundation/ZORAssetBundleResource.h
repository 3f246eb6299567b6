#pragma once

#include <memory>
#include <string>
#include <utility>

#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORAssetLoaders.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

// Names an asset in a bundle, for definitions whose pictures are loaded when they are needed.
class ZORAssetBundleResourceDefinition {
 public:
  ZORAssetBundleResourceDefinition() = default;
  ZORAssetBundleResourceDefinition(std::string argAssetBundleName, std::string argResourceName)
      : _assetBundleName(std::move(argAssetBundleName)), _resourceName(std::move(argResourceName)) {}

  const std::string& assetBundleName() const { return _assetBundleName; }
  const std::string& resourceName() const { return _resourceName; }
  bool IsSet() const { return !_assetBundleName.empty() && _assetBundleName != "None" && !_resourceName.empty(); }

  template <class T>
  ZORAsset<T> LoadAsset() const {
    if (_assetBundleName.empty()) {
      ZORLogger::LogError("Failed to load asset. AssetBundle name was null.");
    } else if (_resourceName.empty()) {
      ZORLogger::LogError("Failed to load asset. Resource name was null.");
    } else {
      return ZORAssetBundleAssetLoader::LoadAsset<T>(_assetBundleName, _resourceName);
    }
    return {};
  }

  void Fields(engine::FieldVisitor& fields) {
    fields("assetBundleName", _assetBundleName);
    fields("resourceName", _resourceName);
  }

 private:
  std::string _assetBundleName;
  std::string _resourceName;
};

template <class T>
class ZORAssetBundleResourceDefinitionTyped : public ZORAssetBundleResourceDefinition {
 public:
  using ZORAssetBundleResourceDefinition::ZORAssetBundleResourceDefinition;

  ZORAsset<T> LoadAsset() const { return ZORAssetBundleResourceDefinition::LoadAsset<T>(); }
};
using ZORAssetBundleTextureResourceDefinition = ZORAssetBundleResourceDefinitionTyped<engine::Texture>;
using ZORAssetBundleSpriteResourceDefinition = ZORAssetBundleResourceDefinitionTyped<engine::Sprite>;
using ZORAssetBundleScriptableObjectResourceDefinition = ZORAssetBundleResourceDefinitionTyped<engine::Definition>;

// Loads the asset of a ZORAssetBundleResourceDefinition when it is first asked for, and keeps it.
template <class T>
class ZORAssetBundleResource {
 public:
  std::shared_ptr<T> GetAsset(const ZORAssetBundleResourceDefinition& argDefinition) {
    if (!_asset) {
      _asset = argDefinition.LoadAsset<T>();
      if (!_asset) {
        ZORLogger::LogErrorFormat("Unable to load asset ({0}) from AssetBundle ({1})", argDefinition.resourceName(),
                                  argDefinition.assetBundleName());
      }
    }
    return _asset.asset();
  }
  void UnloadIfNeeded() { _asset.Unload(); }
  bool isLoaded() const { return _asset.isLoaded(); }

 private:
  ZORAsset<T> _asset;
};

}  // namespace ZOR
