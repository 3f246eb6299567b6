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

// The places of packed rectangles, in the order in which the rectangles were given. Width and height are those of the
// area that contains them all, and 0 when they didn't fit.
struct ZORTexturePackerResults {
  int32_t width = 0;
  int32_t height = 0;
  std::vector<ZORRect> packedRects;

  // Converts the places from pixels to fractions of the whole area, as texture coordinates need them.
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

// Packs rectangles into a larger one, the bin. The bin starts small and doubles until all rectangles fit.
class ZORTexturePacker {
 public:
  using FreeRectChoiceHeuristic = ZORTexturePackerFreeRectChoiceHeuristic;
  using TexturePackerFunctionalityCheckResults = ZORTexturePackerFunctionalityCheckResults;
  using OnCheckCompleted = engine::Callback<TexturePackerFunctionalityCheckResults>;

  static constexpr int32_t DEFAULT_PADDING = 1;
  static constexpr int32_t DEFAULT_STARTING_SIZE = 4;

  // Each rectangle is given by its width and height in pixels. argPadding pixels stay free between neighbours.
  static ZORTexturePackerResults PackRectangles(const std::vector<glm::vec2>& argRectangles, int32_t argWidth,
                                                int32_t argHeight, int32_t argPadding, int32_t argMaxSize,
                                                bool argShouldNormalizeRects);
  // Uses the default padding and starting size. The area for the rectangles may become as large as the device's largest
  // texture.
  static ZORTexturePackerResults PackRectangles(const std::vector<float>& argWidths,
                                                const std::vector<float>& argHeights);

  // Copies the textures into the atlas texture, which takes the size that they need. Returns their places as fractions
  // of the atlas. When there is no room, the atlas stays as it is.
  static ZORTexturePackerResults PackTextures(engine::Texture& argAtlasTexture,
                                              const std::vector<std::shared_ptr<engine::Texture>>& argTextures,
                                              int32_t argWidth, int32_t argHeight, int32_t argPadding,
                                              int32_t argMaxSize, bool argReadonly);
  static ZORTexturePackerResults PackTextures(engine::Texture& argAtlasTexture,
                                              const std::vector<std::shared_ptr<engine::Texture>>& argTextures,
                                              bool argReadonly);

  // Checks whether the device can draw into a texture and read the result, which some devices can't in their first
  // frames. There is one try in each frame until one succeeds or none is left.
  static void PerformTexturePackerFunctionalityCheck(int32_t argNumFramesRetry, OnCheckCompleted argOnCheckCompleted);

  ZORTexturePacker(int32_t width, int32_t height) { Init(width, height); }
  void Init(int32_t width, int32_t height);
  // Finds a free place for a rectangle of this size. The result has height 0 when there is no room.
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
  std::vector<ZORRect> freeRectangles;  // each as large as possible, so they may overlap
};

}  // namespace ZOR
