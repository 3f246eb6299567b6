#pragma once

#include <glm/vec2.hpp>

#include "cards/playfield/ZORAspectRatioLerpedValue.h"
#include "engine/assets/Asset.h"

namespace ZOR {

// How much room the garden and what stands round it want on one shape of screen.
class ZORRoyalGardenScreenLayoutParameters final : public engine::Definition {
 public:
  // In cells.
  glm::vec2 gameBoardWorldSpaceSize{8.5f};
  float moveCounterWorldSpaceHeight = 1.0f;
  // In canvas units.
  ZORAspectRatioLerpedValue minHeaderAreaHeight, maxHeaderAreaHeight;
  ZORAspectRatioLerpedValue headerToBoardSpacingHeight;
  ZORAspectRatioLerpedValue minFooterAreaHeight, maxFooterAreaHeight;
  ZORAspectRatioLerpedValue minSidePanelAreaWidth, maxSidePanelAreaWidth;

  void Fields(engine::FieldVisitor& fields) override;
};

// What a canvas has: its size, and what notches take of it.
struct ZORRoyalGardenScreenRoom {
  glm::vec2 canvas{0.0f};
  float left = 0.0f, right = 0.0f, top = 0.0f, bottom = 0.0f;
};

// Where all of it stands. The origin of the garden's world is at the upper edge of the board's room.
struct ZORRoyalGardenScreenLayoutValues {
  glm::vec2 worldSpaceCameraPosition{0.0f};
  float worldCameraOrthographicSize = 0.0f;
  float worldSpaceMoveCounterHeight = 0.0f;
  float boardCenter = 0.0f;  // from that edge downwards, in cells
  float totalHeaderSafeAreaHeight = 0.0f;
  float footerAreaHeight = 0.0f;
  float sidePanelAreaWidth = 0.0f;
  float gameAreaCanvasWidth = 0.0f;

  static ZORRoyalGardenScreenLayoutValues LayoutForOrientation(const ZORRoyalGardenScreenRoom& room,
                                                               const ZORRoyalGardenScreenLayoutParameters& parameters);
};

}  // namespace ZOR
