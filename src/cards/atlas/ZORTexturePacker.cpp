#include "cards/atlas/ZORTexturePacker.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <optional>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Clock.h"
#include "engine/render/Graphics.h"
#include "engine/render/Texture.h"
#include "engine/render/TextureFiles.h"

namespace ZOR {
namespace {

int32_t CommonIntervalLength(int32_t i1start, int32_t i1end, int32_t i2start, int32_t i2end) {
  return std::max(0, std::min(i1end, i2end) - std::max(i1start, i2start));
}

bool IsContainedIn(const ZORRect& a, const ZORRect& b) {
  return a.x >= b.x && a.y >= b.y && a.xMax() <= b.xMax() && a.yMax() <= b.yMax();
}

// Packs all rectangles into a bin of this size. Returns nothing when one of them doesn't fit.
std::optional<std::vector<ZORRect>> PackInto(int32_t binWidth, int32_t binHeight, int32_t padding,
                                             const std::vector<glm::vec2>& rectangles) {
  ZORTexturePacker packer(binWidth, binHeight);
  std::vector<ZORRect> packed;
  packed.reserve(rectangles.size());
  for (const glm::vec2 size : rectangles) {
    const int32_t width = static_cast<int32_t>(size.x), height = static_cast<int32_t>(size.y);
    const std::pair<int32_t, int32_t> paddings[] = {{padding, padding}, {padding, 0}, {0, padding}, {0, 0}};
    ZORRect placed;
    for (const auto& [right, above] : paddings) {
      placed = packer.Insert(width + right, height + above, ZORTexturePackerFreeRectChoiceHeuristic::RectBestAreaFit);
      if (placed.height != 0.0f) break;
    }
    if (placed.height == 0.0f) return std::nullopt;
    packed.push_back({placed.x, placed.y, static_cast<float>(width), static_cast<float>(height)});
  }
  return packed;
}

}  // namespace

void ZORTexturePackerResults::NormalizePackedRects() {
  const float w = static_cast<float>(width), h = static_cast<float>(height);
  for (ZORRect& rect : packedRects) rect = {rect.x / w, rect.y / h, rect.width / w, rect.height / h};
}

ZORTexturePackerResults ZORTexturePacker::PackRectangles(const std::vector<glm::vec2>& argRectangles, int32_t argWidth,
                                                         int32_t argHeight, int32_t argPadding, int32_t argMaxSize,
                                                         bool argShouldNormalizeRects) {
  int32_t width = argWidth, height = argHeight;
  while (width <= argMaxSize || height <= argMaxSize) {
    if (width > argMaxSize || height > argMaxSize) std::swap(width, height);
    if (auto packed = PackInto(width, height, argPadding, argRectangles)) {
      ZORTexturePackerResults results{width, height, std::move(*packed)};
      if (argShouldNormalizeRects) results.NormalizePackedRects();
      return results;
    }
    (width <= height ? width : height) *= 2;
  }
  return {};
}

ZORTexturePackerResults ZORTexturePacker::PackRectangles(const std::vector<float>& argWidths,
                                                         const std::vector<float>& argHeights) {
  std::vector<glm::vec2> rectangles;
  for (size_t i = 0; i < std::min(argWidths.size(), argHeights.size()); ++i) {
    rectangles.emplace_back(argWidths[i], argHeights[i]);
  }
  return PackRectangles(rectangles, DEFAULT_STARTING_SIZE, DEFAULT_STARTING_SIZE, DEFAULT_PADDING,
                        engine::Graphics::maxTextureSize(), false);
}

ZORTexturePackerResults ZORTexturePacker::PackTextures(engine::Texture& argAtlasTexture,
                                                       const std::vector<std::shared_ptr<engine::Texture>>& argTextures,
                                                       int32_t argWidth, int32_t argHeight, int32_t argPadding,
                                                       int32_t argMaxSize, bool argReadonly) {
  std::vector<glm::vec2> sizes;
  for (const std::shared_ptr<engine::Texture>& texture : argTextures) {
    engine::TextureFiles::DecodeAhead(*texture);
    sizes.push_back(texture->size());
  }
  ZORTexturePackerResults results = PackRectangles(sizes, argWidth, argHeight, argPadding, argMaxSize, false);
  if (results.width == 0) return results;

  // Copies the pictures in memory. This is faster than drawing them on the graphics device and reading back the atlas.
  argAtlasTexture.Resize(results.width, results.height);
  for (size_t i = 0; i < argTextures.size(); ++i) {
    const ZORRect& place = results.packedRects[i];
    engine::Graphics::CopyPixels(*argTextures[i], argAtlasTexture, static_cast<int>(place.x),
                                 static_cast<int>(place.y));
  }
  argAtlasTexture.Apply(argReadonly ? engine::Pixels::Drop : engine::Pixels::Keep);
  results.NormalizePackedRects();
  return results;
}

ZORTexturePackerResults ZORTexturePacker::PackTextures(engine::Texture& argAtlasTexture,
                                                       const std::vector<std::shared_ptr<engine::Texture>>& argTextures,
                                                       bool argReadonly) {
  return PackTextures(argAtlasTexture, argTextures, DEFAULT_STARTING_SIZE, DEFAULT_STARTING_SIZE, DEFAULT_PADDING,
                      engine::Graphics::maxTextureSize(), argReadonly);
}

void ZORTexturePacker::PerformTexturePackerFunctionalityCheck(int32_t argNumFramesRetry,
                                                              OnCheckCompleted argOnCheckCompleted) {
  if (!argOnCheckCompleted) return;
  ZORGameManagerBase::instance()->StartRoutine(
      WaitUntilTexturePackerFunctionalityIsAvailable_Co(argNumFramesRetry, std::move(argOnCheckCompleted)));
}

engine::Routine ZORTexturePacker::WaitUntilTexturePackerFunctionalityIsAvailable_Co(
    int32_t argNumFramesRetry, OnCheckCompleted argOnCheckCompleted) {
  const double start = engine::Clock::realtimeSinceStartup();
  const engine::Color red{1, 0, 0, 1};
  const auto sentinel = engine::Texture::Create(1, 1);
  sentinel->Fill(red);
  sentinel->Apply(engine::Pixels::Drop);
  const auto target = engine::RenderTarget::Create(1, 1);
  const auto test = engine::Texture::Create(1, 1);

  TexturePackerFunctionalityCheckResults results;
  while (results.numTries < argNumFramesRetry) {
    ++results.numTries;
    engine::Graphics::Clear(*target);
    engine::Graphics::DrawTexture(target.get(), {0, 0, 1, 1}, sentinel);
    engine::Graphics::ReadPixels(*target, {0, 0, 1, 1}, *test);
    results.isFunctionalityAvailable = test->GetPixel(0, 0) == red;
    if (results.isFunctionalityAvailable) break;
    co_await engine::NextFrame();
  }
  sentinel->Destroy();
  target->Destroy();
  test->Destroy();
  results.secondsPassed = static_cast<float>(engine::Clock::realtimeSinceStartup() - start);
  argOnCheckCompleted(results);
}

void ZORTexturePacker::Init(int32_t width, int32_t height) {
  binWidth = width;
  binHeight = height;
  usedRectangles.clear();
  freeRectangles = {{0, 0, static_cast<float>(width), static_cast<float>(height)}};
}

ZORRect ZORTexturePacker::Insert(int32_t width, int32_t height, FreeRectChoiceHeuristic method) {
  const ZORRect node = FindPositionForNewNode(width, height, method);
  if (node.height == 0.0f) return node;
  // Checks only the first `count` rectangles. SplitFreeNode appends more, but those don't overlap the new node.
  size_t count = freeRectangles.size();
  for (size_t i = 0; i < count;) {
    if (SplitFreeNode(freeRectangles[i], node)) {
      freeRectangles.erase(freeRectangles.begin() + static_cast<std::ptrdiff_t>(i));
      --count;
    } else {
      ++i;
    }
  }
  PruneFreeList();
  usedRectangles.push_back(node);
  return node;
}

// Returns the free place that suits the rectangle best by this method, or a rectangle of height 0 when there is no
// room.
ZORRect ZORTexturePacker::FindPositionForNewNode(int32_t width, int32_t height, FreeRectChoiceHeuristic method) const {
  const float w = static_cast<float>(width), h = static_cast<float>(height);
  using Scores = std::pair<int64_t, int64_t>;
  Scores best{std::numeric_limits<int64_t>::max(), 0};
  ZORRect node;
  for (const ZORRect& free : freeRectangles) {
    if (w > free.width || h > free.height) continue;
    const int64_t freeWidth = static_cast<int64_t>(free.width), freeHeight = static_cast<int64_t>(free.height);
    const int64_t shortSide = std::min(std::abs(freeWidth - width), std::abs(freeHeight - height));
    const int64_t longSide = std::max(std::abs(freeWidth - width), std::abs(freeHeight - height));
    const int32_t x = static_cast<int32_t>(free.x), y = static_cast<int32_t>(free.y);
    Scores scores;
    switch (method) {
      case FreeRectChoiceHeuristic::RectBestShortSideFit:
        scores = {shortSide, longSide};
        break;
      case FreeRectChoiceHeuristic::RectBestLongSideFit:
        scores = {longSide, shortSide};
        break;
      case FreeRectChoiceHeuristic::RectBestAreaFit:
        scores = {freeWidth * freeHeight - int64_t{width} * height, shortSide};
        break;
      case FreeRectChoiceHeuristic::RectBottomLeftRule:
        scores = {int64_t{y} + height, x};
        break;
      case FreeRectChoiceHeuristic::RectContactPointRule:
        scores = {-ContactPointScoreNode(x, y, width, height), 0};
        break;
    }
    if (scores < best) {
      best = scores;
      node = {free.x, free.y, w, h};
    }
  }
  return node;
}

// The length of the edges along which a rectangle would touch others or the bin.
int32_t ZORTexturePacker::ContactPointScoreNode(int32_t x, int32_t y, int32_t width, int32_t height) const {
  int32_t score = 0;
  if (x == 0 || x + width == binWidth) score += height;
  if (y == 0 || y + height == binHeight) score += width;
  for (const ZORRect& used : usedRectangles) {
    const int32_t left = static_cast<int32_t>(used.x), right = static_cast<int32_t>(used.xMax());
    const int32_t bottom = static_cast<int32_t>(used.y), top = static_cast<int32_t>(used.yMax());
    if (left == x + width || right == x) score += CommonIntervalLength(bottom, top, y, y + height);
    if (bottom == y + height || top == y) score += CommonIntervalLength(left, right, x, x + width);
  }
  return score;
}

// Appends the parts of the free rectangle that the used one doesn't cover. Returns false when the two don't overlap.
bool ZORTexturePacker::SplitFreeNode(ZORRect f, const ZORRect& u) {
  if (!f.Overlaps(u)) return false;
  if (u.y > f.y && u.y < f.yMax()) freeRectangles.push_back({f.x, f.y, f.width, u.y - f.y});
  if (u.yMax() < f.yMax()) freeRectangles.push_back({f.x, u.yMax(), f.width, f.yMax() - u.yMax()});
  if (u.x > f.x && u.x < f.xMax()) freeRectangles.push_back({f.x, f.y, u.x - f.x, f.height});
  if (u.xMax() < f.xMax()) freeRectangles.push_back({u.xMax(), f.y, f.xMax() - u.xMax(), f.height});
  return true;
}

// Removes free rectangles that lie inside another one.
void ZORTexturePacker::PruneFreeList() {
  const auto begin = [this](size_t index) { return freeRectangles.begin() + static_cast<std::ptrdiff_t>(index); };
  for (size_t i = 0; i < freeRectangles.size(); ++i) {
    for (size_t j = i + 1; j < freeRectangles.size();) {
      if (IsContainedIn(freeRectangles[i], freeRectangles[j])) {
        freeRectangles.erase(begin(i));
        j = i + 1;
      } else if (IsContainedIn(freeRectangles[j], freeRectangles[i])) {
        freeRectangles.erase(begin(j));
      } else {
        ++j;
      }
    }
  }
}

}  // namespace ZOR
