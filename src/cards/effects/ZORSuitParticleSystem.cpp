#include "cards/effects/ZORSuitParticleSystem.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "cards/ZORCard.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "engine/core/Random.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Fields.h"
#include "foundation/TransformExtensions.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"

namespace ZOR {

namespace {

bool IsDarkModeOn() {
  const auto face = ZORGameLogic::instance()->currentCardFace();
  return face && face->isDark;
}

}  // namespace

ENGINE_COMPONENT(ZORSuitParticleSystem)

const engine::Color& ZORSuitParticleColors::GetFadeColor(ZORCardSuit cardSuit) const {
  return ZORCard::GetStandardColorForSuit(cardSuit) == ZORCardSuitColor::Red ? redSuitFade : blackSuitFade;
}

void ZORSuitParticleColors::Fields(engine::FieldVisitor& fields) {
  fields("redSuitFade", redSuitFade);
  fields("blackSuitFade", blackSuitFade);
}

void ZORSuitParticleSystem::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("bgGlowMesh", bgGlowMesh);
  fields("suitParticles", suitParticles);
  fields("particleEmitCountMin", particleEmitCountMin);
  fields("particleEmitCountMax", particleEmitCountMax);
  fields("bgFinalGlowColor", bgFinalGlowColor);
  fields("bgGrowVal", bgGrowVal);
  fields("bgDecayVal", bgDecayVal);
  fields("useCustomColors", useCustomColors);
  fields("normalColors", normalColors);
  fields("darkModeColors", darkModeColors);
}

void ZORSuitParticleSystem::OnStart() {
  Clear();
}

void ZORSuitParticleSystem::OnDestroyed() {
  StopBlocking();
}

void ZORSuitParticleSystem::Emit() {
  Emit(engine::Random::General().Next(particleEmitCountMin, particleEmitCountMax + 1));
}

void ZORSuitParticleSystem::Emit(int32_t numParticles) {
  if (bgGlowMesh) {
    bgPercent = std::max(bgPercent, 0.0f);
    isBgGrowing = true;
  }
  suitParticles->Emit(numParticles);
  if (blockingFrameRateLimiter) return;
  ZORGameManagerBase::instance()->AddFrameRateLimiterBlocker({this, &ZORSuitParticleSystem::BlockFrameRateLimiter});
  blockingFrameRateLimiter = true;
}

void ZORSuitParticleSystem::Clear() {
  isBgGrowing = false;
  SetBackgroundGlowPercent(0.0f);
  suitParticles->Clear();
  StopBlocking();
}

void ZORSuitParticleSystem::SetScale(float argNewScale, float argGlowWorldZPos) {
  if (std::abs(argNewScale - lastScale) <= 0.1f) return;
  transform()->localScale(glm::vec3(argNewScale));
  if (bgGlowMesh) TransformExtensions::SetPositionZ(*bgGlowMesh->transform(), argGlowWorldZPos);
  lastScale = argNewScale;
}

void ZORSuitParticleSystem::SetParticleColor(ZORCardSuit cardSuit) {
  const ZORSuitParticleColors standard{RED_FADE_COLOR, BLACK_FADE_COLOR}, dark{GOLD_FADE_COLOR, BLUE_FADE_COLOR};
  const ZORSuitParticleColors& colors =
      IsDarkModeOn() ? (useCustomColors ? darkModeColors : dark) : (useCustomColors ? normalColors : standard);
  suitParticles->settings.startColor = colors.GetFadeColor(cardSuit);
}

void ZORSuitParticleSystem::DoUpdate(ZORTimeVals argTimeVals) {
  if (bgPercent > 0.0f || isBgGrowing) {
    SetBackgroundGlowPercent(bgPercent + (isBgGrowing ? bgGrowVal : bgDecayVal) * argTimeVals.deltaGameTime());
    if (bgPercent > 1.0f) isBgGrowing = false;
  }
  if (!BlockFrameRateLimiter()) StopBlocking();
}

void ZORSuitParticleSystem::SetBackgroundGlowPercent(float argPercent) {
  bgPercent = argPercent;
  if (!bgGlowMesh) return;
  const float alpha = bgFinalGlowColor.a * std::clamp(bgPercent, 0.0f, 1.0f);
  ZORUtil::SetVertexColor(*bgGlowMesh->mesh(), bgFinalGlowColor.WithAlpha(alpha));
}

bool ZORSuitParticleSystem::BlockFrameRateLimiter() {
  return suitParticles && (suitParticles->IsAlive() || bgPercent > 0.0f);
}

void ZORSuitParticleSystem::StopBlocking() {
  if (!blockingFrameRateLimiter) return;
  blockingFrameRateLimiter = false;
  ZORGameManagerBase::instance()->RemoveFrameRateLimiterBlocker({this, &ZORSuitParticleSystem::BlockFrameRateLimiter});
}

}  // namespace ZOR
