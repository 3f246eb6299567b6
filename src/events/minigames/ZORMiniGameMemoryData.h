#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"
#include "ui/framework/audio/ZORAudioHook.h"

namespace ZOR {

class ZORMiniGameMemoryReferences;
class ZORMiniGameMemoryUIController;

// What the memory game looks and sounds like.
class ZORMiniGameMemoryData final : public engine::Definition {
 public:
  engine::Ref<ZORMiniGameMemoryUIController> screen;
  engine::Ref<ZORMiniGameMemoryReferences> mainPrefab;  // the cards' own part of the world

  float incorrectMatchFlipOverDelay = 1.0f;  // how long two cards that differ can be looked at
  float cardSoundDelay = 0.2f;               // after the sound of turning

  ZORAudioHook dealMemoryCards;
  std::vector<ZORAudioHook> cardFlipUpSounds;  // any of them
  std::vector<ZORAudioHook> cardFlipOverSounds;
  std::vector<ZORAudioHook> cardSoundsWithNoMatch;  // from the Ace to the King
  std::vector<ZORAudioHook> cardSoundsWithMatch;
  std::vector<ZORAudioHook> celebrationPoints;  // from the first pair to the last
  ZORAudioHook endingCelebration;
  ZORAudioHook backButton;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
