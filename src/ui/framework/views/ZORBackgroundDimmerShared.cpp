#include "ui/framework/views/ZORBackgroundDimmerShared.h"

#include "engine/scene/Transform.h"
#include "foundation/DelegateExtensions.h"
#include "ui/framework/views/ZAVIUIView.h"

namespace ZOR {

ENGINE_COMPONENT(ZORBackgroundDimmerShared)

void ZORBackgroundDimmerShared::AddUser(engine::Ref<ZAVIDimmableViewShared> view, OnBackgroundDimmerClicked onTouch,
                                        Dimming how) {
  users.push_back({view, std::move(onTouch)});
  StandBelowLastUser();
  // If another view is using the dimmer, the screen is dark already and needn't fade.
  Dim(users.size() > 1 ? Dimming::Instant : how);
}

void ZORBackgroundDimmerShared::RemoveUser(engine::Ref<ZAVIDimmableViewShared> view) {
  std::erase_if(users, [&](const DimUser& user) { return !user.user || user.user == view; });
  if (users.empty()) {
    Clear();
  } else {
    StandBelowLastUser();
  }
}

void ZORBackgroundDimmerShared::StandBelowLastUser() {
  const int32_t place = users.back().user.As<engine::Component>()->transform()->GetSiblingIndex();
  transform()->SetSiblingIndex(transform()->GetSiblingIndex() < place ? place - 1 : place);
}

void ZORBackgroundDimmerShared::OnEventTriggerClicked() {
  if (users.empty()) return;
  const OnBackgroundDimmerClicked onTouch = users.back().delOnTouch;
  DelegateExtensions::InvokeNullCheck(onTouch, engine::Ref<ZORBackgroundDimmer>(this));
}

}  // namespace ZOR
