#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "engine/audio/AudioSource.h"
#include "foundation/ArrayExtensions.h"
#include "foundation/ZORPool.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "ui/framework/audio/ZORAudioHook.h"
#include "ui/framework/audio/ZORAudioRequest.h"

namespace ZOR {

class ZORCoreAudioHooks;

// Plays the game's cues, which are sounds for certain occasions, if the player wants to hear sounds. Unloads sounds
// that were not used for a while.
class ZORAudioManager : public ZORSingletonManagerBehaviour<ZORAudioManager> {
 public:
  static constexpr float audioUnloadTimeoutDuration = 5.0f;

  virtual engine::Ref<ZORCoreAudioHooks> coreAudioHooks() const = 0;

  // Whether the player has sounds switched on. False while the loading screen shows.
  static bool isAudioEnabled();

  // The callback runs when the cue has ended. When there is nothing to play, the callback runs at once and the function
  // returns null.
  std::shared_ptr<ZORAudioRequest> PlayAudioHook(const ZORAudioHook& argHook,
                                                 engine::Callback<> argOnComplete = nullptr, float argDelay = 0.0f,
                                                 int32_t argTimesToPlay = 1, float argPitch = 1.0f);
  // Plays one cue of the list. Each cue comes once, in random order, before any cue comes again.
  std::shared_ptr<ZORAudioRequest> PlayNextRandomAudioHook(
      const std::vector<ZORAudioHook>& argHooks,
      ArrayExtensions::OnRestart argOnRestart = ArrayExtensions::OnRestart::Reshuffle,
      engine::Callback<> argOnComplete = nullptr, float argDelay = 0.0f, int32_t argTimesToPlay = 1);

  // Plays a random cue of the list, never the same cue twice in a row.
  static void PlayRandom(const std::vector<ZORAudioHook>& argHooks);
  // Returns one of several cues whose pitch rises from the first to the last. An index beyond the list gives the last
  // cue, an empty list gives a silent cue.
  static const ZORAudioHook& GetRising(const std::vector<ZORAudioHook>& argHooks, int32_t argIndex);

  void PreloadAudioHook(const ZORAudioHook& argHook, bool argLoadEvenIfAudioIsOff = false);
  void UnloadAudioHook(const ZORAudioHook& argHook);

  virtual void StopRequest(std::shared_ptr<ZORAudioRequest> argRequestToStop, bool argCallComplete = true);
  void StopRequestsForAudioHook(const ZORAudioHook& argHook, bool argCallComplete = true);
  void StopAllAudio(bool argCallComplete = true);
  // Fades out all sounds. Used when the player skips what the sounds belong to.
  void Hush();

  void DoUpdate(ZORTimeVals argTimeVals) override;

 protected:
  void OnWake() override;

 private:
  void DoPlayRequest(ZORAudioRequest& request);
  void UpdateRequest(const std::shared_ptr<ZORAudioRequest>& request, float delta);
  void OnRequestCompleted(ZORAudioRequest& request, bool callComplete);
  bool IsPlaying(const std::shared_ptr<engine::AudioClip>& clip) const;
  float NextVariation();

  ZORPool<engine::Ref<engine::AudioSource>> audioSourcePool;
  std::vector<std::shared_ptr<ZORAudioRequest>> activeRequests;  // ended requests are removed at the next update
  // Sounds that are no longer played, with the seconds since their last end. They are unloaded after a while.
  std::vector<std::pair<std::shared_ptr<engine::AudioClip>, float>> pendingTimeouts;
  float variation = 0.0f;  // from 0 to 1, sets the pitch of the next varied sound
};

}  // namespace ZOR
