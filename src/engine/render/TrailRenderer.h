#pragma once

#include "engine/render/Renderer.h"

namespace engine {

// A ribbon along the way that the object has gone, which fades away behind it.
class TrailRenderer final : public Renderer {
 public:
  // How long a point of the way stays, in seconds.
  float time() const { return _time; }
  void time(float seconds) { _time = seconds; }
  bool emitting() const { return _emitting; }
  void emitting(bool emitting) { _emitting = emitting; }
  float startWidth() const { return _startWidth; }
  void startWidth(float width) { _startWidth = width; }
  float endWidth() const { return _endWidth; }
  void endWidth(float width) { _endWidth = width; }
  const Color& startColor() const { return _startColor; }
  void startColor(const Color& color) { _startColor = color; }
  const Color& endColor() const { return _endColor; }
  void endColor(const Color& color) { _endColor = color; }
  // A new point is set after this distance.
  float minVertexDistance() const { return _minVertexDistance; }
  void minVertexDistance(float distance) { _minVertexDistance = distance; }

  void Clear() { _points.clear(); }

  Bounds bounds() const override;
  void Draw(Painter& painter) override;
  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnLateFrame() override;

 private:
  struct Point {
    glm::vec3 position;
    double born;
  };
  std::vector<Point> _points;  // the oldest first
  float _time = 1.0f;
  float _startWidth = 1.0f;
  float _endWidth = 0.0f;
  Color _startColor;
  Color _endColor = Color::White.WithAlpha(0.0f);
  float _minVertexDistance = 0.1f;
  bool _emitting = true;
};

}  // namespace engine
