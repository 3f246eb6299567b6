#include "engine/render/DrawList.h"

#include <cstring>

#include "engine/render/RenderDevice.h"

namespace engine {

namespace {

template <class T>
bool SameBytes(const FrameArray<T>& a, const FrameArray<T>& b) {
  return a.size() == b.size() && (a.size() == 0 || std::memcmp(a.data(), b.data(), a.size() * sizeof(T)) == 0);
}

template <class T>
bool SameItems(const FrameArray<T>& a, const FrameArray<T>& b) {
  return a.size() == b.size() && std::equal(a.data(), a.data() + a.size(), b.data());
}

}  // namespace

void DrawList::Clear() {
  vertices.Clear();
  extras.Clear();
  corners.Clear();
  calls.Clear();
  views.Clear();
  firstSeen = 0;
}

DrawView& DrawList::BeginView(const glm::mat4& viewProjection) {
  DrawView& view = *views.Add(1);
  view = {.viewProjection = viewProjection,
          .area = {0.0f, 0.0f, 1.0f, 1.0f},
          .firstCall = static_cast<uint32_t>(calls.size())};
  return view;
}

DrawCall& DrawList::Continue(const Material* material, const Texture* texture, DrawCall::Stencil stencil,
                             bool hasExtras, int pass) {
  DrawView& view = views[views.size() - 1];
  if (view.callCount > 0) {
    DrawCall& last = calls[calls.size() - 1];
    if (last.material == material && last.texture == texture && last.stencil == stencil &&
        last.hasExtras == hasExtras && last.pass == pass) {
      return last;
    }
  }
  ++view.callCount;
  DrawCall& call = *calls.Add(1);
  call = {.material = material,
          .texture = texture,
          .firstCorner = static_cast<uint32_t>(corners.size()),
          .pass = pass,
          .stencil = stencil,
          .hasExtras = hasExtras};
  return call;
}

Painter::Room DrawList::Add(DrawCall& call, size_t vertexCount, size_t cornerCount) {
  const auto first = static_cast<uint32_t>(vertices.size());
  call.cornerCount += static_cast<uint32_t>(cornerCount);
  return {vertices.Add(vertexCount), corners.Add(cornerCount), first};
}

void DrawList::Finish() {
  for (size_t i = 0; i < calls.size(); ++i) RenderDevice::FixLook(calls[i]);
}

bool DrawList::Equals(const DrawList& other) const {
  return SameItems(views, other.views) && SameItems(calls, other.calls) && SameBytes(corners, other.corners) &&
         SameBytes(vertices, other.vertices) && SameBytes(extras, other.extras);
}

}  // namespace engine
