#pragma once

#include <vector>

#include "ui/framework/views/ZORBackgroundDimmer.h"

namespace ZOR {

class ZAVIDimmableViewShared;

// A dark layer that several popups share. It stands right below the topmost popup and reports taps to that popup.
// This game doesn't use the class.
class ZORBackgroundDimmerShared : public ZORBackgroundDimmer {
 public:
  void AddUser(engine::Ref<ZAVIDimmableViewShared> view, OnBackgroundDimmerClicked onTouch = nullptr,
               Dimming how = Dimming::Fade);
  void RemoveUser(engine::Ref<ZAVIDimmableViewShared> view);

 protected:
  void OnEventTriggerClicked() override;

 private:
  void StandBelowLastUser();

  struct DimUser {
    engine::Ref<ZAVIDimmableViewShared> user;
    OnBackgroundDimmerClicked delOnTouch;
  };
  std::vector<DimUser> users;
};

}  // namespace ZOR
