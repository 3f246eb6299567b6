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

// Loads the picture of a raw image when the image is shown, and releases the picture when the image is hidden.
// This game doesn't use the class.
class ZORRawImageResourceLoader : public engine::Component {
 public:
  // Loads another picture from a file at once.
  void ChangeTexture(const std::string& path);
  // Shows the whole texture of a sprite. This texture is not released when the image is hidden.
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
  bool setAspectRatioInFitter = false;  // keeps the picture's proportions by the AspectFitter of the same object
  ZORAsset<engine::Texture> assetToUnload;
  bool isInSpriteMode = false;
};

}  // namespace ZOR
