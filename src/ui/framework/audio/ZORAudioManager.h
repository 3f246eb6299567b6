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

// Plays the cues of the game. It decides whether anything is heard at all, and lets go of sounds that were not used for
// a while.
class ZORAudioManager : public ZORSingletonManagerBehaviour<ZORAudioManager> {
 public:
  static constexpr float audioUnloadTimeoutDuration = 5.0f;

  virtual engine::Ref<ZORCoreAudioHooks> coreAudioHooks() const = 0;

  // The player's setting; never while the loading screen shows.
  static bool isAudioEnabled();

  // The callback runs when the cue has ended, or at once when there is nothing to play: then the answer is missing too.
  std::shared_ptr<ZORAudioRequest> PlayAudioHook(const ZORAudioHook& argHook,
                                                 engine::Callback<> argOnComplete = nullptr, float argDelay = 0.0f,
                                                 int32_t argTimesToPlay = 1, float argPitch = 1.0f);
  // Each of the list once, in random order, before any comes again.
  std::shared_ptr<ZORAudioRequest> PlayNextRandomAudioHook(
      const std::vector<ZORAudioHook>& argHooks,
      ArrayExtensions::OnRestart argOnRestart = ArrayExtensions::OnRestart::Reshuffle,
      engine::Callback<> argOnComplete = nullptr, float argDelay = 0.0f, int32_t argTimesToPlay = 1);

  // Any of the list, never the same one twice in a row; nothing for an empty one.
  static void PlayRandom(const std::vector<ZORAudioHook>& argHooks);
  // From cues that rise from one to the next: the one at an index, or the last one for higher ones. Silent without any.
  static const ZORAudioHook& GetRising(const std::vector<ZORAudioHook>& argHooks, int32_t argIndex);

  void PreloadAudioHook(const ZORAudioHook& argHook, bool argLoadEvenIfAudioIsOff = false);
  void UnloadAudioHook(const ZORAudioHook& argHook);

  virtual void StopRequest(std::shared_ptr<ZORAudioRequest> argRequestToStop, bool argCallComplete = true);
  void StopRequestsForAudioHook(const ZORAudioHook& argHook, bool argCallComplete = true);
  void StopAllAudio(bool argCallComplete = true);
  // Lets all sounds die away, after the player has tapped away what they belong to.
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
  std::vector<std::shared_ptr<ZORAudioRequest>> activeRequests;  // ended ones leave at the next update
  // Sounds that nobody plays any more, with the seconds since then.
  std::vector<std::pair<std::shared_ptr<engine::AudioClip>, float>> pendingTimeouts;
  float variation = 0.0f;  // from 0 to 1
};

}  // namespace ZOR
