#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "winning/ZORWinningAnimationObject.h"

namespace ZOR {

// A group of winning animations in the player's collection. Players complete one pack after another.
struct ZORWinningAnimationPack {
  std::string packName;
  std::vector<engine::Ref<ZORWinningAnimationObject>> winningAnimations;

  void Fields(engine::FieldVisitor& fields);
};

// All winning animations of the game.
class ZORWinningAnimationsList final : public engine::Definition {
 public:
  std::vector<engine::Ref<ZORWinningAnimationObject>> winningAnimationObjects;
  std::vector<ZORWinningAnimationPack> winningAnimationPacks;  // in the order in which players collect them

  // Returns the animations that work on a table with or without foundations.
  std::vector<engine::Ref<ZORWinningAnimationObject>> GetWinningAnimationSupportedByGame(bool hasFoundations) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
