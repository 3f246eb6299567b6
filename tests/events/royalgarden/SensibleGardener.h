#pragma once

#include <algorithm>
#include <vector>

#include "events/royalgarden/ZORRoyalGardenMiniGameLogic.h"

namespace ZOR {

// Uses a watering can like a player who knows which flowers are still hidden, and remembers where there are none.
inline void WaterSensibly(ZORRoyalGardenMiniGameData& garden, const ZORRoyalGardenMiniGameLogic::Shapes& shapes) {
  using Cell = ZORRoyalGardenCell;
  const auto isOpenFlower = [&](Cell cell, int32_t shape) {
    const auto* piece = garden.GetPieceAtPosition(cell.x, cell.y);
    return piece && piece->shapeIndex == shape && !garden.IsPieceFullyRevealed(*piece);
  };
  ZOR2DIntArray chances(garden.gridWidth, garden.gridHeight);
  for (const int32_t shape : garden.GetAllGamePieceShapeIndicesForCurrentBoard()) {
    if (garden.AreAllPiecesForShapeIndexRevealed(shape)) continue;
    for (int32_t place = 0; place < garden.GetNumberOfBoardCells() * 4; place++) {
      const int32_t x = place / 4 % garden.gridWidth, y = place / 4 / garden.gridWidth;
      const bool flipX = place % 2 != 0, flipY = place % 4 > 1;
      const Cell size = shapes[shape].GetSize();
      std::vector<Cell> hidden;
      int32_t found = 0;
      bool fits = true;
      shapes[shape].ForEachCellInShape([&](int32_t dx, int32_t dy) {
        const Cell cell{x + (flipX ? size.x - 1 - dx : dx), y + (flipY ? size.y - 1 - dy : dy)};
        if (!garden.revealedSpots.Contains(cell.x, cell.y)) {
          fits = false;
        } else if (!garden.IsRevealed(cell.x, cell.y)) {
          hidden.push_back(cell);
        } else if (isOpenFlower(cell, shape)) {
          found++;
        } else {
          fits = false;
        }
      });
      if (!fits) continue;
      for (const Cell cell : hidden) chances.Set(cell.x, cell.y, chances.Get(cell.x, cell.y) + 1 + 100 * found);
    }
  }
  const auto& all = chances.GetData();
  const auto best = static_cast<int32_t>(std::max_element(all.begin(), all.end()) - all.begin());
  garden.revealedSpots.Set(best % garden.gridWidth, best / garden.gridWidth, true);
}

}  // namespace ZOR
