#include "engine/render/TrailRenderer.h"

#include <glm/geometric.hpp>

#include "engine/core/Clock.h"
#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"

namespace engine {

ENGINE_COMPONENT(TrailRenderer)

void TrailRenderer::OnEnable() {
  Renderer::OnEnable();
  Clear();
}

void TrailRenderer::OnLateFrame() {
  const double now = Clock::time();
  std::erase_if(_points, [&](const Point& point) { return now - point.born > _time; });
  if (!_emitting) return;
  const glm::vec3 place = transform()->position();
  // The last point moves with the object. Once it is far enough from the point before, it stays and a new last point is
  // added.
  if (_points.size() < 2 || glm::distance(_points[_points.size() - 2].position, place) >= _minVertexDistance) {
    _points.push_back({place, now});
  } else {
    _points.back() = {place, now};
  }
}

Bounds TrailRenderer::bounds() const {
  if (_points.empty()) return {transform()->position(), {}};
  Bounds box{_points.front().position, {}};
  for (const Point& point : _points) box.Encapsulate(point.position);
  box.extents += std::max(_startWidth, _endWidth) * 0.5f;
  return box;
}

void TrailRenderer::Draw(Painter& painter) {
  if (_points.size() < 2 || !painter.camera()) return;
  const glm::vec3 forward = painter.camera()->transform()->forward();
  const size_t count = _points.size();
  float length = 0.0f;
  for (size_t i = 1; i < count; ++i) length += glm::distance(_points[i - 1].position, _points[i].position);
  if (length <= 0.0f) return;

  const Painter::Room room = painter.Make(sharedMaterial(), nullptr, count * 2, (count - 1) * 6);
  float behind = length;
  for (size_t i = 0; i < count; ++i) {
    if (i > 0) behind -= glm::distance(_points[i - 1].position, _points[i].position);
    // The ribbon faces the camera, and its width lies across the way through each point.
    const glm::vec3 way = _points[std::min(i + 1, count - 1)].position - _points[i > 0 ? i - 1 : 0].position;
    const glm::vec3 across = glm::cross(forward, way);
    const float wide = glm::length(across);
    const float t = behind / length;
    const glm::vec3 side =
        wide > 0.0f ? across / wide * (_startWidth + (_endWidth - _startWidth) * t) * 0.5f : glm::vec3(0.0f);
    const Color32 color = Mix(_startColor, _endColor, t);
    room.vertices[i * 2] = {_points[i].position + side, {t, 1.0f}, {}, color};
    room.vertices[i * 2 + 1] = {_points[i].position - side, {t, 0.0f}, {}, color};
  }
  uint32_t* corner = room.corners;
  for (uint32_t i = 0; i + 1 < count; ++i) {
    for (const uint32_t number : {0, 2, 1, 1, 2, 3}) *corner++ = room.first + i * 2 + number;
  }
}

void TrailRenderer::Fields(FieldVisitor& fields) {
  Renderer::Fields(fields);
  fields("time", _time);
  fields("emitting", _emitting);
  fields("startWidth", _startWidth);
  fields("endWidth", _endWidth);
  fields("startColor", _startColor);
  fields("endColor", _endColor);
  fields("minVertexDistance", _minVertexDistance);
}

}  // namespace engine
