#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {

class Canvas;
class GraphicMesh;
class Material;
class Texture;

// Something flat that a canvas draws and that touches can meet: the base of images and labels. A class of its own draws
// by overriding OnDraw and calls Redraw when the result would be another.
class Graphic : public Component {
 public:
  const Color& color() const { return _color; }
  void color(const Color& color);
  float alpha() const { return _color.a; }
  void alpha(float alpha) { color(_color.WithAlpha(alpha)); }

  virtual Color shownColor() const;  // in the palette that is in use

  // A second colour, by which the first one is multiplied: controls show their states with it. The change takes real
  // time, whatever the time scale.
  const Color& tint() const { return _tint; }
  void FadeTint(const Color& tint, float seconds);

  // Missing for the usual one.
  const std::shared_ptr<Material>& material() const { return _material; }
  void material(std::shared_ptr<Material> material);
  virtual std::shared_ptr<Texture> mainTexture() const;  // missing for plain colour

  bool takesTouches() const { return _takesTouches; }
  void takesTouches(bool takes) { _takesTouches = takes; }
  // Whether masks above it count.
  bool maskable() const { return _maskable; }
  void maskable(bool maskable);

  Ref<Canvas> canvas() const;  // the nearest one above; missing when it isn't on one
  void Redraw() { _needsRedraw = true; }

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  Graphic();
  ~Graphic() override;

  // Adds its triangles, in its own space and without its colours.
  virtual void OnDraw(GraphicMesh& mesh) = 0;
  virtual void OnColorChanged() {}
  // Whether a point of its rectangle counts as touched.
  virtual bool IsTouchedAt(glm::vec2 localPoint) const { return true; }

  void OnEnable() override;
  void OnRectChanged() override;

  // For graphics that are drawn in pixels of the screen, like text. `pixelsPerUnit` says how many make a unit; OnDraw
  // is called again when that has changed for good.
  void DrawInPixels() { _drawsInPixels = true; }
  float pixelsPerUnit() const { return _pixelsPerUnit; }

 private:
  friend class Canvas;
  friend class CanvasDrawing;

  static void StepTintFades();
  void SetTint(const Color& tint);

  Color _color;
  Color _tint;
  std::shared_ptr<Material> _material;
  std::unique_ptr<GraphicMesh> _mesh;
  float _pixelsPerUnit = 1.0f;
  bool _takesTouches = true;
  bool _maskable = true;
  bool _drawsInPixels = false;
  bool _needsRedraw = true;
  bool _isRecolored = false;
};

}  // namespace engine
