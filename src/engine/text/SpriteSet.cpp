#include "engine/text/SpriteSet.h"

#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/PerGame.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"

namespace engine {

ENGINE_DEFINITION(SpriteSet)

namespace {

struct Requests {
  std::vector<SpriteSet::Request> list;
};
PerGame<Requests> TheRequests;
PerGame<Ref<SpriteSet>> TheStandard;

}  // namespace

void SpriteSet::Entry::Fields(FieldVisitor& fields) {
  fields("name", name);
  fields("sprite", sprite);
  fields("scale", scale);
  fields("bearingY", bearingY);
  fields("advance", advance);
}

void SpriteSet::Fields(FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("entries", entries);
}

const SpriteSet::Entry* SpriteSet::Find(std::string_view name) const {
  for (const Entry& entry : entries) {
    if (entry.name == name) return &entry;
  }
  return nullptr;
}

Ref<SpriteSet> SpriteSet::standard() {
  if (!*TheStandard) *TheStandard = Assets::Load<SpriteSet>("fonts/Pictures");
  return *TheStandard;
}

Ref<SpriteSet> SpriteSet::Named(const std::string& name) {
  const std::string path = "fonts/" + name;
  if (Assets::Exists(path + ".xml")) return Assets::Load<SpriteSet>(path);
  for (const Request& request : requests()) {
    if (const Ref<SpriteSet> set = request(name)) return set;
  }
  return nullptr;
}

std::vector<SpriteSet::Request>& SpriteSet::requests() {
  return TheRequests->list;
}

}  // namespace engine
