#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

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
  // The active camera named "Main Camera", or else the first that draws to the screen.
  static Ref<Camera> main();

  bool orthographic() const { return _settings.orthographic; }
  void orthographic(bool orthographic) { _settings.orthographic = orthographic; }
  float orthographicSize() const { return _settings.orthographicSize; }
  void orthographicSize(float halfHeight) { _settings.orthographicSize = halfHeight; }
  float fieldOfView() const;  // degrees from bottom to top
  void fieldOfView(float degrees);
  float nearClipPlane() const { return _settings.near; }
  void nearClipPlane(float distance) { _settings.near = distance; }
  float farClipPlane() const { return _settings.far; }
  void farClipPlane(float distance) { _settings.far = distance; }

  // A lens: focal length and sensor size in millimetres, from which the field of view follows. All that the sensor
  // takes is seen, on screens of another shape more. The picture moves against the lens shift, which is in halves of
  // the picture's size.
  bool usePhysicalProperties() const { return _settings.usePhysicalProperties; }
  void usePhysicalProperties(bool use) { _settings.usePhysicalProperties = use; }
  float focalLength() const { return _settings.focalLength; }
  void focalLength(float length) { _settings.focalLength = length; }
  glm::vec2 sensorSize() const { return _settings.sensorSize; }
  void sensorSize(glm::vec2 size) { _settings.sensorSize = size; }
  glm::vec2 lensShift() const { return _settings.lensShift; }
  void lensShift(glm::vec2 shift) { _settings.lensShift = shift; }

  float depth() const { return _settings.depth; }
  void depth(float depth) { _settings.depth = depth; }
  uint32_t cullingMask() const { return _settings.cullingMask; }  // a bit for each layer
  void cullingMask(uint32_t layers) { _settings.cullingMask = layers; }
  ClearFlags clearFlags() const { return _settings.clearFlags; }
  void clearFlags(ClearFlags flags) { _settings.clearFlags = flags; }
  const Color& backgroundColor() const { return _settings.backgroundColor; }
  void backgroundColor(const Color& color) { _settings.backgroundColor = color; }
  // The part of the target that it fills, in fractions.
  const Rect& rect() const { return _settings.rect; }
  void rect(const Rect& rect) { _settings.rect = rect; }
  // None: the screen.
  const std::shared_ptr<RenderTarget>& targetTexture() const { return _settings.targetTexture; }
  void targetTexture(std::shared_ptr<RenderTarget> target) { _settings.targetTexture = std::move(target); }
  // Orders what has the same sorting order by its place along this axis, the highest first. 0: by distance.
  glm::vec3 transparencySortAxis() const { return _settings.sortAxis; }
  void transparencySortAxis(glm::vec3 axis) { _settings.sortAxis = axis; }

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
  void OnFieldsChanged() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Stage;

  struct Settings {
    std::shared_ptr<RenderTarget> targetTexture;
    Color backgroundColor = Color::Black;
    Rect rect{0.0f, 0.0f, 1.0f, 1.0f};
    glm::vec3 sortAxis{0.0f};
    glm::vec2 sensorSize{36.0f, 24.0f};
    glm::vec2 lensShift{0.0f};
    float orthographicSize = 5.0f;
    float fieldOfView = 60.0f;
    float near = 0.3f;
    float far = 1000.0f;
    float focalLength = 50.0f;
    float depth = 0.0f;
    uint32_t cullingMask = ~uint32_t{0};
    ClearFlags clearFlags = ClearFlags::Color;
    bool orthographic = true;
    bool usePhysicalProperties = false;
  };

  Settings _settings;
  std::vector<std::string> _layers;  // as a file names them
  int _index = -1;                   // among those that are active
};

}  // namespace engine
