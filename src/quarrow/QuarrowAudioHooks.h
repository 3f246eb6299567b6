#pragma once

#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

// The sound cues that only this game has. assets/audio/QuarrowAudioHooks.xml assigns sounds to these cues.
class QuarrowAudioHooks : public ZORCoreAudioHooks {
 public:
  std::vector<ZORAudioHook> flingCardSounds;    // a card flies to its cell
  ZORAudioHook dropCardSound;                   // a dragged card is dropped into its cell
  std::vector<ZORAudioHook> rowRevealSounds;    // one for each row, when its cards turn face up
  std::vector<ZORAudioHook> rowCompleteSounds;  // index 0 is for the first complete row
  std::vector<ZORAudioHook> cardLockSounds;
  ZORAudioHook perfectVictorySound;                       // won without a mini-shuffle
  std::vector<ZORAudioHook> miniShuffleBoardClearSounds;  // the free cards leave the board
  // The free cards return to the board. The number of these cards decides which sound is played.
  ZORAudioHook longMiniShuffleCardDealSound;
  ZORAudioHook mediumMiniShuffleCardDealSound;
  ZORAudioHook shortMiniShuffleCardDealSound;
  ZORAudioHook superShortMiniShuffleCardDealSound;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
