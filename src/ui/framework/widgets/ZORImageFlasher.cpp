#include "ui/framework/widgets/ZORImageFlasher.h"

#include <cmath>

#include "engine/render/Material.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Graphic.h"
#include "foundation/ZORLogger.h"
#include "tween/ZORMaterialColorNamedTweener.h"

namespace ZOR {

ENGINE_COMPONENT(ZORImageFlasher)

namespace {

void ShowNoFlash(engine::Material& material) {
  material.SetColor(ZORImageFlasher::COLOR_ADD_PROPERTY_NAME, engine::Color::Clear);
  material.SetColor(ZORImageFlasher::COLOR_TINT_PROPERTY_NAME, engine::Color::White);
}

}  // namespace

void ZORImageFlasher::SetVisualParameters(const engine::Color& startingColor, const engine::Color& fullIntensityColor,
                                          ColorModificationType type) {
  flashStartingColor = startingColor;
  flashFullIntensityColor = fullIntensityColor;
  colorModificationType = type;
}

const char* ZORImageFlasher::GetMaterialColorProperty() const {
  return colorModificationType == ColorModificationType::Multiply ? COLOR_TINT_PROPERTY_NAME : COLOR_ADD_PROPERTY_NAME;
}

void ZORImageFlasher::SetFlashing(bool isFlashing, const ZORImageFlashing& options) {
  if (isFlashing == static_cast<bool>(flashTweener)) return;
  if (isFlashing) {
    if (PrepareMaterial()) StartFlashing(options);
    return;
  }
  flashTweener->Remove(/*argTweenValueToEnd=*/false);
  if (graphic) ShowNoFlash(*graphic->material());
}

bool ZORImageFlasher::PrepareMaterial() {
  if (!graphic) {
    ZORLogger::LogErrorFormat("ZORImageFlasher, gameObject:{0}, Missing graphic", name());
    return false;
  }
  if (!materialWithColorAddAndTint) {
    ZORLogger::LogErrorFormat("ZORImageFlasher, gameObject:{0}, Missing material", name());
    return false;
  }
  for (const char* property : {COLOR_ADD_PROPERTY_NAME, COLOR_TINT_PROPERTY_NAME}) {
    if (materialWithColorAddAndTint->Has(property)) continue;
    ZORLogger::LogErrorFormat("ZORImageFlasher, gameObject:{0}, material needs to have a {1} property", name(),
                              property);
    return false;
  }
  const std::shared_ptr<engine::Material> copy = materialWithColorAddAndTint->Copy();
  ShowNoFlash(*copy);
  graphic->material(copy);
  return true;
}

void ZORImageFlasher::StartFlashing(const ZORImageFlashing& options) {
  const engine::Color full =
      (flashFullIntensityColor * options.fullIntensityValue).WithAlpha(flashFullIntensityColor.a);
  flashTweener = ZORMaterialColorNamedTweener::GetPooledTween(flashStartingColor, full, graphic->material(),
                                                              GetMaterialColorProperty(),
                                                              {.duration = options.cycleLength,
                                                               .onComplete = {this, &ZORImageFlasher::Rest},
                                                               .playStyle = ZORTweenerBase::PlayStyle::Loop,
                                                               .runtimeLimit = options.runtimeLimit});
  flashTweener->customEaseMethod = ZORTweenerBase::DoCustomEaseDelType([peak = options.fullIntensityTime](float at) {
    const float flash = at < 2.0f * peak ? at : 0.0f;
    return (peak - std::abs(flash - peak)) / peak;
  });
  flashTweener->blockFrameRateLimiter(options.blockFrameRateLimiter);
  if (isOnlyLight) graphic->enabled(true);
  flashTweener->Start();
}

void ZORImageFlasher::Rest() {
  flashTweener = nullptr;
  if (isOnlyLight && graphic) graphic->enabled(false);
}

void ZORImageFlasher::OnDestroyed() {
  if (flashTweener) flashTweener->Remove(/*argTweenValueToEnd=*/false);
}

void ZORImageFlasher::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("graphic", graphic);
  fields("material", materialWithColorAddAndTint);
  fields("flashStartingColor", flashStartingColor);
  fields("flashFullIntensityColor", flashFullIntensityColor);
  fields("colorModificationType", colorModificationType);
  fields("isOnlyLight", isOnlyLight);
}

}  // namespace ZOR
