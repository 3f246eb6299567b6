#include "ui/framework/views/ZORMultiLayoutUI.h"

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/render/Screen.h"
#include "engine/ui/ScrollView.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

void ZORMultiLayoutUIBase::RememberScreen() {
  fittedScreen = engine::Screen::size();
  fittedSafeArea = ZORUtil::GetSafeAreaRect();
}

bool ZORMultiLayoutUIBase::FitsTheScreen() const {
  return fittedScreen == engine::Screen::size() && fittedSafeArea == ZORUtil::GetSafeAreaRect();
}

bool ZORMultiLayoutUIBase::ShouldUse(const ZAVIMultiLayoutElement& element, const ZORLayout& currentLayout,
                                     const ZORLayout& supportedLayouts) {
  const ZORLayout& drawnFor = element.layoutType();
  return drawnFor.IsDeviceMatch(supportedLayouts.device) && drawnFor.IsPlatformMatch(currentLayout.platform);
}

void ZORMultiLayoutUIBase::LogWrongType(const engine::Component& element, const std::type_info& wanted) {
  engine::LogError(engine::Format("'{0}' is not '{1}'", element.name(), engine::TypeNameOf(wanted)));
}

void ZORMultiLayoutUIBase::ScrollAlike(const engine::Component& from, const engine::Component& to) {
  const auto before = from.GetComponents<engine::ScrollView>(engine::Scope::Children);
  const auto now = to.GetComponents<engine::ScrollView>(engine::Scope::Children);
  for (size_t i = 0; i < std::min(before.size(), now.size()); ++i) {
    now[i]->normalizedPosition(before[i]->normalizedPosition());
  }
}

bool ZORMultiLayoutUIBase::NeedsSpecialFullscreenDim(const ZAVIMultiLayoutElementFull* displayed) const {
  const glm::vec2 safe = ZORUtil::GetSafeAreaRect().size();
  const glm::vec2 screen = engine::Screen::size();
  if (safe.x >= screen.x && safe.y >= screen.y) return false;
  return displayed && displayed->isCovering() && displayed->constrainToSafeArea() &&
         dynamic_cast<const ZAVIDimmableView*>(this);
}

void ZORMultiLayoutUIBase::UpdateRectTransformSize(const ZAVIMultiLayoutElementFull& element) {
  engine::RectTransform& rectangle = *rectTransform();
  if (element.constrainToSafeArea()) {
    ZORUtil::UpdateFullscreenRectTransformToSafeAreaSize(rectangle);
  } else {
    rectangle.anchoredPosition({0.0f, 0.0f});
    rectangle.sizeDelta({0.0f, 0.0f});
  }
}

}  // namespace ZOR
