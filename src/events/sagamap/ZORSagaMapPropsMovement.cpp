#include "events/sagamap/ZORSagaMapPropsMovement.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/core/Clock.h"
#include "engine/core/PerGame.h"
#include "engine/core/Random.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

namespace ZOR {

ENGINE_COMPONENT(ZORSagaMapPropsMovement)

namespace {

// The earliest time for the next movement on the map. Gulls and the like move one after another, with rests in which
// the map needn't be drawn again.
struct Turn {
  double begins = 0.0;
};
engine::PerGame<Turn> TheNextTurn;

}  // namespace

void ZORSagaMapPropsMovement::OnWake() {
  player = object()->AddComponent<engine::ClipPlayer>();
  player->clip(clip);
  Rest();
}

void ZORSagaMapPropsMovement::Rest() {
  untilNext = engine::Random::General().NextFloat(minPause, maxPause);
}

void ZORSagaMapPropsMovement::OnFrame() {
  constexpr double REST = 1.7;  // a rest is this many times as long as the movement before
  if (player->isPlaying()) return;
  untilNext -= engine::Clock::deltaTime();
  if (untilNext > 0.0f || engine::Clock::time() < TheNextTurn->begins) return;
  TheNextTurn->begins = engine::Clock::time() + clip->length() * (1.0 + REST);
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
