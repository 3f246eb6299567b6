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
  Camera = 0,   // fills the view of its camera at the plane distance
  Overlay = 1,  // fills the screen, over all cameras
  World = 2,    // stands where its transform says
};
constexpr auto NamesOf(CanvasMode) {
  return Names<CanvasMode>(
      {{"Camera", CanvasMode::Camera}, {"Overlay", CanvasMode::Overlay}, {"World", CanvasMode::World}});
}

// Draws the graphics on its object and below, in the order of the tree: parents first, later siblings over earlier
// ones.
//
// Its rectangles lie in the world, so that cards, sprites and particles can stand before or behind them: the sorting
// order counts first, then the distance. A canvas below another one is a part of that one, unless it has an order of
// its own; all it holds is drawn on the layer of its object.
class Canvas : public Renderer {
 public:
  Canvas();
  ~Canvas() override;

  CanvasMode mode() const { return _mode; }
  void mode(CanvasMode mode);
  // The camera that draws the canvas. A canvas in the world is drawn by any camera, and touched through this one.
  Ref<Camera> worldCamera() const { return _camera; }
  void worldCamera(Ref<Camera> camera);
  // The camera through which its parts are touched; missing for overlays.
  Ref<Camera> touchCamera() const;
  float planeDistance() const { return _planeDistance; }
  void planeDistance(float distance);
  // For a canvas below another one: keeps its own sorting order instead of its place in the tree.
  bool hasOwnOrder() const { return _hasOwnOrder; }
  void hasOwnOrder(bool own);

  bool isRoot() const;
  Ref<Canvas> rootCanvas() const;  // the topmost one above, or itself

  // Screen pixels for one unit. A CanvasScaler sets it.
  float scaleFactor() const;
  void scaleFactor(float factor);

  // Fits every canvas to its camera and lays out all that waits for it, at once. The frame does the same before it
  // draws.
  static void ForceUpdateCanvases();
  // The frame's step after that: what changed is drawn anew.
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

  static const std::vector<Canvas*>& all();  // enabled ones
  static void MarkShapeChanged();
  bool DrawsItself() const;  // not as a part of the one above
  void Refresh() const;
  void Fit();
  void StandAt(glm::vec3 position, glm::quat rotation, float scale);
  float PixelsPerUnit() const;
  // Graphics that take touches at a point of the screen, the topmost first.
  void FindGraphicsAt(glm::vec2 screenPoint, std::vector<Graphic*>& found) const;

  Ref<Camera> _camera;
  CanvasMode _mode = CanvasMode::Camera;
  float _planeDistance = 100.0f;
  float _scaleFactor = 1.0f;
  bool _hasOwnOrder = false;
  std::unique_ptr<CanvasDrawing> _drawing;
};

}  // namespace engine
