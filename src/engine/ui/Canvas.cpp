#include "engine/ui/Canvas.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasDrawing.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScreenSpace.h"

namespace engine {

ENGINE_COMPONENT(Canvas)

namespace {

struct Canvases {
  std::vector<Canvas*> enabled;
};
PerGame<Canvases> TheCanvases;

}  // namespace

Canvas::Canvas() = default;

Canvas::~Canvas() = default;

void Canvas::mode(CanvasMode mode) {
  _mode = mode;
  Fit();
}

void Canvas::worldCamera(Ref<Camera> camera) {
  _camera = camera;
  Fit();
}

void Canvas::planeDistance(float distance) {
  _planeDistance = distance;
  Fit();
}

void Canvas::hasOwnOrder(bool own) {
  if (_hasOwnOrder == own) return;
  _hasOwnOrder = own;
  MarkShapeChanged();
}

Ref<Canvas> Canvas::rootCanvas() const {
  const Canvas* top = this;
  for (Ref<Transform> above = transform()->parent(); above; above = above->parent()) {
    if (const Ref<Canvas> canvas = above->GetComponent<Canvas>()) top = canvas.get();
  }
  return const_cast<Canvas*>(top);
}

bool Canvas::isRoot() const {
  return rootCanvas() == this;
}

bool Canvas::DrawsItself() const {
  if (_hasOwnOrder) return true;
  const Ref<Transform> parent = transform()->parent();
  const Ref<Canvas> above = parent ? parent->GetComponentInParent<Canvas>(Among::All) : nullptr;
  return !above || above->object()->layer() != object()->layer();
}

float Canvas::scaleFactor() const {
  return rootCanvas()->_scaleFactor;
}

void Canvas::scaleFactor(float factor) {
  if (factor <= 0.0f || factor == _scaleFactor) return;
  _scaleFactor = factor;
  Fit();
}

void Canvas::StandAt(glm::vec3 position, glm::quat rotation, float scale) {
  Transform& own = *transform();
  if (own.rotation() != rotation) own.rotation(rotation);
  const Ref<Transform> parent = own.parent();
  const float above = parent ? parent->lossyScale().y : 1.0f;
  if (above != 0.0f && own.localScale() != glm::vec3(scale / above)) own.localScale(glm::vec3(scale / above));
  if (glm::distance(own.position(), position) > 1e-5f * scale) own.position(position);
}

void Canvas::Fit() {
  const Ref<RectTransform> own = rectTransform();
  if (!own || _mode == CanvasMode::World || !isRoot()) return;
  const glm::vec2 size = Screen::size() / _scaleFactor;
  if (size.y <= 0.0f) return;
  if (own->size() != size) own->SetSize(size);
  // Moves the canvas so that its middle is in the right place, whatever its pivot is.
  const glm::vec3 toPivot((own->pivot() - glm::vec2(0.5f)) * size, 0.0f);
  if (isOverlay()) {
    StandAt(glm::vec3(Screen::size() * 0.5f, 0.0f) + toPivot * _scaleFactor, glm::quat(1, 0, 0, 0), _scaleFactor);
    return;
  }
  const Transform& camera = *_camera->transform();
  const float height = _camera->orthographic()
                           ? 2.0f * _camera->orthographicSize()
                           : 2.0f * _planeDistance * std::tan(glm::radians(_camera->fieldOfView()) * 0.5f);
  const float scale = height / size.y;
  const glm::quat rotation = camera.rotation();
  StandAt(camera.position() + rotation * (glm::vec3(0.0f, 0.0f, _planeDistance) + toPivot * scale), rotation, scale);
}

float Canvas::PixelsPerUnit() const {
  const Ref<Canvas> root = rootCanvas();
  if (root->_mode != CanvasMode::World) return root->_scaleFactor;
  const Ref<Camera> camera = touchCamera();
  if (!camera) return 1.0f;
  const glm::vec3 middle = transform()->position();
  const glm::vec3 a = camera->WorldToScreenPoint(middle);
  const glm::vec3 b = camera->WorldToScreenPoint(middle + camera->transform()->up() * transform()->lossyScale().y);
  const float pixels = glm::distance(glm::vec2(a), glm::vec2(b));
  return std::isfinite(pixels) && pixels > 0.0f ? pixels : 1.0f;
}

void Canvas::ForceUpdateCanvases() {
  CanvasScaler::UpdateAll();
  std::vector<Canvas*>& canvases = TheCanvases->enabled;
  for (size_t i = 0; i < canvases.size(); ++i) canvases[i]->Fit();
  Layout::RebuildMarked();
}

void Canvas::DrawChanges() {
  Graphic::StepTintFades();
  std::vector<Canvas*>& canvases = TheCanvases->enabled;
  for (size_t i = 0; i < canvases.size(); ++i) canvases[i]->Refresh();
}

void Canvas::Refresh() const {
  if (_drawing && DrawsItself()) _drawing->Update();
}

Bounds Canvas::bounds() const {
  Refresh();
  if (!_drawing) return {transform()->position(), {}};
  const Rect drawn = _drawing->bounds();
  return Bounds::FromCorners(glm::vec3(drawn.min(), 0.0f), glm::vec3(drawn.max(), 0.0f))
      .Placed(transform()->localToWorld());
}

void Canvas::Draw(Painter& painter) {
  Refresh();
  _drawing->Draw(painter);
}

glm::vec3 Canvas::sortingPoint() const {
  return transform()->position();
}

bool Canvas::IsDrawnBy(const Camera& camera) const {
  if (!DrawsItself()) return false;
  const Ref<Canvas> root = rootCanvas();
  return root->_mode == CanvasMode::World || root->_camera == &camera;
}

Ref<Camera> Canvas::touchCamera() const {
  if (isOverlay()) return nullptr;
  const Ref<Canvas> root = rootCanvas();
  return root->_camera ? root->_camera : Camera::main();
}

bool Canvas::isOverlay() const {
  const Ref<Canvas> root = rootCanvas();
  return root->_mode == CanvasMode::Overlay || (root->_mode == CanvasMode::Camera && !root->_camera);
}

void Canvas::FindGraphicsAt(glm::vec2 screenPoint, std::vector<Graphic*>& found) const {
  if (!DrawsItself()) return;
  Refresh();
  const std::optional<glm::vec2> local = ScreenPointToLocal(*rectTransform(), screenPoint, touchCamera());
  if (local) _drawing->FindGraphicsAt(*local, found);
}

const std::vector<Canvas*>& Canvas::all() {
  return TheCanvases->enabled;
}

void Canvas::MarkShapeChanged() {
  // Makes all canvases look for their graphics again.
  for (Canvas* canvas : TheCanvases->enabled) {
    if (canvas->_drawing) canvas->_drawing->ForgetTree();
  }
}

void Canvas::OnEnable() {
  if (!rectTransform()) {
    LogError(name() + " has a canvas and needs a rectangle: give the object anchors or a size");
    enabled(false);
    return;
  }
  Renderer::OnEnable();
  if (!_drawing) _drawing = std::make_unique<CanvasDrawing>(*this);
  TheCanvases->enabled.push_back(this);
  Fit();
}

void Canvas::OnDisable() {
  Renderer::OnDisable();
  std::erase(TheCanvases->enabled, this);
}

void Canvas::OnParentChanged() {
  Fit();
}

void Canvas::Fields(FieldVisitor& fields) {
  Renderer::Fields(fields);
  fields("mode", _mode);
  fields("camera", _camera);
  fields("planeDistance", _planeDistance);
  fields("hasOwnOrder", _hasOwnOrder);
}

void Canvas::OnFieldsChanged() {
  Renderer::OnFieldsChanged();
  if (isActiveAndEnabled()) Fit();
}

}  // namespace engine
