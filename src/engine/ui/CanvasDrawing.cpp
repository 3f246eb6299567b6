#include "engine/ui/CanvasDrawing.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <typeinfo>
#include <unordered_map>

#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicMesh.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Palette.h"

namespace engine {

namespace {

constexpr size_t kBatchesToLookBack = 12;

enum class Kind : uint8_t { Other, Canvas, Group, RectMask, Mask, Graphic };

// Tells which components matter to a canvas. The answer is kept for each class, since Gather needs it for thousands of
// components.
Kind KindOf(const Component& component) {
  static std::unordered_map<const std::type_info*, Kind> kinds;
  const auto [entry, isNew] = kinds.try_emplace(&typeid(component), Kind::Other);
  if (isNew) {
    entry->second = dynamic_cast<const Graphic*>(&component)       ? Kind::Graphic
                    : dynamic_cast<const Canvas*>(&component)      ? Kind::Canvas
                    : dynamic_cast<const CanvasGroup*>(&component) ? Kind::Group
                    : dynamic_cast<const RectMask*>(&component)    ? Kind::RectMask
                    : dynamic_cast<const Mask*>(&component)        ? Kind::Mask
                                                                   : Kind::Other;
  }
  return entry->second;
}

Rect BoundsOf(const glm::vec2* points, size_t count) {
  glm::vec2 min = points[0], max = points[0];
  for (size_t i = 1; i < count; ++i) {
    min = glm::min(min, points[i]);
    max = glm::max(max, points[i]);
  }
  return Rect::FromCorners(min, max);
}

Rect Joined(const Rect& a, const Rect& b) {
  return Rect::FromCorners(glm::min(a.min(), b.min()), glm::max(a.max(), b.max()));
}

Rect Common(const Rect& a, const Rect& b) {
  const glm::vec2 min = glm::max(a.min(), b.min());
  return Rect::FromCorners(min, glm::max(min, glm::min(a.max(), b.max())));
}

bool Holds(const Rect& outer, const Rect& inner) {
  return inner.x >= outer.x && inner.y >= outer.y && inner.xMax() <= outer.xMax() && inner.yMax() <= outer.yMax();
}

float Cross(glm::vec2 a, glm::vec2 b) {
  return a.x * b.y - a.y * b.x;
}

uint8_t MixByte(uint8_t a, uint8_t b, float t) {
  return static_cast<uint8_t>(std::lround(static_cast<float>(a) + (static_cast<float>(b) - static_cast<float>(a)) * t));
}

Vertex Between(const Vertex& a, const Vertex& b, float t) {
  return {glm::mix(a.position, b.position, t),
          glm::mix(a.uv, b.uv, t),
          glm::mix(a.uv2, b.uv2, t),
          {MixByte(a.color.r, b.color.r, t), MixByte(a.color.g, b.color.g, t), MixByte(a.color.b, b.color.b, t),
           MixByte(a.color.a, b.color.a, t)}};
}

// Small differences don't count, because clips write all values in each frame and rounding changes them a little.
bool IsSamePlace(const glm::mat4& a, const glm::mat4& b) {
  for (int column = 0; column < 4; ++column) {
    const float tolerance = column == 3 ? 0.01f : 1e-5f;
    if (glm::any(glm::greaterThan(glm::abs(a[column] - b[column]), glm::vec4(tolerance)))) return false;
  }
  return true;
}

bool IsStraight(const glm::mat4& toCanvas) {
  return std::abs(toCanvas[0][1]) <= 1e-4f && std::abs(toCanvas[1][0]) <= 1e-4f;
}

// A convex shape on the canvas, from which masks cut parts off.
struct Polygon {
  std::array<Vertex, 24> corners;
  size_t count = 0;

  void Add(const Vertex& corner) {
    if (count < corners.size()) corners[count++] = corner;
  }

  // Keeps only the part of the shape to the left of the line from `from` to `to`.
  void CutAlong(glm::vec2 from, glm::vec2 to) {
    const Polygon whole = *this;
    count = 0;
    const auto side = [&](const Vertex& corner) { return Cross(to - from, glm::vec2(corner.position) - from); };
    for (size_t i = 0; i < whole.count; ++i) {
      const Vertex& a = whole.corners[i];
      const Vertex& b = whole.corners[(i + 1) % whole.count];
      const float sideA = side(a), sideB = side(b);
      if (sideA >= 0.0f) Add(a);
      if ((sideA > 0.0f && sideB < 0.0f) || (sideA < 0.0f && sideB > 0.0f)) Add(Between(a, b, sideA / (sideA - sideB)));
    }
  }

