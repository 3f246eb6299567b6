#include "events/royalgarden/ZORRoyalGardenAudioHooks.h"

#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

void ZORRoyalGardenAudioHooks::Play(Cue cue) {
  (ZORCoreAudioHooks::instance()->royalGardenAudioHooks.*cue).Play();
}

void ZORRoyalGardenAudioHooks::PlayRandom(Cues cues) {
  ZORAudioManager::PlayRandom(ZORCoreAudioHooks::instance()->royalGardenAudioHooks.*cues);
}

void ZORRoyalGardenAudioHooks::PlayWateringCanEarnedHit(int32_t hitCount) {
  const ZORRoyalGardenAudioHooks& hooks = ZORCoreAudioHooks::instance()->royalGardenAudioHooks;
  ZORAudioManager::GetRising(hooks.royalGardenWateringCansEarnedHit, hitCount).Play();
}

void ZORRoyalGardenAudioHooks::Fields(engine::FieldVisitor& fields) {
  fields("royalGardenScreenAppear", royalGardenScreenAppear);
  fields("royalGardenScreenDisappear", royalGardenScreenDisappear);
  fields("royalGardenChestTooltipAppear", royalGardenChestTooltipAppear);
  fields("royalGardenGardenSlideAway", royalGardenGardenSlideAway);
  fields("royalGardenNewChestHighlighted", royalGardenNewChestHighlighted);
  fields("royalGardenInfoPressed", royalGardenInfoPressed);
  fields("royalGardenInfoScreenShown", royalGardenInfoScreenShown);
  fields("royalGardenInfoScreenClosed", royalGardenInfoScreenClosed);
  fields("royalGardenNewEventPromptShown", royalGardenNewEventPromptShown);
  fields("royalGardenPlayfieldButtonToast", royalGardenPlayfieldButtonToast);
  fields("royalGardenEventCompletePopupAppear", royalGardenEventCompletePopupAppear);
  fields("royalGardenGrassGrow", royalGardenGrassGrow);
  fields("royalGardenFlowerGrow", royalGardenFlowerGrow);
  fields("royalGardenFlowerShapeComplete", royalGardenFlowerShapeComplete);
  fields("royalGardenGardenTierComplete", royalGardenGardenTierComplete);
  fields("royalGardenWateringCanDunk", royalGardenWateringCanDunk);
  fields("royalGardenWateringCansEarnedSequenceStart", royalGardenWateringCansEarnedSequenceStart);
  fields("royalGardenWateringCansEarnedAppear", royalGardenWateringCansEarnedAppear);
  fields("royalGardenWateringCansEarnedHit", royalGardenWateringCansEarnedHit);
  fields("royalGardenCompleteButtonAppears", royalGardenCompleteButtonAppears);
  fields("royalGardenSparklesAppear", royalGardenSparklesAppear);
  fields("royalGardenSparklesLand", royalGardenSparklesLand);
}

}  // namespace ZOR
