#pragma once

#include <memory>
#include <vector>

#include "engine/core/Bounds.h"
#include "engine/render/Painter.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera;
class Material;

// The base of all components that can be seen: meshes, sprites, particles, trails, canvases. Cameras draw renderers by
// sorting order, and within the same order from far to near.
//
// A class that overrides OnEnable or OnDisable must call Renderer's.
class Renderer : public Component {
 public:
  // The material that draws this renderer. Other renderers may use the same `sharedMaterial`, so a change shows on all
  // of them. `material` is a copy for this renderer alone, which is made at the first call.
  //
  // Without a material, the standard one shows textures, multiplied by the vertex colour.
  const std::shared_ptr<Material>& sharedMaterial() const { return _materials.front(); }
  void sharedMaterial(std::shared_ptr<Material> material);
  const std::shared_ptr<Material>& material() { return materials().front(); }
  void material(std::shared_ptr<Material> material) { sharedMaterial(std::move(material)); }
  // There is always at least one material. A mesh is drawn once with each of them; all else uses only the first.
  const std::vector<std::shared_ptr<Material>>& sharedMaterials() const { return _materials; }
  const std::vector<std::shared_ptr<Material>>& materials();
  void sharedMaterials(std::vector<std::shared_ptr<Material>> materials);

  int sortingOrder() const { return _sortingOrder; }
  void sortingOrder(int order) { _sortingOrder = order; }

  // The box around the renderer, in the world.
  virtual Bounds bounds() const = 0;
  // True if a camera had the renderer in view in the last frame.
  bool isVisible() const;

  // Gives the painter the renderer's triangles. Called for each camera that draws this renderer.
  virtual void Draw(Painter& painter) = 0;

  // The point whose distance from the camera decides the order among renderers with the same sorting order.
  virtual glm::vec3 sortingPoint() const { return bounds().center; }
  // Whether a camera draws this renderer. Only one camera draws a canvas, or none.
  virtual bool IsDrawnBy(const Camera& camera) const { return true; }
  // True if this is drawn after all cameras, in pixels of the screen, with 0,0 at the lower left.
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
  int _index = -1;  // index among the active renderers
  int _seenInFrame = -1;
  bool _ownsMaterials = false;
  bool _shapesMask = false;  // belongs to a mask and isn't shown
};

}  // namespace engine
