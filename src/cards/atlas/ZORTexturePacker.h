#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/Geometry.h"

namespace ZOR {

using ZORRect = engine::Rect;

// Where each rectangle of a set lies, in the order in which the set was given. Width and height are those of the whole;
// nothing fitted when they are 0.
struct ZORTexturePackerResults {
  int32_t width = 0;
  int32_t height = 0;
  std::vector<ZORRect> packedRects;

  // From pixels to fractions of the whole, as texture coordinates are.
  void NormalizePackedRects();
};

enum class ZORTexturePackerFreeRectChoiceHeuristic : int32_t {
  RectBestShortSideFit,
  RectBestLongSideFit,
  RectBestAreaFit,
  RectBottomLeftRule,
  RectContactPointRule
};

// Packs rectangles into one bin, which starts small and doubles until they all fit. Atlases kept on disk are only found
// again when the same set is packed the same way, so the order of every step matters.
class ZORTexturePacker {
 public:
  using FreeRectChoiceHeuristic = ZORTexturePackerFreeRectChoiceHeuristic;

  static constexpr int32_t DEFAULT_PADDING = 1;
  static constexpr int32_t DEFAULT_STARTING_SIZE = 4;

  // The rectangles are widths and heights in pixels. Padding goes to the right of each and above it, and is left out
  // where the edge of the bin leaves no room for it.
  static ZORTexturePackerResults PackRectangles(const std::vector<glm::vec2>& argRectangles, int32_t argWidth,
                                                int32_t argHeight, int32_t argPadding, int32_t argMaxSize,
                                                bool argShouldNormalizeRects);

  ZORTexturePacker(int32_t width, int32_t height) { Init(width, height); }
  void Init(int32_t width, int32_t height);
  // Where the rectangle lies now; its height is 0 when there is no room.
  ZORRect Insert(int32_t width, int32_t height, FreeRectChoiceHeuristic method);

 private:
  ZORRect FindPositionForNewNode(int32_t width, int32_t height, FreeRectChoiceHeuristic method) const;
  int32_t ContactPointScoreNode(int32_t x, int32_t y, int32_t width, int32_t height) const;
  bool SplitFreeNode(ZORRect freeNode, const ZORRect& usedNode);
  void PruneFreeList();

  int32_t binWidth = 0;
  int32_t binHeight = 0;
  std::vector<ZORRect> usedRectangles;
  std::vector<ZORRect> freeRectangles;  // as large as can be, so they may overlap
};

}  // namespace ZOR
