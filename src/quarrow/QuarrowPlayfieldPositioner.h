#pragma once

#include "cards/playfield/ZORPlayfieldPositioner.h"

namespace ZOR {

class QuarrowPlayfield;
class QuarrowPlayfieldParameters;

// The positions of the cells in world coordinates.
struct QuarrowPlayfieldLayoutValues {
  float tableauXSpread = 0.0f;  // from one column to the next
  float tableauYSpread = 0.0f;  // from one row to the next
  float tableauXStart = 0.0f;   // the middle of the first column
  float tableauYStart = 0.0f;   // the middle of the top row
};

// Places the board and the mini-shuffle button for one orientation of the screen.
class QuarrowPlayfieldPositioner final : public ZORPlayfieldPositioner {
 public:
  static constexpr float QUARROW_CARD_WIDTH_HEIGHT_RATIO = 100.0f / 149.0f;
  // Depths on the board. Smaller depths are nearer to the viewer. The first two depths are relative to the cell.
  static constexpr float TABLEAU_BACKGROUND_Z = 250.0f;
  static constexpr float TABLEAU_GAP_ARROW_Z = 200.0f;
  static constexpr float TABLEAU_CARDS_Z_START = 50.0f;
  static constexpr float MOVING_CARDS_Z_START = 15.0f;

  QuarrowPlayfieldPositioner(QuarrowPlayfield& argPlayfield, const QuarrowPlayfieldParameters& argParameters);

  const QuarrowPlayfieldLayoutValues& layoutValues() const { return _layoutValues; }
  const QuarrowPlayfieldParameters& playfieldParams() const { return _playfieldParams; }

  // Sizes the cards and places the cells.
  void LayoutCardStacks() override;
  glm::vec2 GetFloatingButtonOffset() const override;
  PivotPreset GetFloatingButtonPivot() const override;

 protected:
  float CalculateCardWidth(const engine::Rect& argCameraRect) const override;

 private:
  void LayoutForOrientation(const engine::Rect& playfieldRect);
  void PlaceMiniShuffleButton();

  QuarrowPlayfield& quarrowPlayfield;
  const QuarrowPlayfieldParameters& _playfieldParams;
  QuarrowPlayfieldLayoutValues _layoutValues;
};

}  // namespace ZOR
