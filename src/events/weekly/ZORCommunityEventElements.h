#pragma once

#include "events/core/ZORTimedEventCountdownTimer.h"
#include "events/weekly/ZORCommunityEventTextureLoader.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZAVTMPButton;

// The parts that all popups of community events can have. A template may leave out all but buttonDone.
class ZORCommunityEventElements : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> buttonDone;
  engine::Ref<ZAVTMPButton> buttonAction;  // opens another screen
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> bodyText;
  ZORTimedEventCountdownTimer countdownTimer;
  ZORCommunityEventTextureLoader resources;  // shows card faces, card backs and backgrounds of the chosen theme

  void WireButtons(const engine::Callback<>& onDone, const engine::Callback<>& onAction) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
