#pragma once

#include <cstdint>
#include <memory>

#include "engine/assets/Asset.h"
#include "foundation/ZORFeature.h"

namespace engine {
class AudioClip;
class AudioSource;
}  // namespace engine

namespace ZOR {

class ZORAudioSourceVolumeTweener;
class ZORTimerBase;

// Chooses the songs that the music manager plays. Each feature with music derives its own provider.
class ZORMusicProviderBaseSO : public engine::Definition {
 public:
  // The song to play next, or null. The music manager asks in every frame, so asking must not skip a song.
  virtual std::shared_ptr<engine::AudioClip> GetNextSong() = 0;
  virtual float GetNextVolume() { return 1.0f; }
  virtual bool NoSongsLeftBeforeLooping() = 0;
  virtual void UnloadAllMusicClips() = 0;
};

enum class ZORMusicManagerMusicState : int32_t {
  Stopped = 0,
  FadingIn = 1,
  Playing = 2,
  FadingOut = 3,
  Paused = 4,
  Previewing = 5,
};

// Plays songs in the background, one after the other, and fades them in and out. Two audio sources take turns, so that
// two songs can overlap.
class ZORMusicManager : public ZORFeature<ZORMusicManager> {
 public:
  using MusicState = ZORMusicManagerMusicState;

  enum class Fade : uint8_t { None, Smooth };
  enum class From : uint8_t { Here, Beginning };

  engine::Ref<ZORMusicProviderBaseSO> musicProvider;

  void PlayMusic(Fade fadeIn = Fade::Smooth, From from = From::Here);
  void PauseMusic(Fade fadeOut = Fade::Smooth) { FadeOutTo(MusicState::Paused, fadeOut); }
  void StopMusic(Fade fadeOut = Fade::Smooth);
  // Plays some seconds of the music while the music is stopped or paused.
  void PreviewMusic(int32_t secondsToPreview = 4);

  // Call HandleNextSongSetup afterwards to ask the new provider for a song.
  void LoadMusicProvider(engine::Ref<ZORMusicProviderBaseSO> provider) { musicProvider = provider; }
  // Takes the next song from the provider, without playing it yet.
  virtual void HandleNextSongSetup();

  float musicVolume() const { return _musicVolume; }
  void musicVolume(float volume);
  MusicState currentState() const { return _currentState; }
  bool isPlaying() const;

  void DoFirstUpdate() override { HandleNextSongSetup(); }
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  using Source = engine::Ref<engine::AudioSource>;
  using Tween = std::shared_ptr<ZORAudioSourceVolumeTweener>;

  float TargetVolume() const { return currentSongVolume * _musicVolume; }
  Source OtherSource() const { return activeMusicSource == musicSourceA ? musicSourceB : musicSourceA; }
  void TakeSong(const std::shared_ptr<engine::AudioClip>& song);
  void OnFadedIn();
  // The goal is Paused or Stopped. Without a fade the music pauses or stops at once.
  void FadeOutTo(MusicState goal, Fade fadeOut);
  void PauseOrStop(MusicState goal);
  void EndPreview(MusicState goal);
  void StopPreviewTimer();
  // Ends a running fade and returns the volume that the fade has reached. Without a fade, returns the second argument.
  float TakeVolume(Tween& tween, float otherwise);
  void StartNextSong(float remainingTime);
  void OnSongEnded(bool wasLast);

  MusicState _currentState = MusicState::Stopped;
  float fadeTime = 0.5f;
  float previewFadeTime = 0.25f;
  float crossFadeTime = 0.0f;  // in seconds; with 0, a song begins when the last one has ended
  std::shared_ptr<engine::AudioClip> currentSong;
  float currentSongVolume = 1.0f;
  Source musicSourceA;
  Source musicSourceB;
  Source activeMusicSource;
  bool musicSourceTransitionScheduled = false;
  Tween fadeTweener;
  Tween crossFadeInTweener;
  Tween crossFadeOutTweener;
  std::shared_ptr<ZORTimerBase> previewFadeoutTimer;
  bool loop = true;
  float _musicVolume = 1.0f;
  MusicState fadingTo = MusicState::Stopped;
};

}  // namespace ZOR
