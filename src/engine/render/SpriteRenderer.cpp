#include "engine/render/SpriteRenderer.h"

#include <array>

#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/render/Stage.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"

namespace engine {

ENGINE_COMPONENT(SpriteRenderer)
ENGINE_COMPONENT(SpriteMask)

namespace {

// The pieces into which a sprite is cut along one axis.
struct Cuts {
  std::vector<glm::vec2> pieces;  // start and end of each piece: x is the place in units, y the place in the texture
};

void Cut(float from, float to, float uvFrom, float uvTo, Cuts& cuts) {
  if (to <= from) return;
  cuts.pieces.push_back({from, uvFrom});
  cuts.pieces.push_back({to, uvTo});
}

// Cuts one axis into border, middle and border. Borders keep their size, or shrink when there is no room. The middle is
// stretched or repeated.
void CutSide(float from, float size, float uvFrom, float uvSize, float ownSize, float lower, float upper,
             SpriteDrawMode mode, Cuts& cuts) {
  cuts.pieces.clear();
  const float squeeze = lower + upper > size && lower + upper > 0.0f ? size / (lower + upper) : 1.0f;
  const float uvLower = uvFrom + uvSize * lower / ownSize, uvUpper = uvFrom + uvSize * (1.0f - upper / ownSize);
  const float innerFrom = from + lower * squeeze, innerTo = from + size - upper * squeeze;
  Cut(from, innerFrom, uvFrom, uvLower, cuts);
  const float step = mode == SpriteDrawMode::Tiled ? ownSize - lower - upper : innerTo - innerFrom;
  constexpr int kMostTiles = 1000;
  if (step > 0.0f && (innerTo - innerFrom) / step < kMostTiles) {
    for (float place = innerFrom; place < innerTo - step * 1e-3f; place += step) {
      const float part = std::min(1.0f, (innerTo - place) / step);
      Cut(place, place + step * part, uvLower, uvLower + (uvUpper - uvLower) * part, cuts);
    }
  }
  Cut(innerTo, from + size, uvUpper, uvFrom + uvSize, cuts);
}

void DrawSprite(Painter& painter, const std::shared_ptr<Material>& material, const Sprite& sprite, const Rect& area,
                SpriteDrawMode mode, bool flipX, bool flipY, const Color& color, const glm::mat4& placement) {
  static Cuts columns, rows;  // static, so that their memory is used again
  const Rect uv = sprite.uvRect();
  const glm::vec2 own = sprite.size();
  const glm::vec4 borders = sprite.borders() / sprite.pixelsPerUnit();
  if (mode == SpriteDrawMode::Simple) {
    columns.pieces.clear();
    rows.pieces.clear();
    Cut(area.x, area.xMax(), uv.x, uv.xMax(), columns);
    Cut(area.y, area.yMax(), uv.y, uv.yMax(), rows);
  } else {
    CutSide(area.x, area.width, uv.x, uv.width, own.x, borders.x, borders.z, mode, columns);
    CutSide(area.y, area.height, uv.y, uv.height, own.y, borders.y, borders.w, mode, rows);
  }
  const size_t count = columns.pieces.size() / 2 * (rows.pieces.size() / 2);
  if (count == 0) return;
  Vertex* vertex = painter.MakeQuads(material, sprite.texture(), count);
  const glm::vec2 turn(flipX ? -1.0f : 1.0f, flipY ? -1.0f : 1.0f);
  for (size_t r = 0; r < rows.pieces.size(); r += 2) {
    for (size_t c = 0; c < columns.pieces.size(); c += 2) {
      for (const auto& [right, up] : {std::pair{0, 0}, {0, 1}, {1, 1}, {1, 0}}) {
        const glm::vec2 x = columns.pieces[c + right], y = rows.pieces[r + up];
        *vertex++ = {glm::vec3(placement * glm::vec4(glm::vec2(x.x, y.x) * turn, 0.0f, 1.0f)), {x.y, y.y}, {}, color};
      }
    }
  }
}

}  // namespace

glm::vec2 SpriteRenderer::size() const {
  if (!_sprite) return _size;
  return _drawMode == SpriteDrawMode::Simple || _size == glm::vec2(0.0f) ? _sprite->size() : _size;
}

Rect SpriteRenderer::LocalRect() const {
  const glm::vec2 whole = size(), corner = _sprite ? -whole * _sprite->pivot() : whole * -0.5f;
  return {corner.x, corner.y, whole.x, whole.y};
}

Bounds SpriteRenderer::bounds() const {
  const Rect area = LocalRect();
  Bounds box = Bounds::FromCorners({area.min(), 0.0f}, {area.max(), 0.0f});
  if (_flipX) box.center.x = -box.center.x;
  if (_flipY) box.center.y = -box.center.y;
  return box.Placed(transform()->localToWorld());
}

glm::vec3 SpriteRenderer::sortingPoint() const {
  return transform()->position();
}

void SpriteRenderer::Draw(Painter& painter) {
  if (!_sprite || _color.a <= 0.0f) return;
  painter.mask(_maskInteraction == SpriteMaskInteraction::None                ? Painter::Mask::None
               : _maskInteraction == SpriteMaskInteraction::VisibleInsideMask ? Painter::Mask::Inside
                                                                              : Painter::Mask::Outside);
  DrawSprite(painter, sharedMaterial(), *_sprite, LocalRect(), _drawMode, _flipX, _flipY, _color,
             transform()->localToWorld());
}

void SpriteRenderer::Fields(FieldVisitor& fields) {
  Renderer::Fields(fields);
  fields("sprite", _sprite);
  fields("color", _color);
  fields("size", _size);
  fields("drawMode", _drawMode);
  fields("flipX", _flipX);
  fields("flipY", _flipY);
  fields("maskInteraction", _maskInteraction);
}

void SpriteMask::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("sprite", _sprite);
  fields("alphaCutoff", _alphaCutoff);
}

void SpriteMask::OnEnable() {
  Stage::Enter(Stage::Get().masks, this);
}

void SpriteMask::OnDisable() {
  Stage::Leave(Stage::Get().masks, this);
  if (_shape) _shape->_shapesMask = false;
  _shape = nullptr;
}

void SpriteMask::Draw(Painter& painter) {
  static const std::shared_ptr<Shader> cutting = Shader::Create("mask",
                                                                "uniform float _Cutoff;\n"
                                                                "#fragment\n"
                                                                "void main() {\n"
                                                                "  color = texture(_MainTex, uv) * tint;\n"
                                                                "  if (color.a < _Cutoff) discard;\n"
                                                                "}\n");
  if (!_material) _material = Material::Create(cutting);
  _material->SetFloat("_Cutoff", _alphaCutoff);
  painter.shapeMask(_material.get());
  if (_sprite) {
    const glm::vec2 size = _sprite->size(), corner = -size * _sprite->pivot();
    DrawSprite(painter, nullptr, *_sprite, {corner.x, corner.y, size.x, size.y}, SpriteDrawMode::Simple, false, false,
               Color::White, transform()->localToWorld());
  } else {
    if (!_shape) _shape = GetComponent<Renderer>();
    if (_shape) {
      _shape->_shapesMask = true;
      if (_shape->isActiveAndEnabled()) _shape->Draw(painter);
    }
  }
  painter.shapeMask(nullptr);
}

}  // namespace engine