  void CutTo(const glm::vec2* shape, size_t corners) {
    const bool isLeftTurning = Cross(shape[1] - shape[0], shape[2] - shape[1]) > 0.0f;
    for (size_t i = 0; i < corners && count >= 3; ++i) {
      const glm::vec2 a = shape[i], b = shape[(i + 1) % corners];
      if (isLeftTurning) {
        CutAlong(a, b);
      } else {
        CutAlong(b, a);
      }
    }
  }
};

}  // namespace

void CanvasDrawing::Update() {
  bool isChanged = false;
  if (_treeVersion != Transform::treeVersion()) {
    _treeVersion = Transform::treeVersion();
    isChanged = Gather();
  }
  const float pixels = _canvas.PixelsPerUnit();
  if (pixels != _pixelsPerUnit) {
    _zoomedAt = _pixelsPerUnit == 0.0f ? -1 : Clock::frameCount();
    _pixelsPerUnit = pixels;
    isChanged = true;
  }
  if (_palette != Palette::version()) {
    _palette = Palette::version();
    for (const Item& item : _parts.items) item.graphic->Redraw();
  }
  isChanged |= UpdateGroups();
  isChanged |= UpdateItems();
  isChanged |= UpdateOpenings();
  if (isChanged) Build();
}

// Lists everything that the canvas shows. Returns false when this list is the same as before, as after a change in
// another part of the tree.
bool CanvasDrawing::Gather() {
  _next.groups.clear();
  _next.openings.clear();
  _next.items.clear();
  GatherFrom(*_canvas.transform(), -1, -1, _next);
  const auto isSame = [](const auto& a, const auto& b) { return a.id == b.id && a.parent == b.parent; };
  if (std::ranges::equal(_parts.groups, _next.groups, isSame) &&
      std::ranges::equal(_parts.openings, _next.openings, isSame) &&
      std::ranges::equal(_parts.items, _next.items, [](const Item& a, const Item& b) {
        return a.id == b.id && a.group == b.group && a.opening == b.opening && a.isHidden == b.isHidden;
      })) {
    return false;
  }
  std::unordered_map<uint64_t, const Item*> known;
  known.reserve(_parts.items.size());
  for (const Item& item : _parts.items) known.emplace(item.id, &item);
  for (Item& item : _next.items) {
    const auto before = known.find(item.id);
    if (before == known.end()) continue;
    item.placement = before->second->placement;
    item.movedAt = before->second->movedAt;
    item.toCanvas = before->second->toCanvas;
    item.drawnAt = before->second->drawnAt;
  }
  std::swap(_parts, _next);
  return true;
}

void CanvasDrawing::GatherFrom(const Transform& transform, int group, int opening, Parts& parts) const {
  const Ref<SceneObject> object = transform.object();
  if (!object->isActiveInTree()) return;
  int ownItem = -1;
  const size_t firstOpening = parts.openings.size();
  int innerOpening = opening;
  for (Component* component : object->components()) {
    if (!component->isActiveAndEnabled()) continue;
    switch (KindOf(*component)) {
      case Kind::Other:
        break;
      case Kind::Canvas:
        if (component != &_canvas && static_cast<Canvas*>(component)->DrawsItself()) return;
        break;
      case Kind::Group:
        parts.groups.push_back({static_cast<CanvasGroup*>(component), component->instanceId(), group, -1.0f, true});
        group = static_cast<int>(parts.groups.size()) - 1;
        break;
      case Kind::Graphic:
        ownItem = static_cast<int>(parts.items.size());
        parts.items.push_back({static_cast<Graphic*>(component), component->instanceId(), group, opening, false, 0, -1,
                               glm::mat4(1.0f), 0.0f});
        break;
      case Kind::RectMask:
      case Kind::Mask:
        if (auto* rectangle = dynamic_cast<RectTransform*>(const_cast<Transform*>(&transform))) {
          Opening made{};
          made.id = component->instanceId();
          made.rectMask = dynamic_cast<RectMask*>(component);
          made.mask = dynamic_cast<Mask*>(component);
          made.rectangle = rectangle;
          made.parent = innerOpening;
          made.item = -1;
          innerOpening = static_cast<int>(parts.openings.size());
          parts.openings.push_back(std::move(made));
        }
        break;
    }
  }
  // A CanvasGroup also affects the graphic on its own object, even if the group is the later component.
  if (ownItem >= 0) parts.items[static_cast<size_t>(ownItem)].group = group;
  for (size_t i = firstOpening; i < parts.openings.size(); ++i) {
    if (!parts.openings[i].mask || ownItem < 0) continue;
    parts.openings[i].item = ownItem;
    parts.items[static_cast<size_t>(ownItem)].isHidden = !parts.openings[i].mask->showsGraphic();
  }
  for (const Transform* child : transform.children()) GatherFrom(*child, group, innerOpening, parts);
}

bool CanvasDrawing::UpdateGroups() {
  bool isChanged = false;
  for (Group& group : _parts.groups) {
    const bool standsAlone = group.parent < 0 || group.group->ignoresParentGroups();
    const Group* above = standsAlone ? nullptr : &_parts.groups[static_cast<size_t>(group.parent)];
    const float alpha = group.group->alpha() * (above ? above->alpha : 1.0f);
    group.blocksTouches = group.group->blocksTouches() && (!above || above->blocksTouches);
    isChanged |= alpha != group.alpha;
    group.alpha = alpha;
  }
  return isChanged;
}

bool CanvasDrawing::UpdateItems() {
  bool isChanged = false;
  const int64_t frame = Clock::frameCount();
  glm::mat4 fromWorld(0.0f);
  for (Item& item : _parts.items) {
    Graphic& graphic = *item.graphic;
    const uint32_t placement = graphic.transform()->placementVersion();
    const bool isNew = item.placement == 0;
    if (placement != item.placement) {
      if (fromWorld[3][3] == 0.0f) fromWorld = _canvas.transform()->worldToLocal();
      const glm::mat4 toCanvas = fromWorld * graphic.transform()->localToWorld();
      item.placement = placement;
      if (isNew || !IsSamePlace(toCanvas, item.toCanvas)) {
        item.toCanvas = toCanvas;
        item.movedAt = isNew ? -1 : frame;
        isChanged = true;
      }
    }
    if (graphic._drawsInPixels) isChanged |= UpdateSharpness(item, item.movedAt < frame && _zoomedAt < frame);
    if (graphic._needsRedraw) {
      graphic._needsRedraw = false;
      graphic._mesh->Clear();
      Guard(graphic.name(), [&graphic] { graphic.OnDraw(*graphic._mesh); });
      isChanged = true;
    }
    isChanged |= graphic._isRecolored;
    graphic._isRecolored = false;
  }
  return isChanged;
}

// Text consists of pixels, so it is drawn again when it has come to rest at another size. Until then its old picture is
// stretched. Returns true when the graphic will look different.
bool CanvasDrawing::UpdateSharpness(Item& item, bool isResting) {
  const float pixels = _pixelsPerUnit * glm::length(glm::vec3(item.toCanvas[1]));
  const bool isFirst = item.drawnAt == 0.0f;
  if (!isFirst && (!isResting || std::abs(pixels - item.drawnAt) <= 0.01f * item.drawnAt)) {
    const bool justStopped = item.movedAt >= 0 && isResting;
    if (justStopped) item.movedAt = -1;
    return justStopped;
  }
  // A graphic that begins tiny will soon grow, so it is drawn at full size at once.
  item.drawnAt = pixels < 0.25f * _pixelsPerUnit ? _pixelsPerUnit : pixels;
  if (isResting) item.movedAt = -1;
  item.graphic->_pixelsPerUnit = item.drawnAt;
  item.graphic->_needsRedraw = true;
  return true;
}

bool CanvasDrawing::UpdateOpenings() {
  bool isChanged = false;
  glm::mat4 fromWorld(0.0f);
  for (Opening& opening : _parts.openings) {
    const uint32_t placement = opening.rectangle->placementVersion();
    const glm::vec4 padding = opening.rectMask ? opening.rectMask->padding() : glm::vec4(0.0f);
    if (placement == opening.placement && padding == opening.padding) continue;
    if (fromWorld[3][3] == 0.0f) fromWorld = _canvas.transform()->worldToLocal();
    opening.placement = placement;
    opening.padding = padding;
    isChanged = true;
    const glm::mat4 toCanvas = fromWorld * opening.rectangle->localToWorld();
    const Rect whole = opening.rectangle->rect();
    const glm::vec2 min = whole.min() + glm::vec2(padding.x, padding.y);
    const glm::vec2 max = whole.max() - glm::vec2(padding.z, padding.w);
    const glm::vec2 corners[] = {min, {max.x, min.y}, max, {min.x, max.y}};
    for (int i = 0; i < 4; ++i) opening.corners[i] = toCanvas * glm::vec4(corners[i], 0.0f, 1.0f);
    opening.area = BoundsOf(opening.corners, 4);
    const float tolerance = 0.001f * (opening.area.width + opening.area.height);
    opening.isStraight = std::abs(opening.corners[0].y - opening.corners[1].y) < tolerance &&
                         std::abs(opening.corners[1].x - opening.corners[2].x) < tolerance;
  }
  return isChanged;
}

void CanvasDrawing::Build() {
  for (size_t i = 0; i < _batchCount; ++i) {
    _batches[i].vertices.clear();
    _batches[i].triangles.clear();
    _batches[i].texture = nullptr;
    _batches[i].material = nullptr;
  }
  _batchCount = 0;
  for (Opening& opening : _parts.openings) BuildShape(opening);
  for (const Item& item : _parts.items) {
    if (!item.isHidden) BuildItem(item);
  }
  _bounds = {};
  for (size_t i = 0; i < _batchCount; ++i) _bounds = i == 0 ? _batches[i].bounds : Joined(_bounds, _batches[i].bounds);
}

void CanvasDrawing::BuildShape(Opening& opening) {
  opening.shape.clear();
  if (opening.item < 0) return;
  const Item& item = _parts.items[static_cast<size_t>(opening.item)];
  const GraphicMesh& mesh = *item.graphic->_mesh;
  const std::shared_ptr<Texture> texture = item.graphic->mainTexture();
  // Only a mask with exactly one texture has a shape of its own. Other masks are rectangles.
  if (!texture || mesh._parts.size() != 1) return;
  for (const uint32_t corner : mesh._triangles) {
    const GraphicMesh::Vertex& vertex = mesh._vertices[corner];
    const glm::vec2 place = item.toCanvas * glm::vec4(vertex.position, 0.0f, 1.0f);
    opening.shape.emplace_back(place, vertex.uv);
  }
  static const ShaderProperty kMask("_Mask");
  if (!opening.material) opening.material = Material::Create(Assets::Load<Shader>("shaders/masked"));
  if (opening.material->GetTexture(kMask) != texture) opening.material->SetTexture(kMask, texture);
}

// How far a graphic has to be moved to lie on whole pixels. Text that lies between pixels would be blurred.
glm::vec3 CanvasDrawing::PixelShift(const Item& item) const {
  const glm::mat4& m = item.toCanvas;
  const std::vector<GraphicMesh::Vertex>& vertices = item.graphic->_mesh->_vertices;
  if (!item.graphic->_drawsInPixels || item.movedAt >= 0 || vertices.empty() || _canvas.mode() == CanvasMode::World ||
      !IsStraight(m)) {
    return glm::vec3(0.0f);
  }
  const glm::vec2 place = m * glm::vec4(vertices[0].position, 0.0f, 1.0f);
  const glm::vec2 pixel = (place - _canvas.rectTransform()->rect().min()) * _pixelsPerUnit;
  return {(glm::round(pixel) - pixel) / _pixelsPerUnit, 0.0f};
}

// Moves and rounds shapes that are thinner than 3 pixels, so that they cover whole pixels. A thin line between pixels
// would be pale, thicker than its neighbour, or missing.
void CanvasDrawing::KeepLinesWhole(const Item& item) {
  if (item.graphic->_drawsInPixels || _canvas.mode() == CanvasMode::World || !IsStraight(item.toCanvas)) return;
  const glm::vec2 corner = _canvas.rectTransform()->rect().min();
  for (int axis = 0; axis < 2; ++axis) {
    const auto [first, last] =
        std::ranges::minmax(_vertices, {}, [axis](const Vertex& vertex) { return vertex.position[axis]; });
    const float low = first.position[axis], size = last.position[axis] - low;
    const float pixels = size * _pixelsPerUnit;
    if (pixels <= 0.0f || pixels >= 3.0f) continue;
    const float start = corner[axis] + std::round((low - corner[axis]) * _pixelsPerUnit) / _pixelsPerUnit;
    const float stretch = std::max(1.0f, std::round(pixels)) / pixels;
    for (Vertex& vertex : _vertices) vertex.position[axis] = start + (vertex.position[axis] - low) * stretch;
  }
}

void CanvasDrawing::BuildItem(const Item& item) {
  const Graphic& graphic = *item.graphic;
  const GraphicMesh& mesh = *graphic._mesh;
  const float groupAlpha = item.group < 0 ? 1.0f : _parts.groups[static_cast<size_t>(item.group)].alpha;
  const Color tint = Palette::Shown(graphic._tint) * Color{1.0f, 1.0f, 1.0f, graphic._color.a * groupAlpha};
  if (tint.a <= 0.0f || mesh.empty()) return;
  const Color full = tint * graphic.shownColor().WithAlpha(1.0f);
  const glm::vec3 right = item.toCanvas[0], up = item.toCanvas[1];
  const glm::vec3 start = glm::vec3(item.toCanvas[3]) + PixelShift(item);
  size_t firstVertex = 0, firstCorner = 0;
  for (const GraphicMesh::Part& part : mesh._parts) {
    const Color color = part.colors == GraphicMesh::Colors::Own ? tint : full;
    _vertices.clear();
    const Color32 plain = color;
    for (size_t i = firstVertex; i < firstVertex + part.vertexCount; ++i) {
      const GraphicMesh::Vertex& corner = mesh._vertices[i];
      _vertices.push_back({right * corner.position.x + up * corner.position.y + start,
                           corner.uv,
                           {},
                           corner.color == Color32() ? plain : Color32(Color(corner.color) * color)});
    }
    if (part.cornerCount > 0) {
      KeepLinesWhole(item);
      AddPart(item, part.hasTexture ? part.texture : graphic.mainTexture(),
              std::span(mesh._triangles).subspan(firstCorner, part.cornerCount));
    }
    firstVertex += part.vertexCount;
    firstCorner += part.cornerCount;
  }
}

void CanvasDrawing::AddPart(const Item& item, const std::shared_ptr<Texture>& texture,
                            std::span<const uint32_t> triangles) {
  glm::vec2 min = _vertices[0].position, max = min;
  for (const Vertex& vertex : _vertices) {
    min = glm::min(min, glm::vec2(vertex.position));
    max = glm::max(max, glm::vec2(vertex.position));
  }
  Rect bounds = Rect::FromCorners(min, max);

  const Opening* cutting[8];
  size_t cuts = 0;
  const Opening* mask = nullptr;
  for (int i = item.graphic->_maskable ? item.opening : -1; i >= 0;
       i = _parts.openings[static_cast<size_t>(i)].parent) {
    const Opening& opening = _parts.openings[static_cast<size_t>(i)];
    if (!opening.area.Overlaps(bounds)) return;
    if (!mask && !opening.shape.empty()) {
      mask = &opening;
    } else if ((!opening.isStraight || !Holds(opening.area, bounds)) && cuts < std::size(cutting)) {
      cutting[cuts++] = &opening;
    }
    if (opening.isStraight) bounds = Common(bounds, opening.area);
  }

  const std::shared_ptr<Material>& material = mask ? mask->material : item.graphic->_material;
  Batch& batch = BatchFor(material, texture, bounds);
  const auto first = static_cast<uint32_t>(batch.vertices.size());
  if (!mask && cuts == 0) {
    batch.vertices.insert(batch.vertices.end(), _vertices.begin(), _vertices.end());
    for (const uint32_t corner : triangles) batch.triangles.push_back(first + corner);
    return;
  }

  const auto add = [&batch](const Polygon& polygon) {
    const auto start = static_cast<uint32_t>(batch.vertices.size());
    batch.vertices.insert(batch.vertices.end(), polygon.corners.begin(),
                          polygon.corners.begin() + static_cast<std::ptrdiff_t>(polygon.count));
    for (uint32_t i = 2; i < polygon.count; ++i)
      batch.triangles.insert(batch.triangles.end(), {start, start + i - 1, start + i});
  };
  for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
    Polygon polygon;
    for (size_t corner = 0; corner < 3; ++corner) polygon.Add(_vertices[triangles[i + corner]]);
    for (size_t cut = 0; cut < cuts; ++cut) polygon.CutTo(cutting[cut]->corners, 4);
    if (polygon.count < 3) continue;
    if (!mask) {
      add(polygon);
      continue;
    }
    // Each triangle of the mask says which part of the mask's texture covers which part of the picture.
    for (size_t m = 0; m + 2 < mask->shape.size(); m += 3) {
      const glm::vec4* shape = &mask->shape[m];
      const glm::vec2 corners[] = {shape[0], shape[1], shape[2]};
      const glm::vec2 a = corners[1] - corners[0], b = corners[2] - corners[0];
      const float area = Cross(a, b);
      if (std::abs(area) < 1e-9f) continue;
      Polygon piece = polygon;
      piece.CutTo(corners, 3);
      if (piece.count < 3) continue;
      for (size_t c = 0; c < piece.count; ++c) {
        const glm::vec2 p = glm::vec2(piece.corners[c].position) - corners[0];
        const glm::vec4 uv =
            shape[0] + (shape[1] - shape[0]) * (Cross(p, b) / area) + (shape[2] - shape[0]) * (Cross(a, p) / area);
        piece.corners[c].uv2 = {uv.z, uv.w};
      }
      add(piece);
    }
  }
}

