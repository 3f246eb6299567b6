#pragma once

#include <cstdint>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <memory>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/render/Renderer.h"

namespace engine {

class CanvasDrawing;
class Graphic;

enum class CanvasMode : int32_t {
  Camera = 0,   // the canvas fills the view of its camera at planeDistance
  Overlay = 1,  // the canvas fills the screen, in front of all cameras' pictures
  World = 2,    // the canvas has the place and size that its transform says
};
constexpr auto NamesOf(CanvasMode) {
  return Names<CanvasMode>(
      {{"Camera", CanvasMode::Camera}, {"Overlay", CanvasMode::Overlay}, {"World", CanvasMode::World}});
}

// Draws the graphics of its object and of all objects inside. Children are drawn over their parents, and later siblings
// over earlier ones.
//
// A canvas lies in the world, so cards, sprites and particles can be in front of or behind the canvas: by sorting
// order, then by distance. A canvas inside another canvas is drawn as a part of the outer one, unless it has an order
// of its own. The layer of the canvas's object counts for all of its graphics.
class Canvas : public Renderer {
 public:
  Canvas();
  ~Canvas() override;

  CanvasMode mode() const { return _mode; }
  void mode(CanvasMode mode);
  // The camera that draws the canvas. A canvas in mode World is drawn by every camera, and uses this camera only for
  // touches.
  Ref<Camera> worldCamera() const { return _camera; }
  void worldCamera(Ref<Camera> camera);
  // The camera by which a touch is assigned to a place on the canvas. Missing for overlays.
  Ref<Camera> touchCamera() const;
  float planeDistance() const { return _planeDistance; }
  void planeDistance(float distance);
  // Whether a canvas inside another canvas is drawn by its own sorting order, and not by its place in the tree.
  bool hasOwnOrder() const { return _hasOwnOrder; }
  void hasOwnOrder(bool own);

  bool isRoot() const;
  Ref<Canvas> rootCanvas() const;  // the outermost canvas around this one, or this canvas itself

  // Screen pixels for one unit. A CanvasScaler sets it.
  float scaleFactor() const;
  void scaleFactor(float factor);

  // Fits all canvases to their cameras, and arranges the layouts that have changed. Also called in each frame before
  // drawing.
  static void ForceUpdateCanvases();
  // Updates the triangles of everything that has changed. Called in each frame after ForceUpdateCanvases.
  static void DrawChanges();

  Bounds bounds() const override;
  void Draw(Painter& painter) override;
  glm::vec3 sortingPoint() const override;
  bool IsDrawnBy(const Camera& camera) const override;
  bool isOverlay() const override;
  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnParentChanged() override;

 private:
  friend class CanvasDrawing;
  friend class Mask;
  friend class PointerSystem;

  static const std::vector<Canvas*>& all();  // all enabled canvases
  static void MarkShapeChanged();
  bool DrawsItself() const;  // false when the canvas is drawn as a part of an outer canvas
  void Refresh() const;
  void Fit();
  void StandAt(glm::vec3 position, glm::quat rotation, float scale);
  float PixelsPerUnit() const;
  // Finds the graphics at a point of the screen that take touches, the topmost first.
  void FindGraphicsAt(glm::vec2 screenPoint, std::vector<Graphic*>& found) const;

  Ref<Camera> _camera;
  CanvasMode _mode = CanvasMode::Camera;
  float _planeDistance = 100.0f;
  float _scaleFactor = 1.0f;
  bool _hasOwnOrder = false;
  std::unique_ptr<CanvasDrawing> _drawing;
};

}  // namespace engine
