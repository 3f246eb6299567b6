#include "events/sagamap/ZORSagaMapPropsMovement.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

namespace ZOR {

ENGINE_COMPONENT(ZORSagaMapPropsMovement)

void ZORSagaMapPropsMovement::OnWake() {
  player = object()->AddComponent<engine::ClipPlayer>();
  player->clip(clip);
  Rest();
}

void ZORSagaMapPropsMovement::Rest() {
  untilNext = engine::Random::General().NextFloat(minPause, maxPause);
}

void ZORSagaMapPropsMovement::OnFrame() {
  if (player->isPlaying()) return;
  untilNext -= engine::Clock::deltaTime();
  if (untilNext > 0.0f) return;
  player->Play();
  Rest();
}

void ZORSagaMapPropsMovement::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("clip", clip);
  fields("minPause", minPause);
  fields("maxPause", maxPause);
}

}  // namespace ZOR
