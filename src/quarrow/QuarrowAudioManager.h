#pragma once

#include <cstdint>

#include "ui/framework/audio/ZORAudioManager.h"

namespace ZOR {

class QuarrowAudioHooks;

// Chooses the sounds for events on the table. Other code plays its sounds directly through the audio hooks.
class QuarrowAudioManager : public ZORAudioManager {
 public:
  static engine::Ref<QuarrowAudioManager> gameInstance();

  engine::Ref<QuarrowAudioHooks> audioHooks() const { return _audioHooks; }
  engine::Ref<ZORCoreAudioHooks> coreAudioHooks() const override;

  void PlayCardFlingSound();
  void PlayRowRevealSound(int32_t row);
  void PlayRowCompleteSound(int32_t index);  // 0 for the first complete row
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
