#include "ui/framework/views/ZORBackgroundDimmerShared.h"

#include <algorithm>

#include "engine/scene/Transform.h"
#include "foundation/DelegateExtensions.h"
#include "ui/framework/views/ZAVIUIView.h"

namespace ZOR {

ENGINE_COMPONENT(ZORBackgroundDimmerShared)

void ZORBackgroundDimmerShared::AddUser(engine::Ref<ZAVIDimmableViewShared> view, OnBackgroundDimmerClicked onTouch,
                                        Dimming how) {
  const int32_t depth = std::max(view.As<engine::Component>()->transform()->GetSiblingIndex() - 1, 0);
  users.push_back({view, depth, std::move(onTouch)});
  transform()->SetSiblingIndex(depth);
  // It is dark already when there are others.
  Dim(users.size() > 1 ? Dimming::Instant : how);
}

void ZORBackgroundDimmerShared::RemoveUser(engine::Ref<ZAVIDimmableViewShared> view) {
  std::erase_if(users, [&](const DimUser& user) { return user.user == view; });
  if (users.empty()) {
    Clear();
  } else {
    transform()->SetSiblingIndex(users.back().uiDepth);
  }
}

void ZORBackgroundDimmerShared::OnEventTriggerClicked() {
  if (users.empty()) return;
  const OnBackgroundDimmerClicked onTouch = users.back().delOnTouch;
  DelegateExtensions::InvokeNullCheck(onTouch, engine::Ref<ZORBackgroundDimmer>(this));
}

}  // namespace ZOR
