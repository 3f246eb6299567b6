#include "foundation/ZORTextDynamicSprites.h"

#include <map>

#include "engine/core/Format.h"
#include "engine/core/PerGame.h"
#include "engine/core/Text.h"
#include "engine/render/Sprite.h"
#include "engine/text/SpriteSet.h"

namespace ZOR {

namespace {

constexpr std::string_view kPrefix = "DYNSPR_";

engine::PerGame<std::map<int32_t, std::shared_ptr<engine::SpriteSet>>> spriteSets;

engine::Ref<engine::SpriteSet> OnSpriteSetRequest(const std::string& name) {
  int32_t number = 0;
  if (!name.starts_with(kPrefix) || !engine::ParseWhole(std::string_view(name).substr(kPrefix.size()), number)) {
    return nullptr;
  }
  const auto found = spriteSets->find(number);
  return found == spriteSets->end() ? nullptr : engine::Ref<engine::SpriteSet>(found->second);
}

}  // namespace

void ZORTextDynamicSprites::RegisterSprite(int32_t argNumber, std::shared_ptr<engine::Sprite> argSprite) {
  if (spriteSets->empty()) engine::SpriteSet::requests().emplace_back(OnSpriteSetRequest);
  std::shared_ptr<engine::SpriteSet>& set = (*spriteSets)[argNumber];
  if (set) return;
  set = engine::Make<engine::SpriteSet>();
  // The picture is 1.5 times as large as a letter and stands a little below the line.
  set->entries.push_back({std::string(kPrefix) + std::to_string(argNumber), std::move(argSprite), 1.5f, 0.7167533f});
}

std::string ZORTextDynamicSprites::GetSpriteTag(int32_t argNumber) {
  return engine::Format("<sprite=\"{0}{1}\" index=0>", kPrefix, argNumber);
}

}  // namespace ZOR
