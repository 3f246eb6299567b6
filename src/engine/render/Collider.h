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

// A shape that rays and fingers hit. It follows its transform at once; nothing moves or bounces by it. The component's
// switch turns it off.
class Collider : public Component {
 public:
  // The box around it, in the world.
  virtual Bounds bounds() const = 0;
  // The distance at which a ray enters it; below 0 when it misses.
  virtual float Raycast(const Ray& ray) const = 0;

  // Kept for code that sets it; all colliders let everything through.
  bool isTrigger() const { return _isTrigger; }
  void isTrigger(bool trigger) { _isTrigger = trigger; }

  // All active colliders that a ray hits, on the given layers, the nearest first. Fills a list that is kept.
  static void RaycastAll(const Ray& ray, std::vector<RaycastHit>& hits, uint32_t layers = ~uint32_t{0},
                         float maxDistance = 1e9f);

  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Stage;

  int _index = -1;  // among those that are active
  bool _isTrigger = false;
};

// A box along the object's own axes.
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

// Flat shapes in the object's own x and y.
class Collider2D : public Collider {
 public:
  glm::vec2 offset() const { return _offset; }
  void offset(glm::vec2 offset) { _offset = offset; }

  float Raycast(const Ray& ray) const override;
  void Fields(FieldVisitor& fields) override;

 protected:
  virtual bool Contains(glm::vec2 local) const = 0;  // without the offset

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
