#include "ui/framework/widgets/ZORHorizontalLayoutGroupManager.h"

#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "foundation/RectTransformExtensions.h"

namespace ZOR {

ENGINE_COMPONENT(ZORHorizontalLayoutGroupManager)
ENGINE_COMPONENT(ZORHorizontalLayoutElement)

void ZORHorizontalLayoutGroupManager::OnWake() {
  for (const engine::Transform* child : transform()->children()) {
    layoutElements.push_back(child->object()->AddComponent<ZORHorizontalLayoutElement>());
  }
}

void ZORHorizontalLayoutGroupManager::OnStart() {
  for (const auto& element : layoutElements) element->SetLayoutManager(this);
  UpdateUI();
}

void ZORHorizontalLayoutGroupManager::OnRectChanged() {
  const auto parent = transform()->parent();
  if (parent && parent->object()->isActiveInTree()) UpdateUI();
}

void ZORHorizontalLayoutGroupManager::UpdateUI() {
  std::vector<engine::Ref<engine::RectTransform>> active;
  for (const auto& element : layoutElements) {
    if (element && element->object()->isActive()) active.push_back(element->rectTransform());
  }
  const float width = active.empty() ? 0.0f : rectTransform()->size().x / static_cast<float>(active.size());
  float x = 0.0f;
  for (const auto& rectangle : active) {
    RectTransformExtensions::SetAnchoredPositionX(*rectangle, x);
    RectTransformExtensions::SetSizeDeltaX(*rectangle, width);
    x += width;
  }
}

void ZORHorizontalLayoutElement::SetLayoutManager(engine::Ref<ZORHorizontalLayoutGroupManager> manager) {
  if (manager) layoutManager = manager;
}

void ZORHorizontalLayoutElement::OnEnable() {
  if (layoutManager) layoutManager->UpdateUI();
}

void ZORHorizontalLayoutElement::OnDisable() {
  if (layoutManager) layoutManager->UpdateUI();
}

}  // namespace ZOR
