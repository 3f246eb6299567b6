#include "engine/render/Camera.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/trigonometric.hpp>

#include "engine/render/RenderDevice.h"
#include "engine/render/Screen.h"
#include "engine/render/Stage.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

ENGINE_COMPONENT(Camera)

Ref<Camera> Camera::main() {
  Camera* best = nullptr;
  for (Camera* camera : Stage::Get().cameras) {
    if (camera->name() == "Main Camera") return camera;
    if (camera->_settings.targetTexture) continue;
    if (!best || camera->_settings.depth < best->_settings.depth) best = camera;
  }
  return best;
}

float Camera::fieldOfView() const {
  if (!_settings.usePhysicalProperties) return _settings.fieldOfView;
  const glm::vec2 sensor = _settings.sensorSize;
  const float height = std::max(sensor.y, sensor.x / aspect());
  return glm::degrees(2.0f * std::atan(height / (2.0f * _settings.focalLength)));
}

void Camera::fieldOfView(float degrees) {
  _settings.fieldOfView = degrees;
  if (_settings.usePhysicalProperties)
    _settings.focalLength = _settings.sensorSize.y / (2.0f * std::tan(glm::radians(degrees) * 0.5f));
}

Rect Camera::pixelRect() const {
  const glm::vec2 target = _settings.targetTexture ? _settings.targetTexture->size() : Screen::size();
  return Rect::FromCorners(glm::round(_settings.rect.min() * target), glm::round(_settings.rect.max() * target));
}

int Camera::pixelWidth() const {
  return std::max(1, static_cast<int>(pixelRect().width));
}

int Camera::pixelHeight() const {
  return std::max(1, static_cast<int>(pixelRect().height));
}

glm::mat4 Camera::worldToCamera() const {
  // Leaves out the object's scale, which doesn't change what the camera sees.
  const Ref<Transform> place = transform();
  const glm::mat4 turnBack = glm::mat4_cast(glm::conjugate(place->rotation()));
  return glm::translate(turnBack, -place->position());
}

glm::mat4 Camera::projection() const {
  if (_settings.orthographic) {
    const float height = _settings.orthographicSize, width = height * aspect();
    return glm::ortho(-width, width, -height, height, _settings.near, _settings.far);
  }
  glm::mat4 projection = glm::perspective(glm::radians(fieldOfView()), aspect(), _settings.near, _settings.far);
  if (_settings.usePhysicalProperties) {
    projection[2][0] = -_settings.lensShift.x;
    projection[2][1] = -_settings.lensShift.y;
  }
  return projection;
}

glm::vec3 Camera::WorldToViewportPoint(glm::vec3 world) const {
  const glm::vec4 seen = worldToCamera() * glm::vec4(world, 1.0f);
  const glm::vec4 shown = projection() * seen;
  const glm::vec2 place = shown.w == 0.0f ? glm::vec2(0.0f) : glm::vec2(shown) / shown.w;
  return {place * 0.5f + 0.5f, seen.z};
}

glm::vec3 Camera::ViewportToWorldPoint(glm::vec3 viewport) const {
  const glm::mat4 lens = projection();
  // The place in the picture of a point that lies straight ahead at this distance, not yet divided by w.
  const glm::vec4 ahead = lens * glm::vec4(0.0f, 0.0f, viewport.z, 1.0f);
  const glm::vec2 place = (glm::vec2(viewport) * 2.0f - 1.0f) * ahead.w;
  const glm::vec4 seen((place.x - ahead.x) / lens[0][0], (place.y - ahead.y) / lens[1][1], viewport.z, 1.0f);
  return glm::inverse(worldToCamera()) * seen;
}

glm::vec3 Camera::ScreenToViewportPoint(glm::vec3 screen) const {
  const Rect area = pixelRect();
  return {(glm::vec2(screen) - area.min()) / area.size(), screen.z};
}

glm::vec3 Camera::ViewportToScreenPoint(glm::vec3 viewport) const {
  const Rect area = pixelRect();
  return {glm::vec2(viewport) * area.size() + area.min(), viewport.z};
}

glm::vec3 Camera::WorldToScreenPoint(glm::vec3 world) const {
  return ViewportToScreenPoint(WorldToViewportPoint(world));
}

glm::vec3 Camera::ScreenToWorldPoint(glm::vec3 screen) const {
  return ViewportToWorldPoint(ScreenToViewportPoint(screen));
}

Ray Camera::ViewportPointToRay(glm::vec2 viewport) const {
  const glm::vec3 near = ViewportToWorldPoint({viewport, _settings.near});
  return {near, glm::normalize(ViewportToWorldPoint({viewport, _settings.far}) - near)};
}

Ray Camera::ScreenPointToRay(glm::vec2 screen) const {
  return ViewportPointToRay(ScreenToViewportPoint({screen, 0.0f}));
}

void Camera::CopyFrom(const Camera& other) {
  _settings = other._settings;
}

void Camera::Render() {
  Stage::Get().DrawCamera(*this, nullptr);
}

void Camera::RenderWithShader(std::shared_ptr<Shader> replacement) {
  Stage::Get().DrawCamera(*this, replacement.get());
}

void Camera::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("orthographic", _settings.orthographic);
  fields("orthographicSize", _settings.orthographicSize);
  fields("fieldOfView", _settings.fieldOfView);
  fields("nearClipPlane", _settings.near);
  fields("farClipPlane", _settings.far);
  fields("usePhysicalProperties", _settings.usePhysicalProperties);
  fields("focalLength", _settings.focalLength);
  fields("sensorSize", _settings.sensorSize);
  fields("lensShift", _settings.lensShift);
  fields("depth", _settings.depth);
  fields("layers", _layers);
  fields("clearFlags", _settings.clearFlags);
  fields("backgroundColor", _settings.backgroundColor);
  fields("rect", _settings.rect);
  fields("transparencySortAxis", _settings.sortAxis);
}

void Camera::OnFieldsChanged() {
  if (_layers.empty()) return;
  _settings.cullingMask = 0;
  for (const std::string& layer : _layers) _settings.cullingMask |= Layers::Mask(layer);
}

void Camera::OnEnable() {
  Stage::Enter(Stage::Get().cameras, this);
}

void Camera::OnDisable() {
  Stage::Leave(Stage::Get().cameras, this);
}

}  // namespace engine
