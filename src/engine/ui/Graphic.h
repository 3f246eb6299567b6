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

// The base of images and labels: a flat thing that a canvas draws and that can be touched. Derived classes draw in
// OnDraw, and call Redraw when they have changed.
class Graphic : public Component {
 public:
  const Color& color() const { return _color; }
  void color(const Color& color);
  float alpha() const { return _color.a; }
  void alpha(float alpha) { color(_color.WithAlpha(alpha)); }

  virtual Color shownColor() const;  // the colour on the screen, after the Palette has replaced it

  // A second colour, by which `color` is multiplied. Controls use the tint to show their state. Fading takes real time,
  // whatever the time scale.
  const Color& tint() const { return _tint; }
  void FadeTint(const Color& tint, float seconds);

  // Missing while the graphic uses the standard material.
  const std::shared_ptr<Material>& material() const { return _material; }
  void material(std::shared_ptr<Material> material);
  virtual std::shared_ptr<Texture> mainTexture() const;  // missing for a plain colour

  bool takesTouches() const { return _takesTouches; }
  void takesTouches(bool takes) { _takesTouches = takes; }
  // Whether masks on parent objects hide parts of the graphic.
  bool maskable() const { return _maskable; }
  void maskable(bool maskable);

  Ref<Canvas> canvas() const;  // the nearest canvas among the parent objects; missing when there is none
  void Redraw() { _needsRedraw = true; }

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  Graphic();
  ~Graphic() override;

  // Adds the graphic's triangles, in its own space. The colours are applied later.
  virtual void OnDraw(GraphicMesh& mesh) = 0;
  virtual void OnColorChanged() {}

  void OnEnable() override;
  void OnRectChanged() override;

  // For graphics that are drawn in pixels of the screen, such as text. OnDraw is called again when `pixelsPerUnit` has
  // changed and the graphic no longer moves.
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
