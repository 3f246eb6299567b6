#pragma once

#include <cstdint>
#include <limits>
#include <memory>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Graphic;
class Material;
}  // namespace engine

namespace ZOR {

class ZORTweenerBase;

struct ZORImageFlashing {
  float fullIntensityValue = 0.9f;
  float cycleLength = 1.5f;  // in seconds
  // The brightest moment, as a share of the cycle. The flash ends after twice this time.
  float fullIntensityTime = 0.2f;
  bool blockFrameRateLimiter = true;
  float runtimeLimit = std::numeric_limits<float>::max();
};

// Whether the flash is added to the graphic's colours or multiplied with them.
enum class ZORImageFlasherColorModificationType : int32_t { Add = 0, Multiply = 1 };
constexpr auto NamesOf(ZORImageFlasherColorModificationType) {
  using E = ZORImageFlasherColorModificationType;
  return engine::Names<E>({{"Add", E::Add}, {"Multiply", E::Multiply}});
}

// Makes a graphic flash again and again, to draw the player's attention.
class ZORImageFlasher : public engine::Component {
 public:
  using ColorModificationType = ZORImageFlasherColorModificationType;

  // The graphic's material must have these properties.
  static constexpr const char* COLOR_ADD_PROPERTY_NAME = "_ColorAdd";
  static constexpr const char* COLOR_TINT_PROPERTY_NAME = "_ColorTint";

  void SetFlashing(bool isFlashing, const ZORImageFlashing& options = {});
  // The new colours are used from the next call of SetFlashing(true) on.
  void SetVisualParameters(const engine::Color& startingColor, const engine::Color& fullIntensityColor,
                           ColorModificationType type);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDestroyed() override;

 private:
  const char* GetMaterialColorProperty() const;
  bool PrepareMaterial();
  void StartFlashing(const ZORImageFlashing& options);
  void Rest();

  engine::Ref<engine::Graphic> graphic;
  std::shared_ptr<engine::Material> materialWithColorAddAndTint;
  engine::Color flashStartingColor = engine::Color::Black;
  engine::Color flashFullIntensityColor = engine::Color::White;
  ColorModificationType colorModificationType = ColorModificationType::Add;
  bool isOnlyLight = false;  // true for graphics that show only the flash; they are switched off when they don't flash
  std::shared_ptr<ZORTweenerBase> flashTweener;
};

}  // namespace ZOR
