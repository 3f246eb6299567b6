#include "events/braintraining/ZORBrainTrainingEventsMusicProviderSO.h"

#include "engine/assets/DefinitionType.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/Fields.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "foundation/ZORAvailable.h"

namespace ZOR {
namespace {

const ZORMusicTrack* CurrentTrack() {
  const auto manager = Available<ZORBrainTrainingEventsManager>();
  return manager ? manager->GetMusicTrack() : nullptr;
}

}  // namespace

void ZORMusicTrack::Fields(engine::FieldVisitor& fields) {
  fields("clip", clip);
  fields("volume", volume);
}

std::shared_ptr<engine::AudioClip> ZORBrainTrainingEventsMusicProviderSO::GetNextSong() {
  const ZORMusicTrack* track = CurrentTrack();
  return track ? track->clip : nullptr;
}

float ZORBrainTrainingEventsMusicProviderSO::GetNextVolume() {
  const ZORMusicTrack* track = CurrentTrack();
  return track ? track->volume : 0.0f;
}

void ZORBrainTrainingEventsMusicProviderSO::Fields(engine::FieldVisitor& fields) {
  ZORMusicProviderBaseSO::Fields(fields);
  fields("warmingUpMusicTrack", warmingUpMusicTrack);
  fields("doingWellMusicTrack", doingWellMusicTrack);
}

ENGINE_DEFINITION(ZORBrainTrainingEventsMusicProviderSO)

}  // namespace ZOR
