#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/Bounds.h"
#include "engine/scene/Component.h"

namespace engine {

class Collider;

struct RaycastHit {
  Ref<Collider> collider;
  glm::vec3 point{0.0f};
  float distance = 0.0f;
};

// A shape that rays and fingers can hit. The shape moves with its transform, and never pushes other objects. A disabled
// collider isn't hit.
class Collider : public Component {
 public:
  // The box around the collider, in the world.
  virtual Bounds bounds() const = 0;
  // The distance at which a ray enters the collider; below 0 when the ray misses.
  virtual float Raycast(const Ray& ray) const = 0;

  // This has no effect, since no collider ever stops anything.
  bool isTrigger() const { return _isTrigger; }
  void isTrigger(bool trigger) { _isTrigger = trigger; }

  // Finds all active colliders on the given layers that a ray hits, the nearest first. `hits` is emptied and reuses its
  // memory.
  static void RaycastAll(const Ray& ray, std::vector<RaycastHit>& hits, uint32_t layers = ~uint32_t{0},
                         float maxDistance = 1e9f);

  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Stage;

  int _index = -1;  // index among the active colliders
  bool _isTrigger = false;
};

// A box whose sides are parallel to the object's own axes.
class BoxCollider final : public Collider {
 public:
  glm::vec3 center() const { return _center; }
  void center(glm::vec3 center) { _center = center; }
  glm::vec3 size() const { return _size; }
  void size(glm::vec3 size) { _size = size; }

  Bounds bounds() const override;
  float Raycast(const Ray& ray) const override;
  void Fields(FieldVisitor& fields) override;

 private:
  glm::vec3 _center{0.0f};
  glm::vec3 _size{1.0f};
};

// The base of flat colliders, which lie in the plane of the object's x and y axes.
class Collider2D : public Collider {
 public:
  glm::vec2 offset() const { return _offset; }
  void offset(glm::vec2 offset) { _offset = offset; }

  float Raycast(const Ray& ray) const override;
  void Fields(FieldVisitor& fields) override;

 protected:
  virtual bool Contains(glm::vec2 local) const = 0;  // `local` is measured from `offset`

 private:
  glm::vec2 _offset{0.0f};
};

class BoxCollider2D final : public Collider2D {
 public:
  glm::vec2 size() const { return _size; }
  void size(glm::vec2 size) { _size = size; }

  Bounds bounds() const override;
  void Fields(FieldVisitor& fields) override;

 private:
  bool Contains(glm::vec2 local) const override;

  glm::vec2 _size{1.0f};
};

class CircleCollider2D final : public Collider2D {
 public:
  float radius() const { return _radius; }
  void radius(float radius) { _radius = radius; }

  Bounds bounds() const override;
  void Fields(FieldVisitor& fields) override;

 private:
  bool Contains(glm::vec2 local) const override;

  float _radius = 0.5f;
};

class PolygonCollider2D final : public Collider2D {
 public:
  const std::vector<glm::vec2>& points() const { return _points; }
  void points(std::vector<glm::vec2> points) { _points = std::move(points); }

  Bounds bounds() const override;
  void Fields(FieldVisitor& fields) override;

 private:
  bool Contains(glm::vec2 local) const override;

  std::vector<glm::vec2> _points;
};

}  // namespace engine
