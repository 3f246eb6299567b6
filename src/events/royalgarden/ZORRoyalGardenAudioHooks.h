#pragma once

#include <cstdint>
#include <vector>

#include "ui/framework/audio/ZORAudioHook.h"

namespace ZOR {

// The cues of the garden, a part of the shared ones.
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
  std::vector<ZORAudioHook> royalGardenWateringCansEarnedHit;  // they rise; later cans repeat the last one
  ZORAudioHook royalGardenCompleteButtonAppears;
  ZORAudioHook royalGardenSparklesAppear;
  ZORAudioHook royalGardenSparklesLand;

  // Plays one, if there are any: ZORRoyalGardenAudioHooks::Play(&ZORRoyalGardenAudioHooks::royalGardenSparklesLand).
  static void Play(Cue cue);
  // One of several, by chance.
  static void PlayRandom(Cues cues);
  // Of the next can that lands, when so many have before.
  static void PlayWateringCanEarnedHit(int32_t hitCount);

  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR
