#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Routine.h"

namespace engine {
class Texture;
}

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

struct ZORTexturePackerFunctionalityCheckResults {
  bool isFunctionalityAvailable = false;
  int32_t numTries = 0;
  float secondsPassed = 0.0f;
};

// Packs rectangles into one bin, which starts small and doubles until they all fit. Atlases kept on disk are only found
// again when the same set is packed the same way, so the order of every step matters.
class ZORTexturePacker {
 public:
  using FreeRectChoiceHeuristic = ZORTexturePackerFreeRectChoiceHeuristic;
  using TexturePackerFunctionalityCheckResults = ZORTexturePackerFunctionalityCheckResults;
  using OnCheckCompleted = engine::Callback<TexturePackerFunctionalityCheckResults>;

  static constexpr int32_t DEFAULT_PADDING = 1;
  static constexpr int32_t DEFAULT_STARTING_SIZE = 4;

  // The rectangles are widths and heights in pixels. Padding goes to the right of each and above it, and is left out
  // where the edge of the bin leaves no room for it.
  static ZORTexturePackerResults PackRectangles(const std::vector<glm::vec2>& argRectangles, int32_t argWidth,
                                                int32_t argHeight, int32_t argPadding, int32_t argMaxSize,
                                                bool argShouldNormalizeRects);
  // With the usual start and padding, as large as the device allows.
  static ZORTexturePackerResults PackRectangles(const std::vector<float>& argWidths,
                                                const std::vector<float>& argHeights);

  // Draws the textures into one, which takes the size that they need. The rectangles are fractions of it. When there is
  // no room, the atlas stays as it is.
  static ZORTexturePackerResults PackTextures(engine::Texture& argAtlasTexture,
                                              const std::vector<std::shared_ptr<engine::Texture>>& argTextures,
                                              int32_t argWidth, int32_t argHeight, int32_t argPadding,
                                              int32_t argMaxSize, bool argReadonly);
  static ZORTexturePackerResults PackTextures(engine::Texture& argAtlasTexture,
                                              const std::vector<std::shared_ptr<engine::Texture>>& argTextures,
                                              bool argReadonly);

  // Some devices can't draw into a texture and read it back in their first frames. Tries it once a frame until it works
  // or the tries are used up.
  static void PerformTexturePackerFunctionalityCheck(int32_t argNumFramesRetry, OnCheckCompleted argOnCheckCompleted);

  ZORTexturePacker(int32_t width, int32_t height) { Init(width, height); }
  void Init(int32_t width, int32_t height);
  // Where the rectangle lies now; its height is 0 when there is no room.
  ZORRect Insert(int32_t width, int32_t height, FreeRectChoiceHeuristic method);

 private:
  static engine::Routine WaitUntilTexturePackerFunctionalityIsAvailable_Co(int32_t argNumFramesRetry,
                                                                           OnCheckCompleted argOnCheckCompleted);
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
