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

// When the next thing on the map may move. They take turns: together they would keep the map in motion all the time.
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
  constexpr double REST = 1.7;  // times as long as it moved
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
