#pragma once

#include "ui/framework/audio/ZORMusicManager.h"

namespace ZOR {

// A piece of music, and how loud it plays.
struct ZORMusicTrack {
  std::shared_ptr<engine::AudioClip> clip;
  float volume = 1.0f;

  void Fields(engine::FieldVisitor& fields);
};

// The music of Brain Training: a calm loop, and a livelier one for players who have points.
class ZORBrainTrainingEventsMusicProviderSO final : public ZORMusicProviderBaseSO {
 public:
  ZORMusicTrack warmingUpMusicTrack;
  ZORMusicTrack doingWellMusicTrack;

  std::shared_ptr<engine::AudioClip> GetNextSong() override;
  float GetNextVolume() override;
  bool NoSongsLeftBeforeLooping() override { return false; }
  void UnloadAllMusicClips() override {}

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
