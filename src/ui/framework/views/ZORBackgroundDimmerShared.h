#pragma once

#include <cstdint>
#include <vector>

#include "ui/framework/views/ZORBackgroundDimmer.h"

namespace ZOR {

class ZAVIDimmableViewShared;

// One dimmer for several popups: it stands right below the topmost of them, whose taps it reports.
class ZORBackgroundDimmerShared : public ZORBackgroundDimmer {
 public:
  void AddUser(engine::Ref<ZAVIDimmableViewShared> view, OnBackgroundDimmerClicked onTouch = nullptr,
               Dimming how = Dimming::Fade);
  void RemoveUser(engine::Ref<ZAVIDimmableViewShared> view);

 protected:
  void OnEventTriggerClicked() override;

 private:
  struct DimUser {
    engine::Ref<ZAVIDimmableViewShared> user;
    int32_t uiDepth;  // the dimmer's place among its siblings for this user
    OnBackgroundDimmerClicked delOnTouch;
  };
  std::vector<DimUser> users;
};

}  // namespace ZOR
