#pragma once

#include <memory>
#include <vector>

#include "engine/core/Bounds.h"
#include "engine/render/Painter.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera;
class Material;

// The base of all components that show something: meshes, sprites, particles, trails, canvases. Cameras draw those on
// the layers that they see: by sorting order, then from far to near.
//
// A class that overrides OnEnable or OnDisable calls Renderer's.
class Renderer : public Component {
 public:
  // What it is drawn with. The shared one may belong to many: a change shows on all. The other is a copy for this
  // renderer alone, made when it is first asked for.
  //
  // Nobody need set one: the standard material shows textures by the vertex colour.
  const std::shared_ptr<Material>& sharedMaterial() const { return _materials.front(); }
  void sharedMaterial(std::shared_ptr<Material> material);
  const std::shared_ptr<Material>& material() { return materials().front(); }
  void material(std::shared_ptr<Material> material) { sharedMaterial(std::move(material)); }
  // The list always holds one at least. Meshes are drawn with each of them, one over the other; all else with the
  // first.
  const std::vector<std::shared_ptr<Material>>& sharedMaterials() const { return _materials; }
  const std::vector<std::shared_ptr<Material>>& materials();
  void sharedMaterials(std::vector<std::shared_ptr<Material>> materials);

  int sortingOrder() const { return _sortingOrder; }
  void sortingOrder(int order) { _sortingOrder = order; }

  // The box around it, in the world.
  virtual Bounds bounds() const = 0;
  // A camera had it in view in the last frame.
  bool isVisible() const;

  // Hands over its triangles. Called for each camera that draws it, in the order of drawing.
  virtual void Draw(Painter& painter) = 0;

  // Where it stands among those of the same sorting order: the point whose distance counts.
  virtual glm::vec3 sortingPoint() const { return bounds().center; }
  // Canvases are drawn by one camera only, or by none.
  virtual bool IsDrawnBy(const Camera& camera) const { return true; }
  // Drawn after all cameras, in pixels of the screen, the lower left at 0,0.
  virtual bool isOverlay() const { return false; }

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class SpriteMask;
  friend class Stage;

  std::vector<std::shared_ptr<Material>> _materials{nullptr};
  int _sortingOrder = 0;
  int _index = -1;  // among those that are active
  int _seenInFrame = -1;
  bool _ownsMaterials = false;
  bool _shapesMask = false;  // is not seen itself
};

}  // namespace engine
