#include "ui/framework/audio/ZORAudioManager.h"

#include <cmath>

#include "app/ZORGameManagerBase.h"
#include "app/ZORLoadingScreenController.h"
#include "app/ZORUserSettings.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"

namespace ZOR {

namespace {

void CleanSource(const engine::Ref<engine::AudioSource>& source) {
  source->Stop();
  source->clip(nullptr);
  source->volume(1.0f);
  source->pitch(1.0f);
  source->loop(false);
}

}  // namespace

void ZORAudioManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  using Source = engine::Ref<engine::AudioSource>;
  audioSourcePool.Init({this, [this] { return object()->AddComponent<engine::AudioSource>(); }},
                       {this, [](const Source& source) { source->Destroy(); }}, {this, &CleanSource},
                       {this, &CleanSource});
}

bool ZORAudioManager::isAudioEnabled() {
  const engine::Ref<ZORGameManagerBase> app = ZORGameManagerBase::instance();
  return app->baseSettings().isAudioEnabled && !ZORLoadingScreenController::isLoadingScreenVisible();
}

std::shared_ptr<ZORAudioRequest> ZORAudioManager::PlayAudioHook(const ZORAudioHook& argHook,
                                                                engine::Callback<> argOnComplete, float argDelay,
                                                                int32_t argTimesToPlay, float argPitch) {
  const std::shared_ptr<engine::AudioClip> clip = argHook.clip();
  if (!clip || !isAudioEnabled()) {
    argOnComplete();
    return nullptr;
  }
  std::erase_if(pendingTimeouts, [&clip](const auto& unused) { return unused.first == clip; });

  auto request = engine::Make<ZORAudioRequest>();
  request->requestedHook = &argHook;
  request->clip = clip;
  request->usedAudioSource = audioSourcePool.Fetch();
  request->timesToPlay = argTimesToPlay;
  request->onAudioHookPlayed = std::move(argOnComplete);
  request->remainingDelay = argDelay;
  request->pitch = argHook.isVaried() ? argPitch * NextVariation() : argPitch;
  request->keepInMemory = argHook.keepInMemory();
  activeRequests.push_back(request);
  if (argDelay <= 0.0f) DoPlayRequest(*request);
  return request;
}

// Returns a slightly different pitch for each sound. Steps of the golden ratio keep each pitch clearly apart from the
// last few ones.
float ZORAudioManager::NextVariation() {
  constexpr float kStep = 0.618f, kLowest = 0.94f, kRange = 0.12f;
  variation = std::fmod(variation + kStep, 1.0f);
  return kLowest + kRange * variation;
}

std::shared_ptr<ZORAudioRequest> ZORAudioManager::PlayNextRandomAudioHook(const std::vector<ZORAudioHook>& argHooks,
                                                                          ArrayExtensions::OnRestart argOnRestart,
                                                                          engine::Callback<> argOnComplete,
                                                                          float argDelay, int32_t argTimesToPlay) {
  if (argHooks.empty()) {
    argOnComplete();
    return nullptr;
  }
  const size_t index =
      argHooks.size() == 1 ? 0 : ArrayExtensions::NextRandomIndex(&argHooks, argHooks.size(), argOnRestart, false);
  return PlayAudioHook(argHooks[index], std::move(argOnComplete), argDelay, argTimesToPlay);
}

void ZORAudioManager::PlayRandom(const std::vector<ZORAudioHook>& argHooks) {
  instance()->PlayNextRandomAudioHook(argHooks);
}

const ZORAudioHook& ZORAudioManager::GetRising(const std::vector<ZORAudioHook>& argHooks, int32_t argIndex) {
  static const ZORAudioHook SILENCE;
  if (argHooks.empty()) return SILENCE;
  return argHooks[std::min<size_t>(std::max(argIndex, 0), argHooks.size() - 1)];
}

void ZORAudioManager::PreloadAudioHook(const ZORAudioHook& argHook, bool argLoadEvenIfAudioIsOff) {
  if (argHook.clip() && (argLoadEvenIfAudioIsOff || isAudioEnabled())) argHook.clip()->LoadData();
}

void ZORAudioManager::UnloadAudioHook(const ZORAudioHook& argHook) {
  if (argHook.clip()) argHook.clip()->UnloadData();
}

