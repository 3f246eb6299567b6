#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "foundation/ZORAsset.h"
#include "foundation/ZORStringBackedAsset.h"

namespace engine {
class RawImage;
class Sprite;
class Texture;
}  // namespace engine

namespace ZOR {

// Keeps the picture of a raw image in memory only while it shows.
class ZORRawImageResourceLoader : public engine::Component {
 public:
  // From a file, loaded at once.
  void ChangeTexture(const std::string& path);
  // The whole texture of a sprite, which somebody else keeps.
  void ChangeTexture(const std::shared_ptr<engine::Sprite>& sprite);
  void SetTexture(std::shared_ptr<engine::Texture> texture);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override { FindRawImage(); }
  void OnEnable() override;
  void OnDisable() override { UnloadResource(); }

 private:
  void FindRawImage();
  void LoadResourceAsset(const std::string& path);
  void UnloadResource();

  ZORStringBackedTextureAsset resourceTexture;
  engine::Ref<engine::RawImage> targetRawImage;
  bool setAspectRatioInFitter = false;  // of the same object
  ZORAsset<engine::Texture> assetToUnload;
  bool isInSpriteMode = false;
};

}  // namespace ZOR
