#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"
#include "ui/framework/audio/ZORAudioHook.h"

namespace ZOR {

class ZORMiniGameMemoryReferences;
class ZORMiniGameMemoryUIController;

// The looks, times and sounds of the memory game.
class ZORMiniGameMemoryData final : public engine::Definition {
 public:
  engine::Ref<ZORMiniGameMemoryUIController> screen;
  engine::Ref<ZORMiniGameMemoryReferences> mainPrefab;  // the cards and their camera

  float incorrectMatchFlipOverDelay = 1.0f;  // how long two different cards stay face up
  float cardSoundDelay = 0.2f;               // time between the sound of turning and the card's own sound

  ZORAudioHook dealMemoryCards;
  std::vector<ZORAudioHook> cardFlipUpSounds;  // one of them plays, by chance
  std::vector<ZORAudioHook> cardFlipOverSounds;
  std::vector<ZORAudioHook> cardSoundsWithNoMatch;  // one for each rank, from the Ace to the King
  std::vector<ZORAudioHook> cardSoundsWithMatch;
  std::vector<ZORAudioHook> celebrationPoints;  // one for each pair, from the first to the last
  ZORAudioHook endingCelebration;
  ZORAudioHook backButton;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
