#include "engine/render/Stage.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/Log.h"
#include "engine/device/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

bool IsInView(const Bounds& bounds, const glm::mat4& viewProjection) {
  // The box is out of view when all of it lies beyond one side of the view.
  const glm::vec4 center = viewProjection * glm::vec4(bounds.center, 1.0f);
  const glm::vec4 x = viewProjection[0] * bounds.extents.x;
  const glm::vec4 y = viewProjection[1] * bounds.extents.y;
  const glm::vec4 z = viewProjection[2] * bounds.extents.z;
  for (int axis = 0; axis < 3; ++axis) {
    for (const float side : {1.0f, -1.0f}) {
      // How far a point lies inside this side of the view. The sum below is the value for the corner of the box that
      // lies farthest inside.
      const auto within = [axis, side](const glm::vec4& v) { return v.w + side * v[axis]; };
      if (within(center) + std::abs(within(x)) + std::abs(within(y)) + std::abs(within(z)) < 0.0f) return false;
    }
  }
  return true;
}

}  // namespace

Stage& Stage::Get() {
  static auto* stage = new Stage;
  return *stage;
}

Stage::Borrowed::Borrowed() {
  std::vector<std::unique_ptr<DrawList>>& spare = Stage::Get()._spare;
  if (spare.empty()) {
    _list = std::make_unique<DrawList>();
    return;
  }
  _list = std::move(spare.back());
  spare.pop_back();
  _list->Clear();
}

Stage::Borrowed::~Borrowed() {
  Stage::Get()._spare.push_back(std::move(_list));
}

void Stage::DrawFrame() {
  ++_frame;
  DrawList& list = _lists[_frame & 1];
  const DrawList& last = _lists[~_frame & 1];
  list.Clear();
  CollectScreen(list);
  if (list.views.size() == 0) return;
  list.Finish();
  const glm::ivec2 size = Screen::size();
  if (std::exchange(_size, size) != size) _isValid = false;
  if (_isValid && list.Equals(last)) return;
  const bool wasValid = std::exchange(_isValid, true);
  ++_picture;
  if (Screen::isSimulated() && buffers.empty()) return;
  ShowFrame(list, wasValid ? FindDifference(list, last, size) : PixelBox{{0, 0}, size});
}

// Draws only the part that has changed. A window has several buffers that take turns, so the next buffer may lack
// earlier changes, too.
void Stage::ShowFrame(const DrawList& list, const PixelBox& difference) {
  if (difference.isEmpty()) {
    // Only something that overlays hide has changed. If the list has grown, it is submitted without being shown, to get
    // the graphics device ready.
    const bool hasMore = list.calls.size() > _lists[~_frame & 1].calls.size();
    if (list.firstSeen > 0 && hasMore && buffers.empty()) RenderDevice::Get().Submit(list, nullptr, &difference);
    return;
  }
  _differences[++_shown % kRemembered] = difference;
  const int age = buffers.empty() ? Window::bufferAge() : static_cast<int>(buffers.size());
  const PixelBox whole{{0, 0}, _size};
  PixelBox part = age > 0 && age <= kRemembered ? difference : whole;
  for (int i = 1; i < age && i < kRemembered; ++i) part = part.With(_differences[(_shown - i) % kRemembered]);
  if (!buffers.empty()) std::rotate(buffers.begin(), buffers.end() - 1, buffers.end());
  RenderTarget* const target = buffers.empty() ? nullptr : buffers.front().get();
  RenderDevice::Get().Submit(list, target, part == whole ? nullptr : &part);
  if (!target) Window::Show();
}

void Stage::DrawScreen(RenderTarget& target) {
  const Borrowed list;
  CollectScreen(*list);
  list->firstSeen = 0;
  RenderDevice::Get().Submit(*list, &target);
}

void Stage::DrawCamera(Camera& camera, Shader* replacement) {
  if (!camera.targetTexture() && Screen::isSimulated()) return;
  const Borrowed list;
  Collect(*list, camera, replacement);
  RenderDevice::Get().Submit(*list, camera.targetTexture().get());
}

