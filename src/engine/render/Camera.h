#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <optional>

#include "engine/core/Bounds.h"
#include "engine/core/Callback.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {

class RenderTarget;
class Shader;

// What a camera clears before it draws. Depth is always its own.
enum class ClearFlags : int32_t { Color, Depth, Nothing };
constexpr auto NamesOf(ClearFlags) {
  return Names<ClearFlags>(
      {{"Color", ClearFlags::Color}, {"Depth", ClearFlags::Depth}, {"Nothing", ClearFlags::Nothing}});
}

// Draws what is before it on the layers that it sees, to the screen or into a target. Cameras draw in the order of
// their depth. An orthographic one sees orthographicSize units above and below its middle.
//
// Points of the screen are in pixels from the lower left, z the distance before the camera; those of the viewport go
// from 0 to 1. All conversions work through a camera that is switched off, too.
class Camera final : public Component {
 public:
  // The first active camera that draws to the screen, by depth, whose object is named "Main Camera", or else any.
  static Ref<Camera> main();

  bool orthographic() const { return _orthographic; }
  void orthographic(bool orthographic) { _orthographic = orthographic; }
  float orthographicSize() const { return _orthographicSize; }
  void orthographicSize(float halfHeight) { _orthographicSize = halfHeight; }
  float fieldOfView() const;  // degrees from bottom to top
  void fieldOfView(float degrees);
  float nearClipPlane() const { return _near; }
  void nearClipPlane(float distance) { _near = distance; }
  float farClipPlane() const { return _far; }
  void farClipPlane(float distance) { _far = distance; }

  // A lens: focal length and sensor size in millimetres, from which the field of view follows. The lens shift moves the
  // picture by fractions of the sensor.
  bool usePhysicalProperties() const { return _usePhysicalProperties; }
  void usePhysicalProperties(bool use) { _usePhysicalProperties = use; }
  float focalLength() const { return _focalLength; }
  void focalLength(float length) { _focalLength = length; }
  glm::vec2 sensorSize() const { return _sensorSize; }
  void sensorSize(glm::vec2 size) { _sensorSize = size; }
  glm::vec2 lensShift() const { return _lensShift; }
  void lensShift(glm::vec2 shift) { _lensShift = shift; }

  float depth() const { return _depth; }
  void depth(float depth) { _depth = depth; }
  uint32_t cullingMask() const { return _cullingMask; }  // a bit for each layer
  void cullingMask(uint32_t layers) { _cullingMask = layers; }
  ClearFlags clearFlags() const { return _clearFlags; }
  void clearFlags(ClearFlags flags) { _clearFlags = flags; }
  const Color& backgroundColor() const { return _backgroundColor; }
  void backgroundColor(const Color& color) { _backgroundColor = color; }
  // The part of the target that it fills, in fractions.
  const Rect& rect() const { return _rect; }
  void rect(const Rect& rect) { _rect = rect; }
  // None: the screen.
  const std::shared_ptr<RenderTarget>& targetTexture() const { return _targetTexture; }
  void targetTexture(std::shared_ptr<RenderTarget> target) { _targetTexture = std::move(target); }
  // Orders what has the same sorting order: by its place along this axis instead of the distance, highest first.
  const std::optional<glm::vec3>& transparencySortAxis() const { return _sortAxis; }
  void transparencySortAxis(std::optional<glm::vec3> axis) { _sortAxis = axis; }

  int pixelWidth() const;
  int pixelHeight() const;
  Rect pixelRect() const;
  float aspect() const { return static_cast<float>(pixelWidth()) / static_cast<float>(pixelHeight()); }

  glm::vec3 WorldToScreenPoint(glm::vec3 world) const;
  glm::vec3 ScreenToWorldPoint(glm::vec3 screen) const;
  glm::vec3 WorldToViewportPoint(glm::vec3 world) const;
  glm::vec3 ViewportToWorldPoint(glm::vec3 viewport) const;
  glm::vec3 ScreenToViewportPoint(glm::vec3 screen) const;
  glm::vec3 ViewportToScreenPoint(glm::vec3 viewport) const;
  Ray ScreenPointToRay(glm::vec2 screen) const;
  Ray ViewportPointToRay(glm::vec2 viewport) const;

  glm::mat4 worldToCamera() const;
  glm::mat4 projection() const;
  // The whole way from the world to the device's picture.
  glm::mat4 viewProjection() const { return projection() * worldToCamera(); }

  // Takes over all settings of another one, not its listeners.
  void CopyFrom(const Camera& other);

  // Draws at once, apart from the frame and whether it is switched on. With a replacement, everything is drawn with
  // that shader and its own materials' values.
  void Render();
  void RenderWithShader(std::shared_ptr<Shader> replacement);

  // Just before it draws. What Graphics::DrawTexture then draws into no target lies behind all that the camera sees.
  CallbackList<Camera&> beforeDraw;

  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class RenderDevice;

  std::shared_ptr<RenderTarget> _targetTexture;
  std::optional<glm::vec3> _sortAxis;
  Color _backgroundColor = Color::Black;
  Rect _rect{0.0f, 0.0f, 1.0f, 1.0f};
  glm::vec2 _sensorSize{36.0f, 24.0f};
  glm::vec2 _lensShift{0.0f};
  float _orthographicSize = 5.0f;
  float _fieldOfView = 60.0f;
  float _near = 0.3f;
  float _far = 1000.0f;
  float _focalLength = 50.0f;
  float _depth = 0.0f;
  uint32_t _cullingMask = ~uint32_t{0};
  ClearFlags _clearFlags = ClearFlags::Color;
  bool _orthographic = true;
  bool _usePhysicalProperties = false;
};

}  // namespace engine
