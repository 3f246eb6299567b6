#include "winning/ZORWinningAnimationsList.h"

#include "engine/assets/DefinitionType.h"

namespace ZOR {

ENGINE_DEFINITION(ZORWinningAnimationsList)

void ZORWinningAnimationPack::Fields(engine::FieldVisitor& fields) {
  fields("packName", packName);
  fields("winningAnimations", winningAnimations);
}

std::vector<engine::Ref<ZORWinningAnimationObject>> ZORWinningAnimationsList::GetWinningAnimationSupportedByGame(
    bool hasFoundations) const {
  auto supported = winningAnimationObjects;
  if (!hasFoundations) {
    std::erase_if(supported, [](const auto& animation) { return animation->requiresFoundationStack; });
  }
  return supported;
}

void ZORWinningAnimationsList::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("winningAnimationObjects", winningAnimationObjects);
  fields("winningAnimationPacks", winningAnimationPacks);
}

}  // namespace ZOR
