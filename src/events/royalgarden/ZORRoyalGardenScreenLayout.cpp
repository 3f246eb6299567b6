#include "events/royalgarden/ZORRoyalGardenScreenLayout.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"

namespace ZOR {

ZORRoyalGardenScreenLayoutValues ZORRoyalGardenScreenLayoutValues::LayoutForOrientation(
    const ZORRoyalGardenScreenRoom& room, const ZORRoyalGardenScreenLayoutParameters& parameters) {
  const float width = room.canvas.x, height = room.canvas.y;
  const float aspect = std::max(width, height) / std::min(width, height);
  const glm::vec2 board = parameters.gameBoardWorldSpaceSize;
  const float column = board.y + parameters.moveCounterWorldSpaceHeight;
  const float minHeader = parameters.minHeaderAreaHeight.GetValue(aspect);
  const float minFooter = parameters.minFooterAreaHeight.GetValue(aspect);
  const float spacing = parameters.headerToBoardSpacingHeight.GetValue(aspect);
  const float freeHeight = height - (spacing + minHeader + minFooter + room.top + room.bottom);
  const float freeWidth = width - (parameters.minSidePanelAreaWidth.GetValue(aspect) + room.left + room.right);
  const bool hasRoom = freeHeight > 0.0f && freeWidth > 0.0f;

  ZORRoyalGardenScreenLayoutValues values;
  const float sizeFromWidth = board.x / (hasRoom ? freeWidth / width : 1.0f) / (2.0f * width / height);
  const float sizeFromHeight = column / (hasRoom ? freeHeight / height : 1.0f) * 0.5f;
  values.worldCameraOrthographicSize = std::max(sizeFromWidth, sizeFromHeight);
  values.worldSpaceMoveCounterHeight = parameters.moveCounterWorldSpaceHeight;
  values.boardCenter = parameters.moveCounterWorldSpaceHeight + board.y * 0.5f;
  const float cellsPerUnit = 2.0f * values.worldCameraOrthographicSize / height;
  values.gameAreaCanvasWidth = board.x / cellsPerUnit;

  // Header and footer grow into the spare height, the header first. What is left then stays empty.
  float spare = std::max(height - room.top - column / cellsPerUnit - minHeader - minFooter - spacing, 0.0f);
  const auto grow = [&spare](float smallest, float largest) {
    const float size = std::min(largest, smallest + spare);
    spare -= std::max(size - smallest, 0.0f);
    return size;
  };
  values.totalHeaderSafeAreaHeight = grow(minHeader, parameters.maxHeaderAreaHeight.GetValue(aspect));
  values.footerAreaHeight = grow(minFooter, parameters.maxFooterAreaHeight.GetValue(aspect));
  const float offset =
      std::max(height * 0.5f - (room.top + values.totalHeaderSafeAreaHeight + spare * 0.5f) - spacing, 0.0f);
  values.sidePanelAreaWidth = std::min(parameters.maxSidePanelAreaWidth.GetValue(aspect),
                                       width - room.left - room.right - values.gameAreaCanvasWidth);
  // The side panel is on the right, so the garden moves to the middle of the remaining width.
  const float toTheRight = (std::max(values.sidePanelAreaWidth, 0.0f) + room.right - room.left) * 0.5f;
  values.worldSpaceCameraPosition = {toTheRight * cellsPerUnit, -offset * cellsPerUnit};
  return values;
}

void ZORRoyalGardenScreenLayoutParameters::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("gameBoardWorldSpaceSize", gameBoardWorldSpaceSize);
  fields("moveCounterWorldSpaceHeight", moveCounterWorldSpaceHeight);
  fields("minHeaderAreaHeight", minHeaderAreaHeight);
  fields("maxHeaderAreaHeight", maxHeaderAreaHeight);
  fields("headerToBoardSpacingHeight", headerToBoardSpacingHeight);
  fields("minFooterAreaHeight", minFooterAreaHeight);
  fields("maxFooterAreaHeight", maxFooterAreaHeight);
  fields("minSidePanelAreaWidth", minSidePanelAreaWidth);
  fields("maxSidePanelAreaWidth", maxSidePanelAreaWidth);
}

ENGINE_DEFINITION(ZORRoyalGardenScreenLayoutParameters)

}  // namespace ZOR
