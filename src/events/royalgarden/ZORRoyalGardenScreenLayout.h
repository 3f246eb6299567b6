#pragma once

#include <glm/vec2.hpp>

#include "cards/playfield/ZORAspectRatioLerpedValue.h"
#include "engine/assets/Asset.h"

namespace ZOR {

// The room that the garden, its header, footer and side panel need on one shape of screen.
class ZORRoyalGardenScreenLayoutParameters final : public engine::Definition {
 public:
  // These two are in cells of the garden.
  glm::vec2 gameBoardWorldSpaceSize{8.5f};
  float moveCounterWorldSpaceHeight = 1.0f;
  // The following values are in canvas units.
  ZORAspectRatioLerpedValue minHeaderAreaHeight, maxHeaderAreaHeight;
  ZORAspectRatioLerpedValue headerToBoardSpacingHeight;
  ZORAspectRatioLerpedValue minFooterAreaHeight, maxFooterAreaHeight;
  ZORAspectRatioLerpedValue minSidePanelAreaWidth, maxSidePanelAreaWidth;

  void Fields(engine::FieldVisitor& fields) override;
};

// The size of a canvas, and the margins that notches take on each side.
struct ZORRoyalGardenScreenRoom {
  glm::vec2 canvas{0.0f};
  float left = 0.0f, right = 0.0f, top = 0.0f, bottom = 0.0f;
};

// The places and sizes of all parts of the garden's screen. The origin of the garden's world is the upper edge of the
// room for the board.
struct ZORRoyalGardenScreenLayoutValues {
  glm::vec2 worldSpaceCameraPosition{0.0f};
  float worldCameraOrthographicSize = 0.0f;
  float worldSpaceMoveCounterHeight = 0.0f;
  float boardCenter = 0.0f;  // how far the middle of the board lies below the world's origin, in cells
  float totalHeaderSafeAreaHeight = 0.0f;
  float footerAreaHeight = 0.0f;
  float sidePanelAreaWidth = 0.0f;
  float gameAreaCanvasWidth = 0.0f;

  static ZORRoyalGardenScreenLayoutValues LayoutForOrientation(const ZORRoyalGardenScreenRoom& room,
                                                               const ZORRoyalGardenScreenLayoutParameters& parameters);
};

}  // namespace ZOR
