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

// What a camera clears before it draws: colour and depth, only depth, or nothing.
enum class ClearFlags : int32_t { Color, Depth, Nothing };
constexpr auto NamesOf(ClearFlags) {
  return Names<ClearFlags>(
      {{"Color", ClearFlags::Color}, {"Depth", ClearFlags::Depth}, {"Nothing", ClearFlags::Nothing}});
}

// Draws what stands before the camera, on the layers that its mask names, to the screen or into a target. Cameras draw
// in the order of their `depth`. An orthographic camera shows orthographicSize units above and below its middle.
//
// Points of the screen are in pixels from the lower left, and z is the distance from the camera. Points of the viewport
// go from 0 to 1. All conversions also work while the camera is switched off.
class Camera final : public Component {
 public:
  // The active camera named "Main Camera", or else the first that draws to the screen.
  static Ref<Camera> main();

  bool orthographic() const { return _settings.orthographic; }
  void orthographic(bool orthographic) { _settings.orthographic = orthographic; }
  float orthographicSize() const { return _settings.orthographicSize; }
  void orthographicSize(float halfHeight) { _settings.orthographicSize = halfHeight; }
  float fieldOfView() const;  // in degrees, from the bottom to the top of the picture
  void fieldOfView(float degrees);
  float nearClipPlane() const { return _settings.near; }
  void nearClipPlane(float distance) { _settings.near = distance; }
  float farClipPlane() const { return _settings.far; }
  void farClipPlane(float distance) { _settings.far = distance; }

  // Describes the camera by a lens instead of fieldOfView: focal length and sensor size in millimetres. The picture
  // shows at least the whole sensor. A lens shift of 1 moves the picture by half its size, in the opposite direction.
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
  // The part of the target that the camera fills, in fractions of the target.
  const Rect& rect() const { return _settings.rect; }
  void rect(const Rect& rect) { _settings.rect = rect; }
  // Where the camera draws; null for the screen.
  const std::shared_ptr<RenderTarget>& targetTexture() const { return _settings.targetTexture; }
  void targetTexture(std::shared_ptr<RenderTarget> target) { _settings.targetTexture = std::move(target); }
  // Renderers with the same sorting order are drawn by their place along this axis, the highest first. Without an axis,
  // the most distant is drawn first.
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
  // The matrix that turns points of the world into points of the picture.
  glm::mat4 viewProjection() const { return projection() * worldToCamera(); }

  // Copies all settings of another camera, but not its beforeDraw.
  void CopyFrom(const Camera& other);

  // Both functions draw at once, even when the camera is switched off. RenderWithShader uses `replacement` in place of
  // the materials' own shaders, with the values of the materials.
  void Render();
  void RenderWithShader(std::shared_ptr<Shader> replacement);

  // Triggered just before the camera draws. Listeners can draw a background by calling Graphics::DrawTexture without a
  // target.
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
  std::vector<std::string> _layers;  // layers of cullingMask by their names in the file
  int _index = -1;                   // index among the active cameras
};

}  // namespace engine
