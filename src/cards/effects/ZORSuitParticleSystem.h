#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "cards/ZORCardValues.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "foundation/ZORTimeVals.h"

namespace engine {
class MeshFilter;
class ParticleSystem;
}  // namespace engine

namespace ZOR {

// The colours of the flying suits.
struct ZORSuitParticleColors {
  engine::Color redSuitFade{1.0f, 0.0f, 0.0f, 0.5f};
  engine::Color blackSuitFade{0.3f, 0.3f, 0.3f, 0.5f};

  const engine::Color& GetFadeColor(ZORCardSuit cardSuit) const;
  void Fields(engine::FieldVisitor& fields);
};

// A burst of little suits, optionally with a glow behind it.
class ZORSuitParticleSystem final : public engine::Component {
 public:
  static constexpr engine::Color RED_FADE_COLOR{1.0f, 0.0f, 0.0f, 0.5f};
  static constexpr engine::Color BLACK_FADE_COLOR{0.3f, 0.3f, 0.3f, 0.5f};
  static constexpr engine::Color GOLD_FADE_COLOR{0.9f, 0.6f, 0.2f, 0.5f};
  static constexpr engine::Color BLUE_FADE_COLOR{0.65f, 0.8f, 1.0f, 0.5f};

  void Emit();  // emits a random number of particles
  void Emit(int32_t numParticles);
  void Clear();

  // Scales the whole effect, and moves the glow to this depth of the world.
  void SetScale(float argNewScale, float argGlowWorldZPos);
  // Chooses the colour that fits the suit and the card face.
  void SetParticleColor(ZORCardSuit cardSuit);

  // Lets the glow grow and fade.
  void DoUpdate(ZORTimeVals argTimeVals);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnStart() override;
  void OnDestroyed() override;

 private:
  bool BlockFrameRateLimiter();
  void SetBackgroundGlowPercent(float argPercent);
  void StopBlocking();

  // Set in the scene.
  engine::Ref<engine::MeshFilter> bgGlowMesh;
  engine::Ref<engine::ParticleSystem> suitParticles;
  int32_t particleEmitCountMin = 0;
  int32_t particleEmitCountMax = 0;
  engine::Color bgFinalGlowColor;
  float bgGrowVal = 0.0f;   // how much the glow grows in a second
  float bgDecayVal = 0.0f;  // how much the glow changes in a second while it fades; below 0
  bool useCustomColors = false;
  ZORSuitParticleColors normalColors{RED_FADE_COLOR, BLACK_FADE_COLOR};
  ZORSuitParticleColors darkModeColors{GOLD_FADE_COLOR, BLUE_FADE_COLOR};

  bool isBgGrowing = false;
  float bgPercent = 0.0f;
  float lastScale = 0.0f;
  bool blockingFrameRateLimiter = false;
};

}  // namespace ZOR