void Stage::CollectScreen(DrawList& list) {
  _order = cameras;
  std::sort(_order.begin(), _order.end(), [](const Camera* a, const Camera* b) {
    return a->depth() != b->depth() ? a->depth() < b->depth() : a->instanceId() < b->instanceId();
  });
  for (Camera* camera : _order) {
    if (!camera->isLiving() || camera->_index < 0) continue;  // destroyed or disabled by a listener to beforeDraw
    if (camera->targetTexture()) {
      DrawCamera(*camera, nullptr);
    } else {
      Collect(list, *camera, nullptr);
    }
  }
  if (*areCamerasCovered) list.firstSeen = static_cast<uint32_t>(list.calls.size());
  CollectOverlays(list);
}

void Stage::Collect(DrawList& list, Camera& camera, Shader* replacement) {
  DrawView& first = list.BeginView(glm::mat4(1.0f));
  first.area = camera.rect();
  first.clearColor = camera.backgroundColor();
  first.clearsColor = camera.clearFlags() == ClearFlags::Color;
  first.clearsDepth = camera.clearFlags() != ClearFlags::Nothing;
  first.clearsStencil = !masks.empty();
  if (!camera.beforeDraw.empty()) {
    DrawList* outerList = std::exchange(_currentList, &list);
    const Camera* outerCamera = std::exchange(_currentCamera, &camera);
    Guard("beforeDraw", [&camera] { camera.beforeDraw.Trigger(camera); });
    _currentList = outerList;
    _currentCamera = outerCamera;
  }

  DrawView& view = list.BeginView(camera.viewProjection());
  view.area = camera.rect();
  view.replacement = replacement;
  if (!masks.empty()) CollectMasks(list, camera);

  const glm::vec3 eye = camera.transform()->position();
  const glm::vec3 forward = camera.transform()->forward();
  const glm::vec3 sortAxis = camera.transparencySortAxis();
  const glm::mat4 viewProjection = view.viewProjection;
  _seen.clear();
  for (Renderer* renderer : renderers) {
    if (!(camera.cullingMask() >> renderer->object()->layer() & 1) || renderer->_shapesMask || renderer->isOverlay() ||
        !renderer->IsDrawnBy(camera) || !IsInView(renderer->bounds(), viewProjection)) {
      continue;
    }
    const glm::vec3 point = renderer->sortingPoint();
    const float distance = sortAxis != glm::vec3(0.0f) ? glm::dot(point, sortAxis)
                           : camera.orthographic()     ? glm::dot(point - eye, forward)
                                                       : glm::distance(point, eye);
    _seen.push_back({renderer->sortingOrder(), distance, renderer->instanceId(), renderer});
  }
  DrawSeen(list, &camera);
}

void Stage::DrawSeen(DrawList& list, const Camera* camera) {
  std::sort(_seen.begin(), _seen.end(), [](const Seen& a, const Seen& b) {
    if (a.sortingOrder != b.sortingOrder) return a.sortingOrder < b.sortingOrder;
    return a.distance != b.distance ? a.distance > b.distance : a.id < b.id;
  });
  Painter painter(list, camera);
  for (const Seen& seen : _seen) {
    seen.renderer->_seenInFrame = _frame;
    painter.mask(Painter::Mask::None);
    Guard("Draw", [&] { seen.renderer->Draw(painter); });
  }
}

void Stage::CollectMasks(DrawList& list, const Camera& camera) {
  Painter painter(list, &camera);
  for (SpriteMask* mask : masks) {
    if (camera.cullingMask() >> mask->object()->layer() & 1) mask->Draw(painter);
  }
}

void Stage::CollectOverlays(DrawList& list) {
  _seen.clear();
  for (Renderer* renderer : renderers) {
    if (renderer->isOverlay()) _seen.push_back({renderer->sortingOrder(), 0.0f, renderer->instanceId(), renderer});
  }
  if (_seen.empty()) return;
  constexpr float kDepth = 10000.0f;
  list.BeginView(glm::ortho(0.0f, static_cast<float>(Screen::width()), 0.0f, static_cast<float>(Screen::height()),
                            -kDepth, kDepth));
  DrawSeen(list, nullptr);
}

}  // namespace engine
