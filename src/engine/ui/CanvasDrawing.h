#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/render/Painter.h"

namespace engine {

class Canvas;
class CanvasGroup;
class Graphic;
class Mask;
class Material;
class RectMask;
class RectTransform;
class Texture;
class Transform;

// Turns everything that a canvas shows into triangles, and keeps them until something changes.
class CanvasDrawing {
 public:
  explicit CanvasDrawing(Canvas& canvas) : _canvas(canvas) {}

  void Update();
  void ForgetTree() { --_treeVersion; }
  void Draw(Painter& painter) const;
  Rect bounds() const { return _bounds; }
  // Finds the graphics at a point of the canvas that take touches, the topmost first.
  void FindGraphicsAt(glm::vec2 point, std::vector<Graphic*>& found) const;

 private:
  struct Group {
    const CanvasGroup* group;
    uint64_t id;
    int parent;  // index in `groups`; -1 for none
    float alpha;
    bool blocksTouches;
  };
  // The area in which a mask lets graphics show.
  struct Opening {
    uint64_t id;
    const RectMask* rectMask;
    const Mask* mask;
    RectTransform* rectangle;
    int parent;
    int item;  // index of the graphic that gives a Mask its shape
    uint32_t placement;
    glm::vec4 padding;
    glm::vec2 corners[4];
    Rect area;
    bool isStraight;  // the sides are parallel to those of the canvas
    std::shared_ptr<Material> material;
    std::vector<glm::vec4> shape;  // triangles of a Mask: places on the canvas, and in the texture of the mask
  };
  struct Item {
    Graphic* graphic;
    uint64_t id;
    int group;
    int opening;
    bool isHidden;  // not shown, but gives a mask its shape
    uint32_t placement;
    int64_t movedAt;
    glm::mat4 toCanvas;
    float drawnAt;  // how many pixels a canvas unit had when the graphic was last drawn
  };
  // Everything that the canvas has to draw, parents before children.
  struct Parts {
    std::vector<Group> groups;
    std::vector<Opening> openings;
    std::vector<Item> items;
  };
  struct Batch {
    std::shared_ptr<Material> material;
    std::shared_ptr<Texture> texture;
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;
    Rect bounds;
  };
  bool Gather();
  void GatherFrom(const Transform& transform, int group, int opening, Parts& parts) const;
  bool UpdateGroups();
  bool UpdateOpenings();
  bool UpdateItems();
  bool UpdateSharpness(Item& item, bool isResting);
  void Build();
  void BuildShape(Opening& opening);
  void BuildItem(const Item& item);
  void KeepLinesWhole(const Item& item);
  void AddPart(const Item& item, const std::shared_ptr<Texture>& texture, std::span<const uint32_t> triangles);
  Batch& BatchFor(const std::shared_ptr<Material>& material, const std::shared_ptr<Texture>& texture,
                  const Rect& bounds);
  glm::vec3 PixelShift(const Item& item) const;

  Canvas& _canvas;
  Parts _parts;
  Parts _next;                  // what Gather has found; swapped with _parts if different
  std::vector<Batch> _batches;  // only the first _batchCount are in use; the others keep their memory
  size_t _batchCount = 0;
  Rect _bounds;
  uint32_t _treeVersion = 0;
  uint32_t _palette = 0;
  float _pixelsPerUnit = 0.0f;
  int64_t _zoomedAt = -1;         // frame in which _pixelsPerUnit changed last
  std::vector<Vertex> _vertices;  // only used while a graphic is added to a batch
};

}  // namespace engine
