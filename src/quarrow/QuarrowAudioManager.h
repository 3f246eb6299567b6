#pragma once

#include <cstdint>

#include "ui/framework/audio/ZORAudioManager.h"

namespace ZOR {

class QuarrowAudioHooks;

// Finds the cue for what happens on the table. All others are played straight from the hooks.
class QuarrowAudioManager : public ZORAudioManager {
 public:
  static engine::Ref<QuarrowAudioManager> gameInstance();

  engine::Ref<QuarrowAudioHooks> audioHooks() const { return _audioHooks; }
  engine::Ref<ZORCoreAudioHooks> coreAudioHooks() const override;

  void PlayCardFlingSound();
  void PlayRowRevealSound(int32_t row);
  void PlayRowCompleteSound(int32_t index);  // the number of complete rows, less one
  void PlayCardLockSound();
  void PlayMiniShuffleBoardClearSound();
  void PlayMiniShuffleCardDealSound(int32_t numCards);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  engine::Ref<QuarrowAudioHooks> _audioHooks;
};

}  // namespace ZOR