void ZORAudioManager::DoPlayRequest(ZORAudioRequest& request) {
  request.clip->LoadData();
  engine::AudioSource& source = *request.usedAudioSource;
  source.clip(request.clip);
  source.loop(request.timesToPlay > 1 || request.timesToPlay == ZORAudioRequest::INFINITE_LOOP);
  if (request.timesToPlay > 1) {
    request.timeRemainingUntilLoopClear = request.clip->length() * (static_cast<float>(request.timesToPlay) - 0.5f);
  }
  source.pitch(request.pitch);
  source.Play();
}

void ZORAudioManager::DoUpdate(ZORTimeVals argTimeVals) {
  const float delta = argTimeVals.deltaRealTime();
  std::erase_if(pendingTimeouts, [delta](auto& unused) {
    unused.second += delta;
    if (unused.second <= audioUnloadTimeoutDuration) return false;
    unused.first->UnloadData();
    return true;
  });

  std::erase_if(activeRequests, [](const auto& request) { return !request->requestedHook; });
  // Callbacks may add further sounds to the list. Those are updated from the next frame on.
  for (size_t i = 0, count = activeRequests.size(); i < count; ++i) {
    const std::shared_ptr<ZORAudioRequest> request = activeRequests[i];
    if (!engine::Guard("Playing a sound", [&] { UpdateRequest(request, delta); })) OnRequestCompleted(*request, false);
  }
}

void ZORAudioManager::UpdateRequest(const std::shared_ptr<ZORAudioRequest>& request, float delta) {
  if (!request->requestedHook) return;
  if (request->remainingDelay > 0.0f) {
    request->remainingDelay -= delta;
    if (request->remainingDelay > 0.0f) return;
    DoPlayRequest(*request);
  }
  if (request->isDyingAway) {
    constexpr float kSeconds = 0.3f;
    const float volume = request->usedAudioSource->volume() - delta / kSeconds;
    request->usedAudioSource->volume(volume);
    if (volume <= 0.0f) return OnRequestCompleted(*request, true);
  }
  if (request->timesToPlay > 1) {
    request->timeRemainingUntilLoopClear -= delta;
    if (request->timeRemainingUntilLoopClear > 0.0f) return;
    request->usedAudioSource->loop(false);
    request->timesToPlay = 0;
  } else if (!request->usedAudioSource->isPlaying()) {
    OnRequestCompleted(*request, true);
  }
}

// The callback runs last, since it may start or stop sounds itself.
void ZORAudioManager::OnRequestCompleted(ZORAudioRequest& request, bool callComplete) {
  if (!request.requestedHook) return;
  request.requestedHook = nullptr;
  if (request.usedAudioSource) audioSourcePool.Return(request.usedAudioSource);
  request.usedAudioSource = nullptr;
  if (!request.keepInMemory && !IsPlaying(request.clip)) pendingTimeouts.emplace_back(request.clip, 0.0f);
  const engine::Callback<> onComplete = std::exchange(request.onAudioHookPlayed, nullptr);
  if (callComplete) onComplete();
}

bool ZORAudioManager::IsPlaying(const std::shared_ptr<engine::AudioClip>& clip) const {
  return std::any_of(activeRequests.begin(), activeRequests.end(),
                     [&clip](const auto& request) { return request->requestedHook && request->clip == clip; });
}

void ZORAudioManager::StopRequest(std::shared_ptr<ZORAudioRequest> argRequestToStop, bool argCallComplete) {
  if (argRequestToStop) OnRequestCompleted(*argRequestToStop, argCallComplete);
}

void ZORAudioManager::StopRequestsForAudioHook(const ZORAudioHook& argHook, bool argCallComplete) {
  for (size_t i = 0, count = activeRequests.size(); i < count; ++i) {
    if (activeRequests[i]->requestedHook == &argHook) OnRequestCompleted(*activeRequests[i], argCallComplete);
  }
}

void ZORAudioManager::Hush() {
  for (const auto& request : activeRequests) request->isDyingAway |= request->remainingDelay <= 0.0f;
}

void ZORAudioManager::StopAllAudio(bool argCallComplete) {
  for (size_t i = 0, count = activeRequests.size(); i < count; ++i) {
    OnRequestCompleted(*activeRequests[i], argCallComplete);
  }
}

}  // namespace ZOR
