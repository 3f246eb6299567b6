#pragma once

#include <string>
#include <string_view>

#include "engine/assets/Assets.h"
#include "engine/core/Callback.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

namespace ZOR {

// Names an asset that is loaded only when it is needed. Files give the asset's path: tips="loading/Tips".
class ZORStringBackedAsset {
 public:
  static constexpr std::string_view RESOURCES_PREFIX = "Resources/";

  ZORStringBackedAsset() = default;
  explicit ZORStringBackedAsset(std::string path) : _assetPath(std::move(path)) {}

  engine::Callback<const std::string&> assetPathChanged;

  const std::string& assetPath() const { return _assetPath; }
  void assetPath(std::string path);
  bool IsSet() const { return !_assetPath.empty(); }

  // Loads an asset, a template (LoadFromResources<engine::SceneObject>), or a component of a template's top object. The
  // result is missing when the path is empty or leads to nothing of type T.
  template <class T>
  auto LoadFromResources() const {
    if constexpr (std::is_base_of_v<engine::Asset, T>) {
      return IsSet() ? engine::Assets::Load<T>(ResourcePath()) : nullptr;
    } else {
      const engine::Ref<engine::SceneObject> root = IsSet() ? engine::Assets::LoadTemplate(ResourcePath()) : nullptr;
      if constexpr (std::is_same_v<T, engine::SceneObject>) {
        return root;
      } else {
        return root ? root->GetComponent<T>() : engine::Ref<T>();
      }
    }
  }

 private:
  std::string ResourcePath() const;

  std::string _assetPath;
};

// Two names that tell a designer which kind of asset to choose.
using ZORStringBackedTextureAsset = ZORStringBackedAsset;
using ZORStringBackedGameObjectAsset = ZORStringBackedAsset;

}  // namespace ZOR

template <>
struct engine::FieldText<ZOR::ZORStringBackedAsset> {
  static bool Parse(std::string_view text, ZOR::ZORStringBackedAsset& value) {
    value = ZOR::ZORStringBackedAsset(std::string(text));
    return true;
  }
  static std::string Print(const ZOR::ZORStringBackedAsset& value) { return value.assetPath(); }
};
