#pragma once

#include <cstdint>
#include <vector>

#include "ui/framework/audio/ZORAudioHook.h"

namespace ZOR {

// All sounds of the garden event.
struct ZORRoyalGardenAudioHooks {
  using Cue = ZORAudioHook ZORRoyalGardenAudioHooks::*;
  using Cues = std::vector<ZORAudioHook> ZORRoyalGardenAudioHooks::*;

  ZORAudioHook royalGardenScreenAppear;
  ZORAudioHook royalGardenScreenDisappear;
  ZORAudioHook royalGardenChestTooltipAppear;
  ZORAudioHook royalGardenGardenSlideAway;
  ZORAudioHook royalGardenNewChestHighlighted;
  ZORAudioHook royalGardenInfoPressed;
  ZORAudioHook royalGardenInfoScreenShown;
  ZORAudioHook royalGardenInfoScreenClosed;
  ZORAudioHook royalGardenNewEventPromptShown;
  ZORAudioHook royalGardenPlayfieldButtonToast;
  ZORAudioHook royalGardenEventCompletePopupAppear;
  std::vector<ZORAudioHook> royalGardenGrassGrow;
  std::vector<ZORAudioHook> royalGardenFlowerGrow;
  ZORAudioHook royalGardenFlowerShapeComplete;
  ZORAudioHook royalGardenGardenTierComplete;
  ZORAudioHook royalGardenWateringCanDunk;
  ZORAudioHook royalGardenWateringCansEarnedSequenceStart;
  ZORAudioHook royalGardenWateringCansEarnedAppear;
  // Rising notes, one for each can that lands. Later cans repeat the last note.
  std::vector<ZORAudioHook> royalGardenWateringCansEarnedHit;
  ZORAudioHook royalGardenCompleteButtonAppears;
  ZORAudioHook royalGardenSparklesAppear;
  ZORAudioHook royalGardenSparklesLand;

  // Example: ZORRoyalGardenAudioHooks::Play(&ZORRoyalGardenAudioHooks::royalGardenSparklesLand).
  static void Play(Cue cue);
  // Plays one of several sounds by chance.
  static void PlayRandom(Cues cues);
  // Plays the sound of a can that lands. hitCount is the number of cans that have landed before.
  static void PlayWateringCanEarnedHit(int32_t hitCount);

  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR
