#pragma once

#include <cstdint>
#include <memory>

#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays one sound at a time, equally loud wherever its object is. The sound stops when the object becomes inactive.
class AudioSource final : public Component {
 public:
  ~AudioSource() override;

  const std::shared_ptr<AudioClip>& clip() const { return _clip; }
  void clip(std::shared_ptr<AudioClip> clip);  // stops the old clip
  float volume() const { return _volume; }     // 0 to 1
  void volume(float volume);
  float pitch() const { return _pitch; }  // 2 is an octave higher and twice as fast
  void pitch(float pitch);
  bool loop() const { return _loop; }
  void loop(bool loop);
  // Whether the clip plays whenever the object becomes active.
  bool playsAutomatically() const { return _playsAutomatically; }
  void playsAutomatically(bool plays) { _playsAutomatically = plays; }

  // Goes on after a pause. Otherwise the clip starts at its beginning, or at the sample that samplePosition has set.
  void Play();
  // Starts at a time of Audio::clock. Until then the source already counts as playing.
  void PlayAt(double clockTime);
  void Pause();
  void Resume();
  void Stop();
  bool isPlaying() const { return _state == State::Waiting || _state == State::Playing; }

  // The place in the sound that plays. Setting the place while the source is silent decides where the next sound
  // begins.
  int samplePosition() const;
  void samplePosition(int sample);
  float time() const;
  void time(float seconds);

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override { Apply(); }

 protected:
  void OnEnable() override;
  void OnDisable() override { Stop(); }

 private:
  friend class Audio;
  enum class State : uint8_t { Silent, Waiting, Playing, Paused };

  static bool IsAnyActive();
  static void StepAll();
  static void RenewAll();  // starts all sounds again on a new device
  void Begin(double secondsLate);
  void Apply();
  void Step();
  void Renew();

  std::shared_ptr<AudioClip> _clip;
  std::shared_ptr<AudioData> _data;  // samples of the sound that plays
  float _volume = 1.0f;
  float _pitch = 1.0f;
  bool _loop = false;
  bool _playsAutomatically = false;
  State _state = State::Silent;
  int _startSample = 0;
  double _startTime = 0.0;
  unsigned _voice = 0;  // OpenAL's number for the sound that plays; 0 while silent
};

}  // namespace engine
