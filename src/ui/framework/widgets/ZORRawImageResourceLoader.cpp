#include "ui/framework/widgets/ZORRawImageResourceLoader.h"

#include "engine/core/Log.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/ui/AspectFitter.h"
#include "engine/ui/RawImage.h"
#include "foundation/StringExtensions.h"
#include "foundation/ZORAssetLoaders.h"

namespace ZOR {

ENGINE_COMPONENT(ZORRawImageResourceLoader)

void ZORRawImageResourceLoader::FindRawImage() {
  if (!targetRawImage) targetRawImage = GetComponent<engine::RawImage>();
}

void ZORRawImageResourceLoader::OnEnable() {
  if (!isInSpriteMode && resourceTexture.IsSet()) LoadResourceAsset(resourceTexture.assetPath());
}

void ZORRawImageResourceLoader::LoadResourceAsset(const std::string& path) {
  assetToUnload = ZORResourcesAssetLoader::LoadAsset<engine::Texture>(path);
  if (!assetToUnload) {
    engine::LogWarning("Unable to load texture from Resources path: " + path);
    return;
  }
  SetTexture(assetToUnload.asset());
}

void ZORRawImageResourceLoader::UnloadResource() {
  if (targetRawImage && !isInSpriteMode) targetRawImage->texture(nullptr);
  assetToUnload.Unload();
}

void ZORRawImageResourceLoader::ChangeTexture(const std::string& path) {
  isInSpriteMode = false;
  UnloadResource();
  resourceTexture.assetPath(path);
  LoadResourceAsset(path);
}

void ZORRawImageResourceLoader::ChangeTexture(const std::shared_ptr<engine::Sprite>& sprite) {
  isInSpriteMode = true;
  UnloadResource();
  SetTexture(sprite->texture());
}

void ZORRawImageResourceLoader::SetTexture(std::shared_ptr<engine::Texture> texture) {
  FindRawImage();  // OnWake may not have run yet
  if (!targetRawImage) return;
  targetRawImage->texture(texture);
  if (!setAspectRatioInFitter || !texture) return;
  if (const auto fitter = GetComponent<engine::AspectFitter>()) {
    fitter->aspectRatio(static_cast<float>(texture->width()) / static_cast<float>(texture->height()));
  }
}

void ZORRawImageResourceLoader::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("resourceTexture", resourceTexture);
  fields("targetRawImage", targetRawImage);
  fields("setAspectRatioInFitter", setAspectRatioInFitter);
}

}  // namespace ZOR
