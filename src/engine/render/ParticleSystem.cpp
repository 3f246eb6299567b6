#include "engine/render/ParticleSystem.h"

#include <array>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/Clock.h"
#include "engine/core/PerGame.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

ENGINE_COMPONENT(ParticleSystem)

namespace {

// In longer steps, particles would cut the corners of a curved way.
constexpr float kLongestStep = 1.0f / 20.0f;

// Each effect has a random source of its own, so that it looks the same in every run and leaves Random::General alone.
PerGame<int32_t> LastSeed;

template <class Work>
void EachSystem(Transform& tree, WithChildren children, Work work) {
  if (const Ref<ParticleSystem> system = tree.GetComponent<ParticleSystem>()) work(*system);
  if (children == WithChildren::No) return;
  for (Transform* child : tree.children()) EachSystem(*child, children, work);
}

}  // namespace

bool FieldText<ParticleRange>::Parse(std::string_view text, ParticleRange& range) {
  return field_text::ParseNumbers(text, &range.min, 2);  // a single number sets both min and max
}

std::string FieldText<ParticleRange>::Print(const ParticleRange& range) {
  return field_text::PrintNumbers(&range.min, 2);
}

bool FieldText<ParticleColors>::Parse(std::string_view text, ParticleColors& colors) {
  const size_t blank = text.find(' ');
  if (!Color::Parse(text.substr(0, blank), colors.min)) return false;
  colors.max = colors.min;
  return blank == std::string_view::npos || Color::Parse(text.substr(text.find_first_not_of(' ', blank)), colors.max);
}

std::string FieldText<ParticleColors>::Print(const ParticleColors& colors) {
  return colors.min.ToText() + " " + colors.max.ToText();
}

void ParticleBurst::Fields(FieldVisitor& fields) {
  fields("time", time);
  fields("count", count);
}

void ParticleSettings::Fields(FieldVisitor& fields) {
  fields("duration", duration);
  fields("loop", loop);
  fields("playOnAwake", playOnAwake);
  fields("prewarm", prewarm);
  fields("startDelay", startDelay);
  fields("startLifetime", startLifetime);
  fields("startSpeed", startSpeed);
  fields("startSize", startSize);
  fields("startRotation", startRotation);
  fields("startColor", startColor);
  fields("spin", spin);
  fields("gravity", gravity);
  fields("gravityModifier", gravityModifier);
  fields("drag", drag);
  fields("maxParticles", maxParticles);
  fields("space", space);
  fields("scaling", scaling);
  fields("simulationSpeed", simulationSpeed);
  fields("useUnscaledTime", useUnscaledTime);
  fields("rateOverTime", rateOverTime);
  fields("rateOverDistance", rateOverDistance);
  fields("bursts", bursts);
  fields("shape", shape);
  fields("shapeRadius", shapeRadius);
  fields("shapeAngle", shapeAngle);
  fields("shapeArc", shapeArc);
  fields("shapeScale", shapeScale);
  fields("shapeSurfaceOnly", shapeSurfaceOnly);
  fields("sizeOverLifetime", sizeOverLifetime);
  fields("colorOverLifetime", colorOverLifetime);
  fields("tilesX", tilesX);
  fields("tilesY", tilesY);
  fields("stretch", stretch);
}

ParticleSystem::ParticleSystem() : _random(++*LastSeed) {}

void ParticleSystem::Fields(FieldVisitor& fields) {
  Renderer::Fields(fields);
  settings.Fields(fields);
}

void ParticleSystem::OnEnable() {
  Renderer::OnEnable();
  _emitter = transform()->position();
  if (settings.playOnAwake) Play(WithChildren::No);
}

void ParticleSystem::OnDisable() {
  Renderer::OnDisable();
  _particles.clear();
  _state = State::Stopped;
  _emitting = false;
}

void ParticleSystem::Restart() {
  _time = _owed = 0.0f;
  _delay = _random.NextFloat(settings.startDelay.min, settings.startDelay.max);
  _emitter = transform()->position();
  _emitting = true;
}

void ParticleSystem::Play(WithChildren children) {
  EachSystem(*transform(), children, [](ParticleSystem& system) {
    const bool isNew = system._state == State::Stopped;
    if (isNew || (system._state == State::Playing && !system._emitting)) system.Restart();
    system._state = State::Playing;
    if (isNew && system.settings.prewarm && system.settings.loop) system.Run(system.settings.duration);
  });
}

void ParticleSystem::Pause(WithChildren children) {
  EachSystem(*transform(), children, [](ParticleSystem& system) {
    if (system._state == State::Playing) system._state = State::Paused;
  });
}

void ParticleSystem::Stop(WithChildren children, ParticleStop behavior) {
  EachSystem(*transform(), children, [behavior](ParticleSystem& system) {
    system._emitting = false;
    if (behavior == ParticleStop::StopEmittingAndClear) system._particles.clear();
    if (system._particles.empty()) {
      system._state = State::Stopped;
    } else if (system._state == State::Paused) {
      system._state = State::Playing;
    }
  });
}

