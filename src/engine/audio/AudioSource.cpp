#include "engine/audio/AudioSource.h"

#include <AL/al.h>

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioData.h"
#include "engine/core/PerGame.h"
#include "engine/core/StepList.h"
#include "engine/scene/Fields.h"

namespace engine {

namespace {

PerGame<StepList<AudioSource>> Active;

// A voice of the mixer that is to stop. Cutting a sound off would click, so the mixer first fades the voice out. The
// voice is deleted a moment later.
struct EndingVoice {
  unsigned voice;
  std::shared_ptr<AudioData> data;
  double end;  // when to delete the voice, by Audio::clock

  ~EndingVoice() {
    if (!data->isLost()) alDeleteSources(1, &voice);
  }
};
PerGame<std::vector<std::shared_ptr<EndingVoice>>> Ending;

void End(unsigned voice, std::shared_ptr<AudioData> data) {
  constexpr double kLongestUpdate = 0.1;  // seconds that a mixer may need for a new volume
  alSourcef(voice, AL_GAIN, 0.0f);
  Ending->push_back(std::make_shared<EndingVoice>(voice, std::move(data), Audio::clock() + kLongestUpdate));
}

}  // namespace

AudioSource::~AudioSource() {
  Stop();
}

void AudioSource::clip(std::shared_ptr<AudioClip> clip) {
  if (clip == _clip) return;
  Stop();
  _clip = std::move(clip);
}

void AudioSource::volume(float volume) {
  _volume = std::clamp(volume, 0.0f, 1.0f);
  Apply();
}

void AudioSource::pitch(float pitch) {
  _pitch = pitch;
  Apply();
}

void AudioSource::loop(bool loop) {
  _loop = loop;
  Apply();
}

void AudioSource::Play() {
  if (_state == State::Paused) {
    Resume();
    return;
  }
  const int from = _startSample;
  Stop();
  _startSample = from;
  Begin(0.0);
}

void AudioSource::PlayAt(double clockTime) {
  if (clockTime <= Audio::clock()) {
    Play();
    return;
  }
  const int from = _startSample;
  Stop();
  if (!_clip || !isActiveAndEnabled()) return;
  _startSample = from;
  _startTime = clockTime;
  _state = State::Waiting;
  Active->Add(this);
}

void AudioSource::Begin(double secondsLate) {
  if (!_clip || !isActiveAndEnabled() || !_clip->LoadData()) {
    Stop();
    return;
  }
  if (_state == State::Silent) Active->Add(this);
  _data = _clip->data();
  if (!_data) {  // still being read
    _state = State::Waiting;
    _startTime = Audio::clock() - secondsLate;
    return;
  }
  _state = State::Playing;
  alGenSources(1, &_voice);
  alSourcei(_voice, AL_SOURCE_RELATIVE, AL_TRUE);
  alSourcei(_voice, AL_BUFFER, static_cast<ALint>(_data->buffer()));
  Apply();
  samplePosition(_startSample + static_cast<int>(secondsLate * _clip->frequency()));
  alSourcePlay(_voice);
}

void AudioSource::Pause() {
  if (!isPlaying()) return;
  _state = State::Paused;
  if (_voice) alSourcePause(_voice);
}

void AudioSource::Resume() {
  if (_state != State::Paused) return;
  if (_voice) {
    _state = State::Playing;
    alSourcePlay(_voice);
  } else {
    Begin(0.0);
  }
}

void AudioSource::Stop() {
  if (_state != State::Silent) Active->Remove(this);
  if (_voice) End(std::exchange(_voice, 0), std::move(_data));
  _data = nullptr;
  _state = State::Silent;
  _startSample = 0;
}

int AudioSource::samplePosition() const {
  if (!_voice) return _startSample;
  ALint position = 0;
  alGetSourcei(_voice, AL_SAMPLE_OFFSET, &position);
  return position;
}

void AudioSource::samplePosition(int sample) {
  _startSample = _clip ? std::clamp(sample, 0, std::max(_clip->samples() - 1, 0)) : 0;
  if (_voice) alSourcei(_voice, AL_SAMPLE_OFFSET, _startSample);
}

float AudioSource::time() const {
  return _clip ? static_cast<float>(samplePosition()) / static_cast<float>(_clip->frequency()) : 0.0f;
}

void AudioSource::time(float seconds) {
  if (_clip) samplePosition(static_cast<int>(seconds * static_cast<float>(_clip->frequency())));
}

void AudioSource::Apply() {
  if (!_voice) return;
  alSourcef(_voice, AL_GAIN, _volume);
  alSourcef(_voice, AL_PITCH, _pitch);
  alSourcei(_voice, AL_LOOPING, _loop ? AL_TRUE : AL_FALSE);
}

bool AudioSource::IsAnyActive() {
  return !Active->empty() || !Ending->empty();
}

void AudioSource::StepAll() {
  Active->Run([](AudioSource& source) { source.Step(); });
  std::erase_if(*Ending, [](const auto& voice) { return Audio::clock() >= voice->end; });
}

void AudioSource::Step() {
  if (_state == State::Waiting) {
    const double late = Audio::clock() - _startTime;
    if (late >= 0.0) Begin(late);
  } else if (_state == State::Playing) {
    ALint state = AL_STOPPED;
    alGetSourcei(_voice, AL_SOURCE_STATE, &state);
    if (state == AL_STOPPED && !(_loop && Audio::isLost())) Stop();
  }
}

void AudioSource::RenewAll() {
  Active->Run([](AudioSource& source) { source.Renew(); });
}

void AudioSource::Renew() {
  _voice = 0;
  _data = nullptr;
  if (_state == State::Playing) Begin(0.0);
}

void AudioSource::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("clip", _clip);
  fields("volume", _volume);
  fields("pitch", _pitch);
  fields("loop", _loop);
  fields("playsAutomatically", _playsAutomatically);
}

void AudioSource::OnEnable() {
  if (_playsAutomatically) Play();
}

ENGINE_COMPONENT(AudioSource)

}  // namespace engine
