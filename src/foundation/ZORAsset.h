#pragma once

#include <memory>
#include <utility>

#include "engine/assets/Asset.h"

namespace ZOR {

// Keeps an asset loaded while a screen shows it. After the last handle of an asset is gone, the asset stays loaded for
// another 0.1 s, so that a screen which is closed and opened again doesn't read its pictures again.
//
//   _icon = ZORResourcesAssetLoader::LoadAsset<engine::Texture>("ui/gift");
//   if (_icon) image->texture(_icon.asset());
template <class T>
class ZORAsset {
 public:
  ZORAsset() = default;
  explicit ZORAsset(std::shared_ptr<T> asset);

  const std::shared_ptr<T>& asset() const { return _asset; }
  bool isLoaded() const { return _asset != nullptr; }
  explicit operator bool() const { return isLoaded(); }
  // Releases the asset before the handle is destroyed.
  void Unload() { _asset = nullptr; }

 private:
  std::shared_ptr<T> _asset;
};

// Keeps an asset loaded. When this object is destroyed, the asset stays loaded for another SECONDS_BEFORE_DESTRUCTION.
class ZORAssetHold {
 public:
  static constexpr float SECONDS_BEFORE_DESTRUCTION = 0.1f;

  explicit ZORAssetHold(std::shared_ptr<engine::Asset> asset) : _asset(std::move(asset)) {}
  ZORAssetHold(const ZORAssetHold&) = delete;
  ZORAssetHold& operator=(const ZORAssetHold&) = delete;
  ~ZORAssetHold();

 private:
  std::shared_ptr<engine::Asset> _asset;
};

template <class T>
ZORAsset<T>::ZORAsset(std::shared_ptr<T> asset) {
  if (!asset) return;
  T* const pointer = asset.get();
  _asset = std::shared_ptr<T>(std::make_shared<ZORAssetHold>(std::move(asset)), pointer);
}

}  // namespace ZOR
