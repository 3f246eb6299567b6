#include "ui/framework/audio/ZORMusicManager.h"

#include <algorithm>
#include <utility>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimers.h"
#include "tween/ZORAudioSourceVolumeTweener.h"

namespace ZOR {

ENGINE_COMPONENT(ZORMusicManager)

namespace {

using Tween = std::shared_ptr<ZORAudioSourceVolumeTweener>;

constexpr float kTimeToPrepareNextSong = 0.25f;
constexpr float kTimeToSwitch = 0.05f;

// Starts a fade and stores its tween in the given variable. The timing's callback, or whoever ends the fade early, has
// to clear the variable.
void StartFade(Tween& tween, const engine::Ref<engine::AudioSource>& source, float from, float to,
               ZORTweenTiming timing) {
  tween = ZORAudioSourceVolumeTweener::GetPooledTween(from, to, source, timing);
  tween->Start();
}

void Finish(Tween& tween) {
  if (const Tween running = std::exchange(tween, nullptr)) running->Remove();
}

}  // namespace

void ZORMusicManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  if (!musicSourceA) musicSourceA = object()->AddComponent<engine::AudioSource>();
  if (!musicSourceB) musicSourceB = object()->AddComponent<engine::AudioSource>();
  activeMusicSource = musicSourceA;
  if (!musicProvider) ZORLogger::LogError("ZORMusicManager: No music provider set. You must set a music provider!");
}

bool ZORMusicManager::isPlaying() const {
  return _currentState == MusicState::FadingIn || _currentState == MusicState::Playing ||
         _currentState == MusicState::Previewing;
}

void ZORMusicManager::musicVolume(float volume) {
  _musicVolume = volume;
  activeMusicSource->volume(TargetVolume());
}

void ZORMusicManager::TakeSong(const std::shared_ptr<engine::AudioClip>& song) {
  currentSong = song;
  currentSongVolume = musicProvider->GetNextVolume();
  // The source may still hold the song of another screen, fading out or paused. Nobody else would unload that song.
  const std::shared_ptr<engine::AudioClip> last = activeMusicSource->clip();
  activeMusicSource->clip(song);
  if (last && last != song) last->UnloadData();
}

void ZORMusicManager::HandleNextSongSetup() {
  const auto song = musicProvider ? musicProvider->GetNextSong() : nullptr;
  if (!song) return;
  TakeSong(song);
  activeMusicSource->volume(TargetVolume());
}

// --- In and out ---

void ZORMusicManager::PlayMusic(Fade fadeIn, From from) {
  if (!activeMusicSource || !activeMusicSource->clip() || _currentState == MusicState::Playing) return;
  activeMusicSource->clip()->LoadData();
  if (from == From::Beginning) activeMusicSource->time(0.0f);
  if (_currentState == MusicState::Paused) activeMusicSource->Resume();
  if (!activeMusicSource->isPlaying()) activeMusicSource->Play();
  StopPreviewTimer();

  const float volume = TakeVolume(fadeTweener, 0.0f);
  if (fadeIn == Fade::None) {
    activeMusicSource->volume(TargetVolume());
    _currentState = MusicState::Playing;
    return;
  }
  _currentState = MusicState::FadingIn;
  StartFade(fadeTweener, activeMusicSource, volume, TargetVolume(),
            {.duration = fadeTime, .onComplete = {this, &ZORMusicManager::OnFadedIn}});
}

void ZORMusicManager::OnFadedIn() {
  fadeTweener = nullptr;
  _currentState = MusicState::Playing;
}

void ZORMusicManager::StopMusic(Fade fadeOut) {
  const bool isSilentSoon = _currentState == MusicState::FadingOut && fadeOut == Fade::None;
  if (_currentState != MusicState::Paused && !isSilentSoon) return FadeOutTo(MusicState::Stopped, fadeOut);
  Finish(fadeTweener);
  PauseOrStop(MusicState::Stopped);
}

void ZORMusicManager::FadeOutTo(MusicState goal, Fade fadeOut) {
  if (_currentState == MusicState::Stopped || _currentState == MusicState::Paused) return;
  StopPreviewTimer();
  float volume = TargetVolume();
  if (crossFadeInTweener) {
    volume = TakeVolume(crossFadeInTweener, volume);
    if (fadeOut == Fade::None) {
      Finish(crossFadeOutTweener);
    } else if (crossFadeOutTweener) {
      // Reads the volume from the source, because a fade that hasn't begun yet has no volume.
      const float oldVolume = OtherSource()->volume();
      TakeVolume(crossFadeOutTweener, 0.0f);
      StartFade(crossFadeOutTweener, OtherSource(), oldVolume, 0.0f,
                {.duration = fadeTime, .onComplete = {this, [this] { crossFadeOutTweener = nullptr; }}});
    }
  }
  if (_currentState == MusicState::FadingOut) {
    if (goal == MusicState::Stopped) fadingTo = goal;  // a stop replaces a pause that is under way
    if (fadeOut == Fade::None) Finish(fadeTweener);
    return;
  }
  volume = TakeVolume(fadeTweener, volume);
  if (fadeOut == Fade::None) return PauseOrStop(goal);
  _currentState = MusicState::FadingOut;
  fadingTo = goal;
  StartFade(fadeTweener, activeMusicSource, volume, 0.0f,
            {.duration = fadeTime, .onComplete = {this, [this] { PauseOrStop(fadingTo); }}});
}

