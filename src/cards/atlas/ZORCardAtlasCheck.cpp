#include "cards/atlas/ZORCardAtlasCheck.h"

#include "cards/atlas/ZORAtlas.h"
#include "engine/core/Clock.h"
#include "engine/core/PerGame.h"
#include "engine/render/Texture.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

namespace {

struct State {
  bool optIn = false;
  bool needsRetry = false;
  int32_t retries = 0;
  double timeOfLastFailure = 0.0;
};
engine::PerGame<State> state;

}  // namespace

void ZORCardAtlasCheck::OptIn(bool optIn) {
  state->optIn = optIn;
}

bool ZORCardAtlasCheck::Passes(const ZORAtlas& atlas) {
  if (!state->optIn) return true;
  if (IsAtlasValid(atlas)) {
    if (state->retries > 0) {
      ZORLogger::LogErrorFormatAsException("Fixed Invalid Card Atlas: retries {0}.", state->retries);
    }
    return true;
  }
  ZORLogger::LogErrorFormatAsException("Invalid Card Atlas: retries {0}.", state->retries);
  state->needsRetry = true;
  state->timeOfLastFailure = engine::Clock::time();
  return false;
}

bool ZORCardAtlasCheck::ShouldRetry() {
  if (!state->optIn || !state->needsRetry || state->retries >= MAX_RETRIES) return false;
  const double wait = state->retries == MAX_RETRIES - 1 ? SECONDS_BEFORE_LAST_RETRY : SECONDS_BETWEEN_RETRIES;
  if (engine::Clock::time() - state->timeOfLastFailure < wait) return false;
  ++state->retries;
  state->needsRetry = false;
  return true;
}

// Cards are opaque and the room between them is transparent. A texture that lacks either kind of pixel wasn't drawn.
bool ZORCardAtlasCheck::IsAtlasValid(const ZORAtlas& atlas) {
  engine::Texture* texture = atlas.atlasTexture.get();
  if (!texture) {
    ZORLogger::LogErrorFormatAsException("Card Atlas Invalid: null atlas or atlas texture.");
    return false;
  }
  if (texture->width() < SMALLEST_SIDE || texture->height() < SMALLEST_SIDE) {
    ZORLogger::LogErrorFormat(
        "Card Atlas Invalid - DETAILS: texture is too small! ({0}x{1}) has side(s) below threshold of {2}.",
        texture->width(), texture->height(), SMALLEST_SIDE);
    ZORLogger::LogErrorFormatAsException("Card Atlas Invalid: texture is too small!");
    return false;
  }
  if (!texture->isReadable()) {
    ZORLogger::LogErrorFormatAsException(
        "Card Atlas Invalid: Failed to check atlas contents due to unreadable texture.");
    return true;
  }
  bool hasClear = false, hasOpaque = false;
  const std::span<const uint8_t> pixels = texture->pixels();
  for (size_t alpha = 3; alpha < pixels.size() && !(hasClear && hasOpaque); alpha += 4) {
    hasClear |= pixels[alpha] == 0;
    hasOpaque |= pixels[alpha] == 255;
  }
  if (hasClear && hasOpaque) return true;
  ZORLogger::LogErrorFormat("Card Atlas Invalid - DETAILS: hasFullyTransparentPixel:{0}, hasFullyOpaquePixel:{1}",
                            hasClear ? "T" : "F", hasOpaque ? "T" : "F");
  ZORLogger::LogErrorFormatAsException("Card Atlas Invalid: content checks failed!");
  return false;
}

}  // namespace ZOR
