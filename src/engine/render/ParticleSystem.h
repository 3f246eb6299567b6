#pragma once

#include "engine/animation/Curve.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Random.h"
#include "engine/render/Gradient.h"
#include "engine/render/Renderer.h"

namespace engine {

enum class WithChildren : uint8_t { No, Yes };
enum class ParticleStop : int32_t { StopEmitting, StopEmittingAndClear };
// When the emitter moves on, particles stay where they are with World, and move along with Local.
enum class ParticleSpace : int32_t { World, Local };
// Where particles begin and which way they fly. Cone and circle fly outward; box and point fly along the object's y.
enum class ParticleShape : int32_t { Point, Circle, Sphere, Cone, Box };
// Whether particles grow with the scales of the object and all its parents, or only with the object's own scale.
enum class ParticleScaling : int32_t { Hierarchy, Local };

constexpr auto NamesOf(ParticleSpace) {
  return Names<ParticleSpace>({{"World", ParticleSpace::World}, {"Local", ParticleSpace::Local}});
}
constexpr auto NamesOf(ParticleShape) {
  return Names<ParticleShape>({{"Point", ParticleShape::Point},
                               {"Circle", ParticleShape::Circle},
                               {"Sphere", ParticleShape::Sphere},
                               {"Cone", ParticleShape::Cone},
                               {"Box", ParticleShape::Box}});
}
constexpr auto NamesOf(ParticleScaling) {
  return Names<ParticleScaling>({{"Hierarchy", ParticleScaling::Hierarchy}, {"Local", ParticleScaling::Local}});
}

// The range from which each particle gets a random value. In files: two numbers, or one for all particles.
struct ParticleRange {
  float min = 0.0f;
  float max = 0.0f;

  ParticleRange() = default;
  ParticleRange(float constant) : min(constant), max(constant) {}
  ParticleRange(float from, float to) : min(from), max(to) {}
};
template <>
struct FieldText<ParticleRange> {
  static bool Parse(std::string_view text, ParticleRange& range);
  static std::string Print(const ParticleRange& range);
};

struct ParticleColors {
  Color min;
  Color max;

  ParticleColors() = default;
  ParticleColors(const Color& constant) : min(constant), max(constant) {}
  ParticleColors(const Color& from, const Color& to) : min(from), max(to) {}
};
template <>
struct FieldText<ParticleColors> {
  static bool Parse(std::string_view text, ParticleColors& colors);
  static std::string Print(const ParticleColors& colors);
};

// Emits `count` particles at once, at a time after the start of each loop.
struct ParticleBurst {
  float time = 0.0f;
  ParticleRange count = 10.0f;
  void Fields(FieldVisitor& fields);
};

// The settings of an effect. Lengths are in units, angles in degrees, times in seconds.
struct ParticleSettings {
  float duration = 5.0f;  // how long particles are emitted
  bool loop = false;
  bool playOnAwake = true;
  bool prewarm = false;  // a loop starts as if it had played for a while
  ParticleRange startDelay;
  ParticleRange startLifetime = 1.0f;
  ParticleRange startSpeed = 1.0f;
  ParticleRange startSize = 1.0f;
  ParticleRange startRotation;
  ParticleColors startColor;
  ParticleRange spin;            // degrees a second
  float gravity = 0.0f;          // downwards, in units a second for each second
  float gravityModifier = 1.0f;  // factor for `gravity`
  float drag = 0.0f;             // part of the speed that is lost in a second
  int maxParticles = 1000;
  ParticleSpace space = ParticleSpace::World;
  ParticleScaling scaling = ParticleScaling::Hierarchy;
  float simulationSpeed = 1.0f;
  bool useUnscaledTime = false;

  float rateOverTime = 0.0f;      // particles a second
  float rateOverDistance = 0.0f;  // more particles for each unit that the emitter moves
  std::vector<ParticleBurst> bursts;

  ParticleShape shape = ParticleShape::Point;
  float shapeRadius = 1.0f;
  float shapeAngle = 25.0f;       // between the axis and the side of a cone
  float shapeArc = 360.0f;        // part of the circle that is used
  glm::vec3 shapeScale{1.0f};     // size of a box; other shapes are stretched by this
  bool shapeSurfaceOnly = false;  // begin on the edge instead of inside

  Curve sizeOverLifetime;      // factor for startSize, while time goes from 0 to 1; empty: always 1
  Gradient colorOverLifetime;  // factor for startColor, while time goes from 0 to 1
  int tilesX = 1;              // the texture is divided into tiles, and each particle shows one of them
  int tilesY = 1;
  float stretch = 0.0f;  // makes each particle longer by the distance that it flies in this many seconds

  void Fields(FieldVisitor& fields);
};

// An effect of many small pictures that fly, turn and fade. Particle systems on objects below belong to the same
// effect.
class ParticleSystem final : public Renderer {
 public:
  ParticleSystem();

  // May be changed at any time. Particles that are flying keep their old start values.
  ParticleSettings settings;

  void Play(WithChildren children = WithChildren::Yes);
  void Pause(WithChildren children = WithChildren::Yes);
  void Stop(WithChildren children = WithChildren::Yes, ParticleStop behavior = ParticleStop::StopEmitting);
  void Clear(WithChildren children = WithChildren::Yes);
  // Runs the effect for `seconds`, either from its start or from where it is, and pauses there.
  enum class From : uint8_t { Start, Now };
  void Simulate(float seconds, WithChildren children = WithChildren::Yes, From from = From::Start);
  // Emits `count` particles now, whether the effect plays or not.
  void Emit(int count);

  bool isPlaying() const { return _state == State::Playing; }
  bool isPaused() const { return _state == State::Paused; }
  bool isStopped() const { return _state == State::Stopped; }
  // True while the effect emits particles or some still fly.
  bool IsAlive(WithChildren children = WithChildren::Yes) const;
  int particleCount() const { return static_cast<int>(_particles.size()); }
  // Seconds since the start of the present loop.
  float time() const { return _time; }
  void time(float seconds) { _time = seconds; }

  Bounds bounds() const override;
  glm::vec3 sortingPoint() const override;
  void Draw(Painter& painter) override;
  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnLateFrame() override;

 private:
  enum class State : uint8_t { Stopped, Playing, Paused };
  struct Particle {  // positions are in the world or relative to the object, see ParticleSettings::space
    glm::vec3 position;
    glm::vec3 velocity;
    Color color;
    float size;
    float rotation;
    float spin;
    float age;
    float lifetime;
    int tile;
  };

  void Restart();
  void Run(float seconds);
  void Advance(float seconds);
  void EmitDuring(float seconds, glm::vec3 from, glm::vec3 to);
  void Add(glm::vec3 emitter, float age);
  float scale() const;
  glm::mat4 placement(glm::vec3 emitter) const;

  std::vector<Particle> _particles;
  Random _random;
  glm::vec3 _emitter{0.0f};  // place of the object in the last frame
  float _time = 0.0f;
  float _delay = 0.0f;
  float _owed = 0.0f;  // the fraction of a particle that was due in the last frame
  State _state = State::Stopped;
  bool _emitting = false;
};

}  // namespace engine