void ParticleSystem::Clear(WithChildren children) {
  EachSystem(*transform(), children, [](ParticleSystem& system) { system._particles.clear(); });
}

void ParticleSystem::Simulate(float seconds, WithChildren children, From from) {
  EachSystem(*transform(), children, [seconds, from](ParticleSystem& system) {
    if (from == From::Start) {
      system._particles.clear();
      system.Restart();
    }
    system._state = State::Playing;
    system.Run(seconds);
    system._state = State::Paused;
  });
}

void ParticleSystem::Emit(int count) {
  const glm::vec3 emitter = transform()->position();
  for (int i = 0; i < count; ++i) Add(emitter, 0.0f);
  if (_state == State::Stopped && !_particles.empty()) _state = State::Playing;
}

bool ParticleSystem::IsAlive(WithChildren children) const {
  bool isAlive = false;
  EachSystem(*transform(), children, [&isAlive](const ParticleSystem& system) {
    isAlive |= system._state != State::Stopped && (system._emitting || !system._particles.empty());
  });
  return isAlive;
}

void ParticleSystem::OnLateFrame() {
  if (_state != State::Playing) return;
  Run(settings.useUnscaledTime ? Clock::unscaledDeltaTime() : Clock::deltaTime());
  if (!_emitting && _particles.empty()) _state = State::Stopped;
}

void ParticleSystem::Run(float seconds) {
  seconds *= settings.simulationSpeed;
  const int steps = std::max(1, static_cast<int>(std::ceil(seconds / kLongestStep)));
  const glm::vec3 from = _emitter, to = transform()->position();
  for (int i = 0; i < steps; ++i) {
    const float length = seconds / static_cast<float>(steps);
    Advance(length);
    const auto count = static_cast<float>(steps);
    EmitDuring(length, glm::mix(from, to, static_cast<float>(i) / count),
               glm::mix(from, to, static_cast<float>(i + 1) / count));
  }
  _emitter = to;
}

