#pragma once

#include "cards/playfield/ZORAspectRatioLerpedValue.h"
#include "engine/assets/Asset.h"

namespace ZOR {

// The measures of the board for one kind of device and one way to hold it, for a screen whose shorter side has 2048
// units. What concerns buttons and texts is in canvas units.
class QuarrowPlayfieldParameters final : public engine::Definition {
 public:
  ZORAspectRatioLerpedValue cardRowWidth;     // seven cards and what is between them
  ZORAspectRatioLerpedValue rowHorizSpacing;  // between two cells
  ZORAspectRatioLerpedValue rowVertSpacing;   // between two rows
  ZORAspectRatioLerpedValue bottomYOffset;    // under the last row
  ZORAspectRatioLerpedValue shuffleButtonWidth;
  ZORAspectRatioLerpedValue shuffleButtonHeight;
  ZORAspectRatioLerpedValue shuffleButtonXOffset;
  ZORAspectRatioLerpedValue shuffleButtonYOffset;
  ZORAspectRatioLerpedValue hintTextYOffset;
  ZORAspectRatioLerpedValue toastYOffset;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