void ZORMusicManager::PauseOrStop(MusicState goal) {
  fadeTweener = nullptr;
  _currentState = goal;
  if (goal == MusicState::Paused) return activeMusicSource->Pause();
  for (const Source& source : {musicSourceA, musicSourceB}) {
    source->Stop();
    if (source->clip()) source->clip()->UnloadData();  // two minutes of music take eleven megabytes
  }
  if (musicProvider) musicProvider->UnloadAllMusicClips();
}

float ZORMusicManager::TakeVolume(Tween& tween, float otherwise) {
  const Tween running = std::exchange(tween, nullptr);
  if (!running) return otherwise;
  running->Remove(/*argTweenValueToEnd=*/false, /*argCallOnComplete=*/false);
  return running->value();
}

// --- Preview ---

void ZORMusicManager::PreviewMusic(int32_t secondsToPreview) {
  if (isPlaying()) {
    ZORLogger::LogError("Cannot preview music unless music has been stopped or paused");
    return;
  }
  if (!currentSong) return;
  const MusicState goal = _currentState == MusicState::Stopped ? MusicState::Stopped : MusicState::Paused;
  if (goal == MusicState::Stopped) {
    currentSong->LoadData();
    activeMusicSource->clip(currentSong);
    activeMusicSource->Play();
  } else {
    activeMusicSource->Resume();
  }
  _currentState = MusicState::Previewing;
  StartFade(fadeTweener, activeMusicSource, TakeVolume(fadeTweener, 0.0f), TargetVolume(),
            {.duration = previewFadeTime});
  StopPreviewTimer();
  previewFadeoutTimer =
      engine::Make<ZORCountdownTimer>(previewFadeTime + static_cast<float>(secondsToPreview),
                                      OnTimerCompleteCallback(this, [this, goal] { EndPreview(goal); }));
  previewFadeoutTimer->Start();
}

void ZORMusicManager::EndPreview(MusicState goal) {
  previewFadeoutTimer = nullptr;
  StartFade(fadeTweener, activeMusicSource, activeMusicSource->volume(), 0.0f,
            {.duration = previewFadeTime, .onComplete = {this, [this, goal] { PauseOrStop(goal); }}});
}

void ZORMusicManager::StopPreviewTimer() {
  if (const auto timer = std::exchange(previewFadeoutTimer, nullptr)) timer->Stop();
}

// --- From song to song ---

void ZORMusicManager::DoUpdate(ZORTimeVals) {
  if (_currentState != MusicState::Playing || musicSourceTransitionScheduled) return;
  // When the same song comes next, the mixer repeats the song, so there is no gap.
  const bool isNextToo = loop && crossFadeTime <= 0.0f && musicProvider && musicProvider->GetNextSong() == currentSong;
  activeMusicSource->loop(isNextToo);
  if (isNextToo) return;
  const auto& clip = activeMusicSource->clip();
  const float remainingTime =
      clip ? static_cast<float>(clip->samples() - activeMusicSource->samplePosition()) / clip->frequency() : 0.0f;
  if (remainingTime < crossFadeTime + kTimeToPrepareNextSong || !activeMusicSource->isPlaying()) {
    StartNextSong(activeMusicSource->isPlaying() ? remainingTime : 0.0f);
  }
}

void ZORMusicManager::StartNextSong(float remainingTime) {
  musicSourceTransitionScheduled = true;
  const auto song = musicProvider ? musicProvider->GetNextSong() : nullptr;
  const bool isLast = !song || (!loop && musicProvider->NoSongsLeftBeforeLooping());
  engine::Make<ZORCountdownTimer>(remainingTime + kTimeToSwitch,
                                  OnTimerCompleteCallback(this, [this, isLast] { OnSongEnded(isLast); }))
      ->Start();
  if (isLast) return;

  const Source oldSource = activeMusicSource;
  activeMusicSource = OtherSource();
  TakeSong(song);
  song->LoadData();
  activeMusicSource->samplePosition(0);
  const float delay = std::max(0.0f, remainingTime - crossFadeTime);
  activeMusicSource->volume(crossFadeTime > 0.0f ? 0.0f : TargetVolume());
  if (crossFadeTime > 0.0f) {
    Finish(crossFadeOutTweener);
    StartFade(
        crossFadeOutTweener, oldSource, oldSource->volume(), 0.0f,
        {.duration = crossFadeTime, .delay = delay, .onComplete = {this, [this] { crossFadeOutTweener = nullptr; }}});
    Finish(crossFadeInTweener);
    StartFade(
        crossFadeInTweener, activeMusicSource, 0.0f, TargetVolume(),
        {.duration = crossFadeTime, .delay = delay, .onComplete = {this, [this] { crossFadeInTweener = nullptr; }}});
  }
  activeMusicSource->PlayAt(engine::Audio::clock() + delay);
}

void ZORMusicManager::OnSongEnded(bool wasLast) {
  musicSourceTransitionScheduled = false;
  if (const auto& last = OtherSource()->clip(); last && last != currentSong) last->UnloadData();
  if (!wasLast || _currentState != MusicState::Playing) return;
  _currentState = MusicState::Stopped;
  currentSong->UnloadData();
  HandleNextSongSetup();  // prepares the song for the next call of PlayMusic
}

void ZORMusicManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("musicProvider", musicProvider);
  fields("fadeTime", fadeTime);
  fields("previewFadeTime", previewFadeTime);
  fields("crossFadeTime", crossFadeTime);
  fields("musicSourceA", musicSourceA);
  fields("musicSourceB", musicSourceB);
  fields("loop", loop);
  fields("musicVolume", _musicVolume);
}

}  // namespace ZOR
