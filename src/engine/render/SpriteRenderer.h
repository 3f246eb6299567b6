#pragma once

#include "engine/core/EnumNames.h"
#include "engine/render/Renderer.h"

namespace engine {

class Sprite;

// How a sprite fills a larger size: Sliced stretches the sprite's middle, Tiled repeats the middle. Simple ignores the
// size.
enum class SpriteDrawMode : int32_t { Simple, Sliced, Tiled };
enum class SpriteMaskInteraction : int32_t { None, VisibleInsideMask, VisibleOutsideMask };

constexpr auto NamesOf(SpriteDrawMode) {
  return Names<SpriteDrawMode>(
      {{"Simple", SpriteDrawMode::Simple}, {"Sliced", SpriteDrawMode::Sliced}, {"Tiled", SpriteDrawMode::Tiled}});
}
constexpr auto NamesOf(SpriteMaskInteraction) {
  return Names<SpriteMaskInteraction>({{"None", SpriteMaskInteraction::None},
                                       {"VisibleInsideMask", SpriteMaskInteraction::VisibleInsideMask},
                                       {"VisibleOutsideMask", SpriteMaskInteraction::VisibleOutsideMask}});
}

// Shows a sprite in the world.
class SpriteRenderer final : public Renderer {
 public:
  const std::shared_ptr<Sprite>& sprite() const { return _sprite; }
  void sprite(std::shared_ptr<Sprite> sprite) { _sprite = std::move(sprite); }
  const Color& color() const { return _color; }
  void color(const Color& color) { _color = color; }
  // In units. This is the sprite's own size until another one is set, and always in Simple mode.
  glm::vec2 size() const;
  void size(glm::vec2 size) { _size = size; }
  SpriteDrawMode drawMode() const { return _drawMode; }
  void drawMode(SpriteDrawMode mode) { _drawMode = mode; }
  bool flipX() const { return _flipX; }
  void flipX(bool flip) { _flipX = flip; }
  bool flipY() const { return _flipY; }
  void flipY(bool flip) { _flipY = flip; }
  SpriteMaskInteraction maskInteraction() const { return _maskInteraction; }
  void maskInteraction(SpriteMaskInteraction interaction) { _maskInteraction = interaction; }

  Bounds bounds() const override;
  // The sprite's pivot, so that upright pictures are sorted by the place of their foot.
  glm::vec3 sortingPoint() const override;
  void Draw(Painter& painter) override;
  void Fields(FieldVisitor& fields) override;

 private:
  Rect LocalRect() const;

  std::shared_ptr<Sprite> _sprite;
  Color _color;
  glm::vec2 _size{0.0f};
  SpriteDrawMode _drawMode = SpriteDrawMode::Simple;
  SpriteMaskInteraction _maskInteraction = SpriteMaskInteraction::None;
  bool _flipX = false;
  bool _flipY = false;
};

// An invisible shape for sprites, which can choose to show only inside or only outside of all masks. The shape covers
// what is opaque enough in its sprite, or in another renderer on the same object.
class SpriteMask final : public Component {
 public:
  const std::shared_ptr<Sprite>& sprite() const { return _sprite; }
  void sprite(std::shared_ptr<Sprite> sprite) { _sprite = std::move(sprite); }
  float alphaCutoff() const { return _alphaCutoff; }
  void alphaCutoff(float alpha) { _alphaCutoff = alpha; }

  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Stage;

  void Draw(Painter& painter);

  std::shared_ptr<Sprite> _sprite;
  float _alphaCutoff = 0.5f;
  std::shared_ptr<Material> _material;
  Ref<Renderer> _shape;
  int _index = -1;
};

}  // namespace engine
