#pragma once

#include "cards/playfield/ZORAspectRatioLerpedValue.h"
#include "engine/assets/Asset.h"

namespace ZOR {

// The measures of the board for one kind of device and one orientation. Measures of the board count the screen's
// shorter side as 2048 units; those of buttons and texts are in canvas units.
class QuarrowPlayfieldParameters final : public engine::Definition {
 public:
  ZORAspectRatioLerpedValue cardRowWidth;     // seven cards and the space between them
  ZORAspectRatioLerpedValue rowHorizSpacing;  // between two cells
  ZORAspectRatioLerpedValue rowVertSpacing;   // between two rows
  ZORAspectRatioLerpedValue bottomYOffset;    // space below the last row
  ZORAspectRatioLerpedValue shuffleButtonWidth;
  ZORAspectRatioLerpedValue shuffleButtonHeight;
  ZORAspectRatioLerpedValue shuffleButtonXOffset;
  ZORAspectRatioLerpedValue shuffleButtonYOffset;
  ZORAspectRatioLerpedValue hintTextYOffset;
  ZORAspectRatioLerpedValue toastYOffset;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
