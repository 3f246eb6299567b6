#include "cards/playfield/ZORBackground.h"

#include "cards/playfield/ZORBackgroundDefinition.h"
#include "cards/playfield/ZORTableTone.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Texture.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

ENGINE_COMPONENT(ZORBackground)

void ZORBackground::OnWake() {
  // Both calls give this object its own mesh and material, so that a copy of the object can show another picture.
  GetComponent<engine::MeshFilter>()->mesh();
  GetComponent<engine::MeshRenderer>()->material();
}

void ZORBackground::ChangeBackground(engine::Ref<ZORBackgroundDefinition> argDefinition, float argWidth,
                                     float argHeight) {
  if (!argDefinition) {
    bgDefinition = nullptr;
    return SetBackgroundColor(engine::Color::White);
  }
  ZORAsset<engine::Texture> picture = argDefinition->LoadDefaultAsset();
  if (picture) {
    bgDefinition = argDefinition;
    loadedBackgroundAsset = std::move(picture);
    SetBackgroundTexture(loadedBackgroundAsset.asset(), bgDefinition->backgroundTint);
    SetBackgroundDimensions(argWidth, argHeight);
  } else if (bgDefinition) {
    return;
  }
  // Sets the colours of locked cards even if the game's first background has no picture. Otherwise locked cards would
  // be black.
  engine::Material::Globals().SetColor("_LockedPaper", argDefinition->lockedPaper);
  engine::Material::Globals().SetFloat("_LockedInk", argDefinition->lockedInk);
  ZORTableTone::Change(argDefinition->tone);
}

void ZORBackground::SetBackgroundDimensions(float argWidth, float argHeight) {
  if (!bgDefinition) return;
  ReloadBackground();
  // When the object is turned by 90 degrees, the quad needs the width and height before the turn.
  if (bgDefinition->RotateBackgroundIfNeeded(argWidth, argHeight, transform())) std::swap(argWidth, argHeight);
  ZORUtil::CreateSimpleQuadMesh(*GetComponent<engine::MeshFilter>()->mesh(), argWidth, argHeight,
                                bgDefinition->GetUVRectForBackground(argWidth, argHeight));
}

void ZORBackground::ReloadBackground() {
  if (!bgDefinition || !bgDefinition->ShouldReloadBackground()) return;
  ZORAsset<engine::Texture> picture = bgDefinition->LoadDefaultAsset();
  if (!picture) return;
  loadedBackgroundAsset = std::move(picture);
  SetBackgroundTexture(loadedBackgroundAsset.asset(), bgDefinition->backgroundTint);
}

void ZORBackground::SetBackgroundTexture(std::shared_ptr<engine::Texture> argTexture, const engine::Color& argTint) {
  if (!argTexture) return;
  GetComponent<engine::MeshRenderer>()->material()->mainTexture(std::move(argTexture));
  SetBackgroundColor(argTint);
}

void ZORBackground::SetBackgroundColor(const engine::Color& argColor) {
  GetComponent<engine::MeshRenderer>()->material()->color(argColor);
}

}  // namespace ZOR
