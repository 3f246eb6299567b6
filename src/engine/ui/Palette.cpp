#include "engine/ui/Palette.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/core/PerGame.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"

namespace engine {

ENGINE_DEFINITION(Palette)

namespace {

PerGame<Ref<Palette>> TheUsed;
uint32_t Version = 1;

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
    if (swap.from != opaque || (swap.sprite && swap.sprite.get() != sprite)) continue;
    found = &swap;
    if (swap.sprite) break;
  }
  return found ? (found->to * found->multiplier).WithAlpha(color.a) : color;
}

}  // namespace engine
