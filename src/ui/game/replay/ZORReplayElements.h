#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace ZOR {

class ZORToggle;
enum class ZORDealReplayerSpeed : int32_t;

enum class ZORReplayElementsButtonType : int32_t { Stop = 0, Pause = 1, Play = 2, DoubleSpeed = 3, TripleSpeed = 4 };

// The buttons of a replay in one layout. They are toggles of one group, so only one of them is lit.
class ZORReplayElements final : public ZORMultiLayoutElementBase {
 public:
  using ButtonType = ZORReplayElementsButtonType;

  static ButtonType ReplaySpeedToButtonType(ZORDealReplayerSpeed speed);

  engine::Ref<ZORToggle> GetButtonByType(ButtonType type) const;
  void SelectButton(ButtonType type);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORToggle> stopButton;
  engine::Ref<ZORToggle> pauseButton;
  engine::Ref<ZORToggle> playButton;
  engine::Ref<ZORToggle> doubleSpeedButton;
  engine::Ref<ZORToggle> tripleSpeedButton;
};

}  // namespace ZOR
