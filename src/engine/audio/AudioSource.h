#pragma once

#include <cstdint>
#include <memory>

#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays one sound at a time, equally loud everywhere. It stops when its object goes inactive.
class AudioSource final : public Component {
 public:
  ~AudioSource() override;

  const std::shared_ptr<AudioClip>& clip() const { return _clip; }
  void clip(std::shared_ptr<AudioClip> clip);  // the old one stops
  float volume() const { return _volume; }     // 0 to 1
  void volume(float volume);
  float pitch() const { return _pitch; }  // 2 is an octave higher and twice as fast
  void pitch(float pitch);
  bool loop() const { return _loop; }
  void loop(bool loop);
  // Whenever its object becomes active.
  bool playsAutomatically() const { return _playsAutomatically; }
  void playsAutomatically(bool plays) { _playsAutomatically = plays; }

  // From the beginning, from the place that was set, or on from where it is paused.
  void Play();
  // At a time of Audio::clock. Until then it counts as playing.
  void PlayAt(double clockTime);
  void Pause();
  void Resume();
  void Stop();
  bool isPlaying() const { return _state == State::Waiting || _state == State::Playing; }

  // Where it is in the sound. Setting it while it is silent says where the next play begins.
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
  static void RenewAll();  // on another device
  void Begin(double secondsLate);
  void Apply();
  void Step();
  void Renew();

  std::shared_ptr<AudioClip> _clip;
  std::shared_ptr<AudioData> _data;  // of the sound that plays
  float _volume = 1.0f;
  float _pitch = 1.0f;
  bool _loop = false;
  bool _playsAutomatically = false;
  State _state = State::Silent;
  int _startSample = 0;
  double _startTime = 0.0;
  unsigned _voice = 0;  // the mixer's; 0 while silent
};

}  // namespace engine
