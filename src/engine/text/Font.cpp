#include "engine/text/Font.h"

#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/PerGame.h"
#include "engine/scene/Fields.h"

namespace engine {

ENGINE_DEFINITION(Font)

namespace {

struct Fallbacks {
  std::vector<Ref<Font>> fonts;
};
PerGame<Fallbacks> TheFallbacks;
PerGame<Ref<Font>> TheStandard;
uint32_t FallbacksVersion = 1;

}  // namespace

Ref<Font> Font::standard() {
  if (!*TheStandard) *TheStandard = Assets::Load<Font>("fonts/Standard");
  return *TheStandard;
}

const std::vector<Ref<Font>>& Font::fallbacks() {
  return TheFallbacks->fonts;
}

void Font::fallbacks(std::vector<Ref<Font>> fonts) {
  TheFallbacks->fonts = std::move(fonts);
  ++FallbacksVersion;
}

uint32_t Font::fallbacksVersion() {
  return FallbacksVersion;
}

void Font::Fields(FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("family", _family);
  fields("weight", _weight);
  fields("tabularFigures", _tabularFigures);
  fields("characterSpacing", _characterSpacing);
}

}  // namespace engine
