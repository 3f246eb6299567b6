#pragma once

#include "ui/framework/audio/ZORMusicManager.h"

namespace ZOR {

// A song, and how loud it is.
struct ZORMusicTrack {
  std::shared_ptr<engine::AudioClip> clip;
  float volume = 1.0f;

  void Fields(engine::FieldVisitor& fields);
};

// The music of Brain Training: a calm loop, and one for players who are doing well.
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
