#include "winning/kinds/ZORWinningAnimationParticles.h"

#include <algorithm>

#include "cards/ZORDeck.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

ZORWinningAnimationParticles::ZORWinningAnimationParticles(const Effect& argEffect, engine::Ref<ZORDeck> argDeck,
                                                           const Rects& rects)
    : ZORWinningAnimationBase(argDeck, rects), effect(argEffect) {
  ignoreAnimationDelay(effect.startsWithBanner);
}

void ZORWinningAnimationParticles::StartSequence(engine::Callback<> argOnComplete) {
  if (isRunning()) return;
  ZORWinningAnimationBase::StartSequence(std::move(argOnComplete));
  isRunning(true);
  SetAllCardsVisibility(false, false);
  if (effect.particleTemplate) {
    particleInstance = engine::Instantiate(effect.particleTemplate, deck->transform()->parent());
    particleSystemToCheck = particleInstance->GetComponentInChildren<engine::ParticleSystem>();
  }
  if (!particleSystemToCheck) {
    ZORLogger::LogError("A winning animation has no particles to show.");
    return Cleanup(true);
  }
  FitToScreen();
  particleSystemToCheck->Play();
  StartAnimationTimer(effect.duration);
  const auto camera = particleInstance->GetComponent<engine::Camera>();
  if (camera && showsBesideCollectionPopup) camera->depth(0.0f);
}

// Effects are made for the size of a phone, so other screens need another scale.
void ZORWinningAnimationParticles::FitToScreen() {
  constexpr float PHONE_WIDTH = 1080.0f;
  const engine::Ref<engine::Transform> place = particleInstance->transform();
  place->localScale(place->localScale() * (std::min(screenRect.width, screenRect.height) / PHONE_WIDTH));
  if (centerOnRectParameters()) place->position(glm::vec3(playfieldRect.center(), place->position().z));
}

void ZORWinningAnimationParticles::DoUpdate(ZORTimeVals) {
  if (isRunning() && !particleSystemToCheck->IsAlive()) Cleanup(true);
}

void ZORWinningAnimationParticles::CancelSequence(bool argPerformCallback, bool argImmediate) {
  if (argImmediate || !particleSystemToCheck) return Cleanup(argPerformCallback);
  particleSystemToCheck->Stop();
  After(GetCancelDuration(), [this, argPerformCallback] { Cleanup(argPerformCallback); });
}

void ZORWinningAnimationParticles::Cleanup(bool performCallback) {
  if (particleInstance) particleInstance->Destroy();
  ZORWinningAnimationBase::Cleanup(performCallback);
}

}  // namespace ZOR
