#pragma once

#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

// The cues of this game beside the shared ones. Their sounds stand in assets/audio/QuarrowAudioHooks.xml.
class QuarrowAudioHooks : public ZORCoreAudioHooks {
 public:
  std::vector<ZORAudioHook> flingCardSounds;    // a card flies to its cell
  ZORAudioHook dropCardSound;                   // a dragged card is dropped into its cell
  std::vector<ZORAudioHook> rowRevealSounds;    // by row, as it turns face up
  std::vector<ZORAudioHook> rowCompleteSounds;  // by the number of rows complete, less one
  std::vector<ZORAudioHook> cardLockSounds;
  ZORAudioHook perfectVictorySound;                       // won without a mini-shuffle
  std::vector<ZORAudioHook> miniShuffleBoardClearSounds;  // the free cards leave
  // The free cards are dealt again: many of them, or fewer.
  ZORAudioHook longMiniShuffleCardDealSound;
  ZORAudioHook mediumMiniShuffleCardDealSound;
  ZORAudioHook shortMiniShuffleCardDealSound;
  ZORAudioHook superShortMiniShuffleCardDealSound;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
