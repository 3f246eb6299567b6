#pragma once

#include "engine/render/Renderer.h"

namespace engine {

// Draws a ribbon along the way that the object has moved. The ribbon fades away behind the object.
class TrailRenderer final : public Renderer {
 public:
  // Seconds until a point of the ribbon is gone.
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
  // Distance after which the ribbon gets another point.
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
