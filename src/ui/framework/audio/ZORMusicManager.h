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

// Says which music is due. Features derive from it.
class ZORMusicProviderBaseSO : public engine::Definition {
 public:
  // Answers the same song until the music manager has taken it over. Missing when there is none.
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

// Plays songs in the background, one after the other, and fades between them and in and out. Two sources take turns.
class ZORMusicManager : public ZORFeature<ZORMusicManager> {
 public:
  using MusicState = ZORMusicManagerMusicState;

  enum class Fade : uint8_t { None, Smooth };
  enum class From : uint8_t { Here, Beginning };

  engine::Ref<ZORMusicProviderBaseSO> musicProvider;

  void PlayMusic(Fade fadeIn = Fade::Smooth, From from = From::Here);
  void PauseMusic(Fade fadeOut = Fade::Smooth) { FadeOutTo(MusicState::Paused, fadeOut); }
  void StopMusic(Fade fadeOut = Fade::Smooth);
  // Lets it be heard for some seconds while it is stopped or paused.
  void PreviewMusic(int32_t secondsToPreview = 4);

  // Call HandleNextSongSetup after it.
  void LoadMusicProvider(engine::Ref<ZORMusicProviderBaseSO> provider) { musicProvider = provider; }
  // Takes over the provider's song.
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
  // Fades out if asked to, then pauses or stops.
  void FadeOutTo(MusicState goal, Fade fadeOut);
  void PauseOrStop(MusicState goal);
  void EndPreview(MusicState goal);
  void StopPreviewTimer();
  // The volume that the running fade has reached, and the end of that fade.
  float TakeVolume(Tween& tween, float otherwise);
  void StartNextSong(float remainingTime);
  void OnSongEnded(bool wasLast);

  MusicState _currentState = MusicState::Stopped;
  float fadeTime = 0.5f;
  float previewFadeTime = 0.25f;
  float crossFadeTime = 0.0f;  // 0: songs follow each other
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
