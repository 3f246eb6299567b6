#include "ui/game/replay/ZORReplayElements.h"

#include "cards/ZORDealReplayer.h"
#include "engine/scene/Fields.h"
#include "ui/framework/widgets/ZORToggle.h"

namespace ZOR {

ENGINE_COMPONENT(ZORReplayElements)

ZORReplayElements::ButtonType ZORReplayElements::ReplaySpeedToButtonType(ZORDealReplayerSpeed speed) {
  if (speed == ZORDealReplayerSpeed::Double) return ButtonType::DoubleSpeed;
  return speed == ZORDealReplayerSpeed::Triple ? ButtonType::TripleSpeed : ButtonType::Play;
}

engine::Ref<ZORToggle> ZORReplayElements::GetButtonByType(ButtonType type) const {
  switch (type) {
    case ButtonType::Stop:
      return stopButton;
    case ButtonType::Pause:
      return pauseButton;
    case ButtonType::Play:
      return playButton;
    case ButtonType::DoubleSpeed:
      return doubleSpeedButton;
    case ButtonType::TripleSpeed:
      return tripleSpeedButton;
  }
  return nullptr;
}

void ZORReplayElements::SelectButton(ButtonType type) {
  if (const auto button = GetButtonByType(type)) button->SetIsOn(true);
}

void ZORReplayElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("stopButton", stopButton);
  fields("pauseButton", pauseButton);
  fields("playButton", playButton);
  fields("doubleSpeedButton", doubleSpeedButton);
  fields("tripleSpeedButton", tripleSpeedButton);
}

}  // namespace ZOR