void ParticleSystem::Advance(float seconds) {
  const float fall = settings.gravity * settings.gravityModifier * seconds;
  glm::vec3 pull(0.0f, -fall, 0.0f);
  if (settings.space == ParticleSpace::Local) {
    pull = glm::conjugate(transform()->rotation()) * pull;
  } else {
    pull *= scale();
  }
  const float kept = std::max(0.0f, 1.0f - settings.drag * seconds);
  for (Particle& particle : _particles) {
    particle.age += seconds;
    particle.velocity = (particle.velocity + pull) * kept;
    particle.position += particle.velocity * seconds;
    particle.rotation += particle.spin * seconds;
  }
  std::erase_if(_particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

void ParticleSystem::EmitDuring(float seconds, glm::vec3 from, glm::vec3 to) {
  if (!_emitting) return;
  if (_delay > 0.0f) {
    _delay -= seconds;
    return;
  }
  const float before = _time;
  _time += seconds;
  for (const ParticleBurst& burst : settings.bursts) {
    if (burst.time < before || burst.time >= _time) continue;
    const int count = static_cast<int>(std::lround(_random.NextFloat(burst.count.min, burst.count.max)));
    for (int i = 0; i < count; ++i) Add(to, _time - burst.time);
  }
  const float due = settings.rateOverTime * seconds + settings.rateOverDistance * glm::distance(from, to);
  const float first = 1.0f - _owed;  // the part that is missing to the next whole particle
  _owed += due;
  for (int i = 0; _owed >= 1.0f; ++i, _owed -= 1.0f) {
    const float when = (first + static_cast<float>(i)) / due;
    Add(glm::mix(from, to, when), seconds * (1.0f - when));
  }
  if (_time < settings.duration) return;
  if (settings.loop && settings.duration > 0.0f) {
    _time = std::fmod(_time, settings.duration);
  } else {
    _emitting = false;
  }
}

float ParticleSystem::scale() const {
  const glm::vec3 scale =
      settings.scaling == ParticleScaling::Local ? transform()->localScale() : transform()->lossyScale();
  return std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
}

glm::mat4 ParticleSystem::placement(glm::vec3 emitter) const {
  const glm::mat4 turned = glm::translate(glm::mat4(1.0f), emitter) * glm::mat4_cast(transform()->rotation());
  return glm::scale(turned, glm::vec3(scale()));
}

void ParticleSystem::Add(glm::vec3 emitter, float age) {
  if (static_cast<int>(_particles.size()) >= settings.maxParticles) return;
  const auto draw = [this](const ParticleRange& range) { return _random.NextFloat(range.min, range.max); };
  glm::vec3 position(0.0f), direction(0.0f, 1.0f, 0.0f);
  const float angle = glm::radians(_random.NextFloat() * settings.shapeArc);
  const glm::vec3 around(std::cos(angle), std::sin(angle), 0.0f);
  const float part = settings.shapeSurfaceOnly ? 1.0f : _random.NextFloat();
  switch (settings.shape) {
    case ParticleShape::Point:
      break;
    case ParticleShape::Circle:
      direction = around;
      position = around * settings.shapeRadius * std::sqrt(part);
      break;
    case ParticleShape::Sphere: {
      const float z = _random.NextFloat(-1.0f, 1.0f);
      direction = glm::vec3(glm::vec2(around) * std::sqrt(1.0f - z * z), z);
      position = direction * settings.shapeRadius * std::cbrt(part);
      break;
    }
    case ParticleShape::Cone: {
      // The axis of the cone is y, and its foot lies in x and z.
      const float lean = glm::radians(settings.shapeAngle) * std::sqrt(part);
      const glm::vec3 outward(around.x, 0.0f, around.y);
      direction = outward * std::sin(lean) + glm::vec3(0.0f, std::cos(lean), 0.0f);
      position = outward * settings.shapeRadius * std::sqrt(part);
      break;
    }
    case ParticleShape::Box:
      position = {_random.NextFloat() - 0.5f, _random.NextFloat() - 0.5f, _random.NextFloat() - 0.5f};
      break;
  }
  position *= settings.shapeScale;

  Particle particle{.position = position,
                    .velocity = direction * draw(settings.startSpeed),
                    .color = Mix(settings.startColor.min, settings.startColor.max, _random.NextFloat()),
                    .size = draw(settings.startSize),
                    .rotation = glm::radians(draw(settings.startRotation)),
                    .spin = glm::radians(draw(settings.spin)),
                    .age = age,
                    .lifetime = draw(settings.startLifetime),
                    .tile = _random.Next(0, settings.tilesX * settings.tilesY)};
  if (settings.space == ParticleSpace::World) {
    const glm::mat4 place = placement(emitter);
    particle.position = place * glm::vec4(particle.position, 1.0f);
    particle.velocity = glm::mat3(place) * particle.velocity;
    particle.size *= scale();
  }
  particle.position += particle.velocity * age;
  if (particle.age < particle.lifetime) _particles.push_back(particle);
}

Bounds ParticleSystem::bounds() const {
  if (_particles.empty()) return {transform()->position(), {}};
  Bounds box{_particles.front().position, {}};
  float largest = 0.0f;
  for (const Particle& particle : _particles) {
    box.Encapsulate(particle.position);
    largest = std::max(largest, particle.size + glm::length(particle.velocity) * settings.stretch);
  }
  box.extents += largest;
  return settings.space == ParticleSpace::Local ? box.Placed(placement(transform()->position())) : box;
}

glm::vec3 ParticleSystem::sortingPoint() const {
  return transform()->position();
}

void ParticleSystem::Draw(Painter& painter) {
  if (_particles.empty()) return;
  const bool isLocal = settings.space == ParticleSpace::Local;
  const glm::mat4 place = isLocal ? placement(transform()->position()) : glm::mat4(1.0f);
  const float larger = isLocal ? scale() : 1.0f;
  const glm::quat view = painter.camera() ? painter.camera()->transform()->rotation() : glm::quat(1, 0, 0, 0);
  const glm::vec3 right = view * glm::vec3(1.0f, 0.0f, 0.0f), up = view * glm::vec3(0.0f, 1.0f, 0.0f);
  const glm::vec2 tile = 1.0f / glm::vec2(settings.tilesX, settings.tilesY);
  constexpr std::array<glm::vec2, 4> kCorners{glm::vec2{0, 0}, {0, 1}, {1, 1}, {1, 0}};

  Vertex* vertex = painter.MakeQuads(sharedMaterial(), nullptr, _particles.size());
  for (const Particle& particle : _particles) {
    const float t = particle.age / particle.lifetime;
    const Color32 color = particle.color * settings.colorOverLifetime.Evaluate(t);
    float size = particle.size * larger * 0.5f;
    if (!settings.sizeOverLifetime.empty()) size *= settings.sizeOverLifetime.Evaluate(t);
    const glm::vec3 center = place * glm::vec4(particle.position, 1.0f);
    glm::vec3 x = (right * std::cos(particle.rotation) + up * std::sin(particle.rotation)) * size;
    glm::vec3 y = (up * std::cos(particle.rotation) - right * std::sin(particle.rotation)) * size;
    if (settings.stretch > 0.0f) {
      const glm::vec3 way = glm::mat3(place) * particle.velocity;
      const glm::vec2 seen(glm::dot(way, right), glm::dot(way, up));
      if (const float speed = glm::length(seen); speed > 0.0f) {
        const glm::vec3 along = (right * seen.x + up * seen.y) / speed;
        y = along * (size + speed * settings.stretch * 0.5f);
        x = (right * seen.y - up * seen.x) / speed * size;
      }
    }
    const glm::vec2 corner(particle.tile % settings.tilesX, settings.tilesY - 1 - particle.tile / settings.tilesX);
    for (const glm::vec2& part : kCorners) {
      *vertex++ = {center + x * (part.x * 2.0f - 1.0f) + y * (part.y * 2.0f - 1.0f), (corner + part) * tile, {}, color};
    }
  }
}

}  // namespace engine