// Looks for an earlier batch with the same material and texture, to draw both together. The search ends at a batch that
// the graphic overlaps, since the graphic must be drawn over that batch.
CanvasDrawing::Batch& CanvasDrawing::BatchFor(const std::shared_ptr<Material>& material,
                                              const std::shared_ptr<Texture>& texture, const Rect& bounds) {
  for (size_t back = 0; back < kBatchesToLookBack && back < _batchCount; ++back) {
    Batch& batch = _batches[_batchCount - 1 - back];
    if (batch.material == material && batch.texture == texture) {
      batch.bounds = Joined(batch.bounds, bounds);
      return batch;
    }
    if (batch.bounds.Overlaps(bounds)) break;
  }
  if (_batchCount == _batches.size()) _batches.emplace_back();
  Batch& batch = _batches[_batchCount++];
  batch.material = material;
  batch.texture = texture;
  batch.bounds = bounds;
  return batch;
}

void CanvasDrawing::Draw(Painter& painter) const {
  const glm::mat4& placement = _canvas.transform()->localToWorld();
  for (size_t i = 0; i < _batchCount; ++i) {
    const Batch& batch = _batches[i];
    painter.Draw(batch.material, batch.texture, batch.vertices, batch.triangles, placement);
  }
}

void CanvasDrawing::FindGraphicsAt(glm::vec2 point, std::vector<Graphic*>& found) const {
  for (size_t i = _parts.items.size(); i-- > 0;) {
    const Item& item = _parts.items[i];
    if (!item.graphic->takesTouches()) continue;
    if (item.group >= 0 && !_parts.groups[static_cast<size_t>(item.group)].blocksTouches) continue;
    const glm::mat4& m = item.toCanvas;
    const float area = Cross(m[0], m[1]);
    if (area == 0.0f) continue;
    const glm::vec2 offset = point - glm::vec2(m[3]);
    const glm::vec2 local{Cross(offset, m[1]) / area, Cross(m[0], offset) / area};
    const Ref<RectTransform> rectangle = item.graphic->rectTransform();
    if (!rectangle || !rectangle->rect().Contains(local)) continue;
    bool isOpen = true;
    for (int o = item.opening; o >= 0 && isOpen; o = _parts.openings[static_cast<size_t>(o)].parent) {
      const Opening& opening = _parts.openings[static_cast<size_t>(o)];
      // A tiny shape at the point. If the point is outside of the opening, CutTo leaves nothing of the shape.
      Polygon spot;
      for (int corner = 0; corner < 3; ++corner) spot.Add({.position = {point, 0.0f}});
      spot.CutTo(opening.corners, 4);
      isOpen = spot.count > 0;
    }
    if (isOpen) found.push_back(item.graphic);
  }
}

}  // namespace engine
