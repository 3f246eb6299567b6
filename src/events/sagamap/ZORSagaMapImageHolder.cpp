#include "events/sagamap/ZORSagaMapImageHolder.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/core/Random.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ListExtensions.h"

namespace ZOR {

ENGINE_DEFINITION(ZORSagaMapImageHolderConfiguration)
ENGINE_COMPONENT(ZORSagaMapImageHolder)
ENGINE_COMPONENT(ZORSagaMapImageHolderGroupLogic)

std::shared_ptr<engine::Sprite> ZORSagaMapImageHolderConfiguration::GetRandomSprite(SagaMapImageHolderType type,
                                                                                    engine::Random& random) const {
  return ListExtensions::SelectRandom(sprites.at(static_cast<size_t>(type)), random);
}

bool ZORSagaMapImageHolderConfiguration::ShouldBeEmpty(int32_t element) const {
  return !emptySpaceMask.empty() && emptySpaceMask[static_cast<size_t>(element) % emptySpaceMask.size()] != 0;
}

void ZORSagaMapImageHolder::RandomizeImage(engine::Random& random, const ZORSagaMapImageHolderConfiguration& config) {
  object()->SetActive(true);
  spriteRenderer->sprite(config.GetRandomSprite(holderType, random));
}

void ZORSagaMapImageHolder::Randomize(engine::Random& random, const ZORSagaMapImageHolderConfiguration& config,
                                      Secondary secondary) {
  RandomizeImage(random, config);
  if (secondary == Secondary::Skip) return;
  for (const auto& holder : secondaryImageHoldersRequired) holder->RandomizeImage(random, config);
  for (const auto& holder : secondaryImageHoldersRandomized) {
    if (random.Next(0, 2) == 1) {
      holder->RandomizeImage(random, config);
    } else {
      holder->object()->SetActive(false);
    }
  }
}

void ZORSagaMapImageHolderGroupLogic::Randomize(int32_t element) {
  using Secondary = ZORSagaMapImageHolder::Secondary;
  if (doNotRandomize) return;
  for (const engine::Transform* child : transform()->children()) child->object()->SetActive(false);
  if (config->ShouldBeEmpty(element) || imageHolderDefinitions.empty()) return;

  engine::Random random(element);
  const auto definition = ListExtensions::SelectRandom(imageHolderDefinitions, random);
  std::vector<engine::Ref<ZORSagaMapImageHolder>> holders = definition.primaryImageHolders;
  const int32_t min = definition.minPrimaryVisible, max = definition.maxPrimaryVisible;
  const int32_t count = min == 1 && max == 1 ? 1 : random.Next(min, max + 1);
  if (count == 1) {
    return ListExtensions::SelectRandom(holders, random)->Randomize(random, *config, Secondary::Draw);
  }
  ListExtensions::SortShuffle(holders, random);
  for (size_t i = 0; i < std::min(holders.size(), static_cast<size_t>(std::max(count, 0))); ++i) {
    const bool hasCompany = i == 0 || definition.randomizeAllSecondaryHolders;
    holders[i]->Randomize(random, *config, hasCompany ? Secondary::Draw : Secondary::Skip);
  }
}

void ZORSagaMapImageHolderConfiguration::Fields(engine::FieldVisitor& fields) {
  constexpr const char* NAMES[] = {"a_Sprites", "b_Sprites", "c_Sprites", "d_Sprites",
                                   "e_Sprites", "f_Sprites", "g_Sprites", "h_Sprites"};
  Definition::Fields(fields);
  fields("emptySpaceMask", emptySpaceMask);
  for (size_t i = 0; i < sprites.size(); ++i) fields(NAMES[i], sprites[i]);
}

void ZORSagaMapImageHolder::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("holderType", holderType);
  fields.Needs("spriteRenderer", spriteRenderer);
  fields("secondaryImageHoldersRequired", secondaryImageHoldersRequired);
  fields("secondaryImageHoldersRandomized", secondaryImageHoldersRandomized);
}

void ZORSagaMapImageHolderGroupLogic::SagaMapImageHolderDefinition::Fields(engine::FieldVisitor& fields) {
  fields.Needs("primaryImageHolders", primaryImageHolders);
  fields("minPrimaryVisible", minPrimaryVisible);
  fields("maxPrimaryVisible", maxPrimaryVisible);
  fields("randomizeAllSecondaryHolders", randomizeAllSecondaryHolders);
}

void ZORSagaMapImageHolderGroupLogic::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("doNotRandomize", doNotRandomize);
  fields("imageHolderDefinitions", imageHolderDefinitions);
  fields.Needs("config", config);
}

}  // namespace ZOR
