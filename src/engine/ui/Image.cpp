#include "engine/ui/Image.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/ui/GraphicMesh.h"
#include "engine/ui/Palette.h"

namespace engine {

ENGINE_COMPONENT(Image)

namespace {

constexpr float kMostTiles = 4096.0f;

// The places of four lines across a picture: its edges, and the inner sides of its borders.
using Lines = std::array<float, 4>;

Lines LinesOf(float start, float size, float first, float last) {
  return {start, start + first, start + size - last, start + size};
}

// Returns the point on a rectangle's edge that lies in a direction from the middle: 0 is up, 0.25 is right. The point
// is in fractions of the rectangle.
glm::vec2 PointOnEdge(float turn) {
  const float angle = turn * 6.2831853f;
  const glm::vec2 direction(std::sin(angle), std::cos(angle));
  return glm::vec2(0.5f) + direction * (0.5f / std::max(std::abs(direction.x), std::abs(direction.y)));
}

}  // namespace

void Image::sprite(std::shared_ptr<Sprite> sprite) {
  if (_sprite == sprite) return;
  const glm::vec2 before = _sprite ? _sprite->size() : glm::vec2(0.0f);
  _sprite = std::move(sprite);
  Redraw();
  if (before != (_sprite ? _sprite->size() : glm::vec2(0.0f))) MarkSizeChanged();
}

void Image::MarkSizeChanged() {
  if (const Ref<RectTransform> own = rectTransform()) Layout::MarkForRebuild(*own);
}

void Image::SetNativeSize() {
  if (!_sprite) return;
  rectTransform()->SetSize(_sprite->size());
}

Color Image::shownColor() const {
  return Palette::Shown(color(), _sprite.get());
}

std::shared_ptr<Texture> Image::mainTexture() const {
  return _sprite ? _sprite->texture() : nullptr;
}

LayoutSize Image::layoutSize(Axis axis) const {
  if (!_sprite) return {};
  const int i = static_cast<int>(axis);
  if (_type == ImageType::Simple || _type == ImageType::Filled) return {0.0f, _sprite->size()[i], -1.0f};
  const float borders = (_sprite->borders()[i] + _sprite->borders()[i + 2]) / PixelsPerUnit();
  return {0.0f, borders, -1.0f};
}

float Image::PixelsPerUnit() const {
  return _sprite->pixelsPerUnit() * std::max(0.01f, _pixelsPerUnitMultiplier);
}

Rect Image::Place() const {
  const Rect all = rectTransform()->rect();
  if (!_preserveAspect || !_sprite) return all;
  const glm::vec2 picture = _sprite->size();
  if (picture.x <= 0.0f || picture.y <= 0.0f) return all;
  const glm::vec2 size = picture * std::min(all.width / picture.x, all.height / picture.y);
  const glm::vec2 corner = all.min() + (all.size() - size) * rectTransform()->pivot();
  return {corner.x, corner.y, size.x, size.y};
}

void Image::OnDraw(GraphicMesh& mesh) {
  const Rect whole{0.0f, 0.0f, 1.0f, 1.0f};
  const Rect uv = _sprite ? _sprite->uvRect() : whole;
  if (_type == ImageType::Filled) {
    DrawFilled(mesh, Place(), uv);
  } else if (_sprite && (_type == ImageType::Tiled || (_type == ImageType::Sliced && _sprite->hasBorders()))) {
    DrawSliced(mesh, uv);
  } else {
    mesh.AddQuad(Place(), uv);
  }
}

void Image::DrawSliced(GraphicMesh& mesh, const Rect& uv) const {
  const Rect all = rectTransform()->rect();
  const glm::vec4 pixels = _sprite->borders();
  // The size of a pixel as a fraction of the texture.
  const glm::vec2 texture = uv.size() / glm::max(_sprite->rect().size(), glm::vec2(1.0f));
  const float unit = 1.0f / PixelsPerUnit();
  // If borders don't fit, they shrink equally on both axes, so that round corners stay round.
  float shrink = 1.0f;
  for (int i = 0; i < 2; ++i) {
    const float borders = (pixels[i] + pixels[i + 2]) * unit;
    if (borders > all.size()[i]) shrink = std::min(shrink, std::max(0.0f, all.size()[i] / borders));
  }
  Lines places[2], uvs[2];
  for (int i = 0; i < 2; ++i) {
    const float size = all.size()[i];
    places[i] = LinesOf(all.min()[i], size, pixels[i] * unit * shrink, pixels[i + 2] * unit * shrink);
    uvs[i] = LinesOf(uv.min()[i], uv.size()[i], pixels[i] * texture[i], pixels[i + 2] * texture[i]);
  }

  // A tile is as large as the picture's middle part. The last tile is cut off.
  const auto cellsOf = [&](int axis, size_t line) {
    if (_type != ImageType::Tiled || line != 1) return 1.0f;
    const float tile = (uvs[axis][2] - uvs[axis][1]) / texture[axis] * unit;
    return tile > 0.0f ? std::max(0.0f, (places[axis][2] - places[axis][1]) / tile) : 0.0f;
  };
  const bool areTooMany = cellsOf(0, 1) * cellsOf(1, 1) > kMostTiles;  // so many tiles are too small to be seen
  for (size_t row = 0; row < 3; ++row) {
    for (size_t column = 0; column < 3; ++column) {
      if (row == 1 && column == 1 && !_fillsCenter) continue;
      const glm::vec2 count = areTooMany ? glm::vec2(1.0f) : glm::vec2(cellsOf(0, column), cellsOf(1, row));
      const glm::vec2 from(places[0][column], places[1][row]), to(places[0][column + 1], places[1][row + 1]);
      const glm::vec2 uvFrom(uvs[0][column], uvs[1][row]), uvTo(uvs[0][column + 1], uvs[1][row + 1]);
      if (to.x <= from.x || to.y <= from.y || count.x <= 0.0f || count.y <= 0.0f) continue;
      const glm::vec2 step = (to - from) / count;
      for (float y = 0.0f; y < count.y - 1e-3f; ++y) {
        for (float x = 0.0f; x < count.x - 1e-3f; ++x) {
          const glm::vec2 part = glm::min(glm::vec2(1.0f), count - glm::vec2(x, y));
          const glm::vec2 corner = from + step * glm::vec2(x, y);
          mesh.AddQuad(Rect::FromCorners(corner, corner + step * part),
                       Rect::FromCorners(uvFrom, uvFrom + (uvTo - uvFrom) * part));
        }
      }
    }
  }
}

void Image::DrawFilled(GraphicMesh& mesh, const Rect& place, const Rect& uv) const {
  const float amount = std::clamp(_fillAmount, 0.0f, 1.0f);
  if (amount <= 0.0f) return;
  if (_fillMethod != FillMethod::Radial || amount >= 1.0f) {
    glm::vec2 from(0.0f), to(1.0f);
    const int axis = _fillMethod == FillMethod::Vertical ? 1 : 0;
    if (amount < 1.0f) (_fillsBackwards ? from[axis] : to[axis]) = _fillsBackwards ? 1.0f - amount : amount;
    mesh.AddQuad(Rect::FromCorners(place.min() + place.size() * from, place.min() + place.size() * to),
                 Rect::FromCorners(uv.min() + uv.size() * from, uv.min() + uv.size() * to));
    return;
  }
  const auto corner = [&](glm::vec2 share) {
    if (_fillsBackwards) share.x = 1.0f - share.x;
    return GraphicMesh::Vertex{place.min() + place.size() * share, uv.min() + uv.size() * share, {}};
  };
  // A slice ends at each corner of the rectangle, so that every slice is a triangle.
  float at = 0.0f;
  for (const float end : {0.125f, 0.375f, 0.625f, 0.875f, 1.0f}) {
    const float to = std::min(end, amount);
    if (to <= at) break;
    const GraphicMesh::Vertex slice[] = {corner(glm::vec2(0.5f)), corner(PointOnEdge(at)), corner(PointOnEdge(to))};
    mesh.AddFan(slice);
    at = to;
  }
}

void Image::Fields(FieldVisitor& fields) {
  Graphic::Fields(fields);
  fields("sprite", _sprite);
  fields("type", _type);
  fields("preserveAspect", _preserveAspect);
  fields("pixelsPerUnitMultiplier", _pixelsPerUnitMultiplier);
  fields("fillsCenter", _fillsCenter);
  fields("fillAmount", _fillAmount);
  fields("fillMethod", _fillMethod);
  fields("fillsBackwards", _fillsBackwards);
}

}  // namespace engine
