#pragma once

#include "ui/framework/audio/ZORMusicManager.h"

namespace ZOR {

// Plays the tune of the open map again and again.
class ZORSagaMapMusic final : public ZORMusicProviderBaseSO {
 public:
  std::shared_ptr<engine::AudioClip> clip;
  float volume = 0.0f;

  std::shared_ptr<engine::AudioClip> GetNextSong() override { return clip; }
  float GetNextVolume() override { return volume; }
  bool NoSongsLeftBeforeLooping() override { return false; }
  void UnloadAllMusicClips() override { clip = nullptr; }
};

}  // namespace ZOR
