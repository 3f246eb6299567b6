#pragma once

#include "events/core/ZORTimedEventCountdownTimer.h"
#include "events/weekly/ZORCommunityEventTextureLoader.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZAVTMPButton;

// What the popups have in common. Templates leave out what one of them doesn't need.
class ZORCommunityEventElements : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> buttonDone;
  engine::Ref<ZAVTMPButton> buttonAction;  // leads on from here
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> bodyText;
  ZORTimedEventCountdownTimer countdownTimer;
  ZORCommunityEventTextureLoader resources;  // shows the chosen theme

  void WireButtons(const engine::Callback<>& onDone, const engine::Callback<>& onAction) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
