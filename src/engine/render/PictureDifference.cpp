#include "engine/render/PictureDifference.h"

#include <algorithm>
#include <cstring>
#include <optional>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/TextureFiles.h"

namespace engine {

namespace {

struct Triangle {
  uint32_t call;
  uint32_t firstCorner;
};

// The triangles that one camera draws, as a list.
class Layer {
 public:
  void Read(const DrawList& list, const DrawView& view) {
    _list = &list;
    _uploaded = {};
    _triangles.clear();
    for (uint32_t i = std::max(view.firstCall, list.firstSeen); i < view.firstCall + view.callCount; ++i) {
      const DrawCall& call = list.calls[i];
      for (uint32_t corner = 0; corner + 3 <= call.cornerCount; corner += 3) {
        _triangles.push_back({i, call.firstCorner + corner});
      }
    }
  }

  size_t size() const { return _triangles.size(); }
  const DrawCall& CallOf(size_t index) const { return _list->calls[_triangles[index].call]; }
  const uint32_t* CornersOf(size_t index) const { return &_list->corners[_triangles[index].firstCorner]; }
  const Vertex& VertexOf(size_t index, int corner) const { return _list->vertices[CornersOf(index)[corner]]; }

  bool IsSame(size_t index, const Layer& other, size_t otherIndex) const {
    const DrawCall& call = CallOf(index);
    const DrawCall& otherCall = other.CallOf(otherIndex);
    if (call.look != otherCall.look || call.material != otherCall.material || call.texture != otherCall.texture ||
        call.pass != otherCall.pass || call.stencil != otherCall.stencil || call.hasExtras != otherCall.hasExtras) {
      return false;
    }
    if (call.textureVersion != otherCall.textureVersion && ShowsUpload(index, otherCall.textureVersion)) return false;
    const uint32_t *corners = CornersOf(index), *otherCorners = other.CornersOf(otherIndex);
    for (int i = 0; i < 3; ++i) {
      if (!SameBytes(_list->vertices[corners[i]], other._list->vertices[otherCorners[i]])) return false;
      if (call.hasExtras && !SameBytes(_list->extras[corners[i]], other._list->extras[otherCorners[i]])) return false;
    }
    return true;
  }

 private:
  // Whether the part of the texture that a triangle shows has changed since that version.
  bool ShowsUpload(size_t index, uint32_t version) const {
    const Texture* texture = CallOf(index).texture;
    if (_uploaded.texture != texture || _uploaded.version != version) {
      _uploaded = {texture, version, TextureFiles::UploadsSince(*texture, version)};
    }
    if (!_uploaded.parts) return true;
    const glm::vec2 a = VertexOf(index, 0).uv, b = VertexOf(index, 1).uv, c = VertexOf(index, 2).uv;
    const Rect shown = Rect::FromCorners(glm::min(a, glm::min(b, c)), glm::max(a, glm::max(b, c)));
    return std::ranges::any_of(*_uploaded.parts, [&shown](const Rect& part) { return part.Overlaps(shown); });
  }

  template <class T>
  static bool SameBytes(const T& a, const T& b) {
    return std::memcmp(&a, &b, sizeof(T)) == 0;
  }

  const DrawList* _list = nullptr;
  std::vector<Triangle> _triangles;
  mutable struct {
    const Texture* texture = nullptr;
    uint32_t version = 0;
    std::optional<std::vector<Rect>> parts;
  } _uploaded;  // the last result of UploadsSince, for the next triangles
};

// Collects the pixels that triangles of one view may cover.
class Cover {
 public:
  Cover(const DrawView& view, glm::ivec2 size) : _viewProjection(view.viewProjection) {
    const glm::vec2 screen(size);
    _corner = glm::round(view.area.min() * screen);
    _extent = glm::round(view.area.max() * screen) - _corner;
    _whole = {_corner, _corner + _extent};
  }

  void Add(const Layer& layer, size_t index) {
    if (_isWhole) return;
    // The shader may move these vertices anywhere.
    if (layer.CallOf(index).movesVertices) return AddWhole();
    glm::vec2 min(1e9f), max(-1e9f);
    for (int corner = 0; corner < 3; ++corner) {
      const glm::vec4 place = _viewProjection * glm::vec4(layer.VertexOf(index, corner).position, 1.0f);
      if (!(place.w > 1e-4f)) return AddWhole();  // behind the camera
      const glm::vec2 pixel = _corner + (glm::vec2(place) / place.w * 0.5f + 0.5f) * _extent;
      if (!(std::abs(pixel.x) < 1e6f && std::abs(pixel.y) < 1e6f)) return AddWhole();
      min = glm::min(min, pixel);
      max = glm::max(max, pixel);
    }
    _box = _box.With(PixelBox{glm::ivec2(glm::floor(min)) - 1, glm::ivec2(glm::ceil(max)) + 1}.Within(_whole));
  }

  const PixelBox& box() const { return _box; }

 private:
  void AddWhole() {
    _isWhole = true;
    _box = _whole;
  }

  glm::mat4 _viewProjection;
  glm::vec2 _corner, _extent;
  PixelBox _whole;
  PixelBox _box;
  bool _isWhole = false;
};

bool HasSameFrame(const DrawView& a, const DrawView& b) {
  DrawView framed = b;
  framed.firstCall = a.firstCall;
  framed.callCount = a.callCount;
  return a == framed;
}

}  // namespace

PixelBox FindDifference(const DrawList& now, const DrawList& before, glm::ivec2 size) {
  const PixelBox whole{{0, 0}, size};
  // Unless the first view clears the whole picture, parts of the previous picture still show. Any pixel may then
  // differ.
  constexpr Rect kWhole{0.0f, 0.0f, 1.0f, 1.0f};
  if (now.views.size() == 0 || now.views.size() != before.views.size() || !now.views[0].clearsColor ||
      now.views[0].area != kWhole) {
    return whole;
  }
  static auto *ours = new Layer, *theirs = new Layer;  // static, so that their memory is used again
  PixelBox difference;
  for (size_t v = 0; v < now.views.size(); ++v) {
    const DrawView& view = now.views[v];
    if (!HasSameFrame(view, before.views[v])) return whole;
    ours->Read(now, view);
    theirs->Read(before, before.views[v]);
    // Leaves out the triangles that both pictures have at the beginning and at the end. If both pictures have the same
    // number of triangles in between, these are compared in pairs. Otherwise each of them counts as a difference.
    const size_t shorter = std::min(ours->size(), theirs->size());
    size_t start = 0, end = 0;
    while (start < shorter && ours->IsSame(start, *theirs, start)) ++start;
    while (end < shorter - start && ours->IsSame(ours->size() - 1 - end, *theirs, theirs->size() - 1 - end)) ++end;
    const bool canPair = ours->size() == theirs->size();
    Cover cover(view, size);
    for (size_t i = start; i + end < ours->size(); ++i) {
      if (canPair && ours->IsSame(i, *theirs, i)) continue;
      cover.Add(*ours, i);
      if (canPair) cover.Add(*theirs, i);
    }
    for (size_t i = start; !canPair && i + end < theirs->size(); ++i) cover.Add(*theirs, i);
    difference = difference.With(cover.box());
  }
  return difference;
}

}  // namespace engine
