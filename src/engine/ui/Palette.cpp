#include "engine/ui/Palette.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/DefinitionType.h"
#include "engine/core/PerGame.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"

namespace engine {

ENGINE_DEFINITION(Palette)

namespace {

PerGame<Ref<Palette>> TheUsed;
uint32_t Version = 1;

// Makes a colour stronger before it is multiplied by the palette's colour. Otherwise pale colours would turn grey.
Color Deeper(const Color& color) {
  return {std::pow(color.r, 1.5f), std::pow(color.g, 1.5f), std::pow(color.b, 1.5f)};
}

}  // namespace

void Palette::Swap::Fields(FieldVisitor& fields) {
  fields("from", from);
  fields("sprite", sprite);
  fields("to", to);
  fields("multiplier", multiplier);
}

void Palette::Fields(FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("swaps", swaps);
}

void Palette::Use(const Ref<Palette>& palette) {
  if (*TheUsed == palette) return;
  *TheUsed = palette;
  ++Version;
}

uint32_t Palette::version() {
  return Version;
}

Color Palette::Shown(const Color& color, const Sprite* sprite) {
  if (!*TheUsed) return color;
  const Color opaque = color.WithAlpha(1.0f);
  const Swap* found = nullptr;
  for (const Swap& swap : (*TheUsed)->swaps) {
    const bool isTint = swap.from.a == 0.0f;
    if ((!isTint && swap.from != opaque) || (swap.sprite && swap.sprite.get() != sprite)) continue;
    found = &swap;
    if (swap.sprite) break;
  }
  if (!found) return color;
  const Color to = found->to * found->multiplier;
  return (found->from.a == 0.0f ? Deeper(color) * to : to).WithAlpha(color.a);
}

}  // namespace engine
